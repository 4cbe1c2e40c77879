/*
 * Ties a dropdown to one setting in both directions. On enabling, the stored choice is read into
 * CurrentIndex, the option texts are built in the current language and the dropdown is set without
 * notice. A pick by the player comes back through OnValueChanged, which stores it and then tells
 * the rest of the game. The selected text and the scrolling both work from CurrentIndex, so it has
 * to be right before they run. The row can also be made read-only, and it holds back the unpause
 * action while its list is open.
 */
#include "settings/dropdown_setting_input.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/canvas/toggle.h"
#include "engine/localisation/localisation.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "settings/color_setting_responder.h"
#include "settings/setting_fields.h"
#include "settings/settings_save_data.h"
#include "start/pause_listener.h"
#include "ui/scroll_rect_magnet.h"
#include "ui/tooltips/tooltip_requester.h"
#include "ui/ui_selectable.h"

namespace murkwell {

void DropdownSettingInput::OnCreated() {
    SettingsRow::OnCreated();
    dropdown->onValueChanged.Add(this, &DropdownSettingInput::OnValueChanged);
}

void DropdownSettingInput::OnEnabled() {
    Listen(dropdownEventNotifier->OnComponentSubmitted, &DropdownSettingInput::OnComponentSubmitted);
    Listen(dropdownEventNotifier->OnComponentSelected, &DropdownSettingInput::OnComponentSelected);
    Listen(ApplicationEvents::Instance->OnLocaleChanged, &DropdownSettingInput::OnLocaleChanged);
    RefreshDropdown();
}

// Gives the key back even if the row goes away with its list still open; nothing happens if it
// wasn't held.
void DropdownSettingInput::OnDisabled() { KeepBackKey(false); }

void DropdownSettingInput::OnFrame() { KeepBackKey(dropdown->IsOpen()); }

// The key that closes the list doesn't close the settings too.
void DropdownSettingInput::KeepBackKey(bool isListOpen) {
    // The exchange stores the new state and returns the old one, so the listener hears only of
    // changes, although OnFrame calls this every frame.
    if (std::exchange(keepsBackKey, isListOpen) == isListOpen) return;
    const auto listener = Game().PauseListener;
    if (listener) listener->CanShowUnpauseAction(!isListOpen);
}

void DropdownSettingInput::RefreshDropdown() {
    if (retrieveSelectedIndex) {
        // A colour setting, or one without a choice field, leaves CurrentIndex as it was.
        const ChoiceField field = IsColour(settingType) ? nullptr : ChoiceFieldOf(settingType);
        if (field) CurrentIndex = Settings().*field;
    }
    // The strings come after CurrentIndex is read, since they pick the selected text by it, and
    // before the value is set, so that the dropdown already has its options. Setting it without
    // notice keeps OnValueChanged from storing again what was just read.
    RefreshDropdownStrings();
    if (retrieveSelectedIndex) dropdown->SetValueWithoutNotice(CurrentIndex);
}

void DropdownSettingInput::RefreshDropdownStrings() {
    if (!populateOptions) return;
    std::vector<std::string> options;
    for (const auto& option : optionStrings) options.push_back(Localisation::GetText(option));
    // With three options, 0 to 2 show a text, while -1 or 3 clears the field.
    const bool isKnown = CurrentIndex >= 0 && CurrentIndex < static_cast<int>(options.size());
    selectedValueTextField->SetText(isKnown ? options[CurrentIndex] : "");
    // This moves the texts away, so the selected one has to be taken from them first.
    dropdown->SetOptions(std::move(options));
}

void DropdownSettingInput::OnValueChanged(int value) {
    const std::string setting = NameOf(settingType);
    CustomDebug::EditorLog("[DropdownSettingInput:" + object->name + "] OnValueChanged(" + std::to_string(value) +
                           ") [" + setting + "]");
    CurrentIndex = value;
    // The choice is stored before the events go out, because responders read it back from the
    // settings rather than from the event.
    StoreChoice(settingType, value);
    ApplicationEvents::Instance->TriggerSettingChanged(settingType);
    ApplicationEvents::Instance->TriggerDropdownSettingChanged(setting, value);
}

void DropdownSettingInput::ForceRefresh() {
    ApplicationEvents::Instance->TriggerSettingChanged(settingType);
    RefreshDropdown();
}

void DropdownSettingInput::OnComponentSelected(Ref<SettingsUIComponentEventNotifier>) {
    if (Input().IsUsingTouchInput()) textTooltipRequester->OnForceDeselect();
}

void DropdownSettingInput::OnComponentSubmitted() {
    const auto magnets = object->GetAllInChildren<ScrollRectMagnet>();
    // Magnets are matched to options by their order among the children: a CurrentIndex of 2
    // scrolls to the third one. An index without a magnet scrolls nowhere.
    const bool hasMagnet = CurrentIndex >= 0 && CurrentIndex < static_cast<int>(magnets.size());
    if (scrollToSelectedItem && hasMagnet) magnets[CurrentIndex]->ScrollToThis();
    if (textTooltipRequester->IsEnabled()) textTooltipRequester->OnSelect({});
}

void DropdownSettingInput::OnPointerEntered() {
    if (!Input().IsUsingTouchInput()) return;
    dropdown->IsOpen() ? dropdown->Close() : dropdown->Open();
}

void DropdownSettingInput::SetReadonly(bool isReadonly) {
    // Saved colours mark the read-only state. A repeated call returns here; otherwise a second
    // call with true would save the grey as the usual colours.
    if (isReadonly == !usualColours.empty()) return;
    dropdown->SetInteractable(!isReadonly);
    uiSelectable->SetEnabled(!isReadonly);
    textTooltipRequester->SetEnabled(!isReadonly);
    const Ref<Graphic> parts[] = {dropdown->object->Get<Image>(), textLabel, dropdownArrow, dropdownOptionText};
    // Going read-only, this finds an empty list, which the loop then fills. Going back, it takes
    // out the saved colours, which match the parts by position, and leaves the member empty as the
    // mark of a usable row.
    const auto colours = std::exchange(usualColours, {});
    for (std::size_t part = 0; part < std::size(parts); ++part) {
        if (isReadonly) usualColours.push_back(parts[part]->GetColour());
        parts[part]->SetColour(isReadonly ? readonlyColor : colours[part]);
    }
    const auto painter = object->Get<ColorSettingResponder>();
    if (painter) painter->SetEnabled(!isReadonly); // the player's colours wait meanwhile
}

void DropdownSettingInput::Describe(TypeBuilder<DropdownSettingInput>& type) {
    type.Base<SettingsRow>();
    type.Fields<&DropdownSettingInput::settingType, &DropdownSettingInput::selectedValueTextField,
                &DropdownSettingInput::dropdown, &DropdownSettingInput::dropdownEventNotifier,
                &DropdownSettingInput::optionStrings, &DropdownSettingInput::populateOptions,
                &DropdownSettingInput::retrieveSelectedIndex, &DropdownSettingInput::scrollToSelectedItem,
                &DropdownSettingInput::uiSelectable, &DropdownSettingInput::textLabel,
                &DropdownSettingInput::dropdownArrow, &DropdownSettingInput::dropdownOptionText,
                &DropdownSettingInput::readonlyColor>();
    type.Property<&DropdownSettingInput::CurrentIndex>("CurrentIndex");
    type.Method<&DropdownSettingInput::OnPointerEntered>("OnPointerEntered");
}

void DropdownItem::Describe(TypeBuilder<DropdownItem>& type) {
    type.Base<Component>();
    type.Fields<&DropdownItem::background, &DropdownItem::image, &DropdownItem::toggle, &DropdownItem::textField>();
}

} // namespace murkwell
