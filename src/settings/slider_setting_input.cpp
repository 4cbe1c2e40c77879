/*
 * Lets a slider edit a stored amount, with an extra step for controllers so that moving through
 * the rows doesn't move the slider. With a controller, a submit on the row unlocks and selects the
 * slider; SliderDisabler then reports the deselect or submit that ends the editing, and
 * SliderSettingInput hands the focus back to its row. Without a controller the slider stays
 * unlocked. Both classes follow OnInputChanged, so a switch of device takes effect at once.
 */
#include "settings/slider_setting_input.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/canvas/button.h"
#include "engine/canvas/event_system.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "settings/setting_fields.h"
#include "settings/settings_save_data.h"
#include "ui/ui_selectable.h"

namespace murkwell {

void SliderDisabler::OnEnabled() {
    RefreshInteractionState();
    Listen(Input().OnInputChanged, &SliderDisabler::OnInputChanged);
}

void SliderDisabler::RefreshInteractionState() { slider->SetInteractable(!Input().IsUsingController()); }

void SliderDisabler::OnSelect(const CanvasEvent&) { ApplicationEvents::Instance->TriggerSliderFocusToggled(true); }

void SliderDisabler::OnDeselect(const CanvasEvent&) {
    // Listeners run first and set up the focus button; after that the slider is locked again if a
    // controller is in use.
    SliderDeselected.Raise();
    RefreshInteractionState();
    ApplicationEvents::Instance->TriggerSliderFocusToggled(false);
}

void SliderDisabler::OnSubmit(const CanvasEvent&) {
    SliderSubmitted.Raise();
    ApplicationEvents::Instance->TriggerSliderFocusToggled(false);
}

void SliderDisabler::Describe(TypeBuilder<SliderDisabler>& type) {
    type.Base<Component>();
    type.Fields<&SliderDisabler::slider>();
}

void SliderSettingInput::OnCreated() {
    SettingsRow::OnCreated();
    // With retrieveSelectedValue false the slider keeps the value it was set up with.
    if (retrieveSelectedValue) RefreshSlider();
    slider->onValueChanged.Add(this, &SliderSettingInput::OnValueChanged);
}

void SliderSettingInput::OnEnabled() {
    RefreshInteractionState();
    Listen(Input().OnInputChanged, &SliderSettingInput::OnInputChanged);
    Listen(sliderDisabler->SliderDeselected, &SliderSettingInput::OnSliderDeselected);
    Listen(sliderDisabler->SliderSubmitted, &SliderSettingInput::OnSliderSubmitted);
}

void SliderSettingInput::RefreshInteractionState() {
    const bool isUsingController = Input().IsUsingController();
    Unlock(!isUsingController);
    uiSelectable->SetEnabled(isUsingController);
}

// Keeps the slider and its focus button opposed: Unlock(true) makes the slider usable and the
// button not, Unlock(false) the reverse.
void SliderSettingInput::Unlock(bool unlocked) {
    slider->SetInteractable(unlocked);
    sliderFocusButton->SetInteractable(!unlocked);
}

void SliderSettingInput::RefreshSlider() {
    const AmountField field = AmountFieldOf(settingType);
    // Set without notice, so showing the stored amount doesn't store or announce it again.
    // Settings that have no amount show 0.5.
    slider->SetValueWithoutNotice(field ? Settings().*field : 0.5f);
}

void SliderSettingInput::OnValueChanged(float value) {
    CustomDebug::EditorLog("[SliderSettingInput] OnValueChanged(" + std::to_string(value) + ")");
    if (const AmountField field = AmountFieldOf(settingType)) {
        Settings().*field = value;
    }
    // Raised even if the setting has no amount field and nothing was stored.
    ApplicationEvents::Instance->TriggerSettingChanged(settingType);
}

void SliderSettingInput::ForceRefresh() {
    if (!retrieveSelectedValue) return;
    RefreshSlider();
    ApplicationEvents::Instance->TriggerSettingChanged(settingType);
}

void SliderSettingInput::OnSubmit(const CanvasEvent&) {
    // Flips the lock, and the next line reads the new state. A submit on a locked row enters the
    // slider; on an unlocked one it just locks it again and raises no focus event.
    Unlock(!slider->IsInteractable());
    if (!slider->IsInteractable()) return;
    slider->Select();
    SliderFocusChanged.Raise(this, true);
}

// Raises false even without a controller, though only OnSubmit raises true. Listeners must
// therefore accept a false with no true before it, which OnDisabled can also send.
void SliderSettingInput::OnSliderDeselected() {
    sliderFocusButton->SetInteractable(Input().IsUsingController());
    SliderFocusChanged.Raise(this, false);
}

void SliderSettingInput::OnSliderSubmitted() {
    if (!Input().IsUsingController()) return; // there is nothing to leave
    ForceSliderDeselect();
    SliderFocusChanged.Raise(this, false);
}

// Locks the slider and moves the selection to the row, then to its button. Unlike Unlock(false) it
// doesn't make the button interactable, which is left to OnSliderDeselected, and it raises no
// SliderFocusChanged, so a caller has to do that.
void SliderSettingInput::ForceSliderDeselect() {
    slider->SetInteractable(false);
    EventSystem::Select(object);
    sliderFocusButton->Select();
}

void SliderSettingInput::Describe(TypeBuilder<SliderSettingInput>& type) {
    type.Base<SettingsRow>();
    type.Fields<&SliderSettingInput::settingType, &SliderSettingInput::uiSelectable, &SliderSettingInput::slider,
                &SliderSettingInput::sliderFocusButton, &SliderSettingInput::sliderDisabler,
                &SliderSettingInput::retrieveSelectedValue>();
}

} // namespace murkwell
