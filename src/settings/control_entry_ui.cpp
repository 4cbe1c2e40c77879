/*
 * Fills a row of the controls list from an action and turns canvas events on its cells into events
 * for their listeners. The row's Init hands the action and its two flags to the cells, and each
 * cell asks the input manager for an icon or else a text. Init stores its arguments, so that
 * Refresh can repeat it when bindings or devices change. The reset button isn't reached from the
 * row's Init and has to be initialised separately.
 */
#include "settings/control_entry_ui.h"

#include "core/managers.h"
#include "engine/canvas/image.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/tooltips/tooltip_requester.h"

namespace murkwell {

bool HasKeyboardOrMouse() {
    const auto& input = Input();
    return input.HasDeviceOfClassAttached(DeviceClass::KEYBOARD) || input.HasDeviceOfClassAttached(DeviceClass::MOUSE);
}

void ControlBindingEntryUI::Init(const Shared<InputAction>& action, bool rebindable, bool unbindable) {
    PlayerAction = action;
    Rebindable = rebindable;
    Unbindable = unbindable;
    const auto& input = Input();
    // The request depends on whether a controller is in use, so a cell shows the right picture
    // only if it is refreshed after a change of device.
    const auto* icon = input.GetControlIconForAction(*action, bindingSourceType, false, !input.IsUsingController());
    // Picture and text exclude each other: a null icon hides the image and shows the text field.
    bindingImage->object->SetActive(icon);
    backupTextField->object->SetActive(!icon);
    if (icon) {
        bindingImage->SetSprite(icon->upSprite);
    } else {
        backupTextField->SetText(input.GetControlStringForAction(*action, bindingSourceType));
    }
}

void ControlBindingEntryUI::OnSubmit(const CanvasEvent&) {
    // With canBeSelected off, submitting and selecting raise nothing, but leaving the cell still
    // reports an empty selection.
    if (canBeSelected) OnEntrySubmitted.Raise(this);
}

void ControlBindingEntryUI::OnSelect(const CanvasEvent&) {
    if (canBeSelected) OnEntrySelected.Raise(this);
}

// While a controller scrolls, cells pass below the mouse.
void ControlBindingEntryUI::OnPointerEnter(const PointerEvent& event) {
    if (!Input().IsUsingController()) OnSelect(event);
}

void ControlBindingEntryUI::OnPointerExit(const PointerEvent& event) {
    // An exit that isn't a full one keeps the selection. The empty reference tells listeners that
    // no cell is selected now.
    if (event.hasFullyLeft && !Input().IsUsingController()) OnEntrySelected.Raise({});
}

void ResetControlEntryUI::Init(const Shared<InputAction>& action, bool rebindable) {
    PlayerAction = action;
    Rebindable = rebindable;
    unrebindableTooltipRequester->SetEnabled(!rebindable);
    if (!rebindable) resetButtonImage->SetSprite(nonRebindableSprite);
}

void ControlEntryUI::Init(const Shared<InputAction>& action, bool rebindable, bool unbindable) {
    PlayerAction = action;
    Rebindable = rebindable;
    Unbindable = unbindable;
    // The action's name doubles as the key in the string table, so renaming an action also needs a
    // new key there.
    localizedPromptNameField->SetReference(LanguageManager::STRING_TABLE, action->name);
    for (const auto& cell : controlBindingEntryUIs) {
        if (cell) cell->Init(action, rebindable, unbindable);
    }
    // Asked again on every Refresh, so the column follows a keyboard or mouse that is plugged in
    // or removed.
    for (const auto& part : mouseAndKeyboardColumn) part->SetActive(HasKeyboardOrMouse());
}

void ControlBindingEntryUI::Describe(TypeBuilder<ControlBindingEntryUI>& type) {
    type.Base<Component>();
    type.Fields<&ControlBindingEntryUI::bindingSourceType, &ControlBindingEntryUI::basicButtonWrapper,
                &ControlBindingEntryUI::backupTextField, &ControlBindingEntryUI::bindingImage,
                &ControlBindingEntryUI::canBeSelected>();
}

void ResetControlEntryUI::Describe(TypeBuilder<ResetControlEntryUI>& type) {
    type.Base<Component>();
    type.Fields<&ResetControlEntryUI::buttonWrapper, &ResetControlEntryUI::nonRebindableSprite,
                &ResetControlEntryUI::unrebindableTooltipRequester, &ResetControlEntryUI::resetButtonImage>();
}

void ControlEntryUI::Describe(TypeBuilder<ControlEntryUI>& type) {
    type.Base<Component>();
    type.Fields<&ControlEntryUI::localizedPromptNameField, &ControlEntryUI::controlBindingEntryUIs,
                &ControlEntryUI::resetEntryUI, &ControlEntryUI::mouseAndKeyboardColumn>();
}

} // namespace murkwell
