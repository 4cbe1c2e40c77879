#pragma once

#include "engine/canvas/slider.h"
#include "settings/settings_enums.h"
#include "settings/settings_refreshable.h"
#include "settings/settings_row.h"

namespace engine {
class Button;
}

namespace murkwell {

class UISelectable;

// Lies on a slider and tells of its focus. With a controller the slider is locked until its row unlocks it.
class SliderDisabler final : public Component, public SelectHandler, public DeselectHandler, public SubmitHandler {
public:
    Ref<Slider> slider;
    Event<> SliderDeselected;
    Event<> SliderSubmitted;

    void OnSelect(const CanvasEvent& event) override;
    void OnDeselect(const CanvasEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;

    static void Describe(TypeBuilder<SliderDisabler>& type);

private:
    void OnEnabled() override;
    void OnInputChanged() { RefreshInteractionState(); }
    void RefreshInteractionState();
};

// Sets an amount. With a controller the player enters the slider by a submit on its row, moves it, and leaves it by
// another submit or the back key.
class SliderSettingInput final : public SettingsRow, public ISettingsRefreshable, public SubmitHandler {
public:
    Event<Ref<SliderSettingInput>, bool> SliderFocusChanged; // the controller has entered or left the slider

    void ForceSliderDeselect();
    void ForceRefresh() override;
    void OnSubmit(const CanvasEvent& event) override;

    static void Describe(TypeBuilder<SliderSettingInput>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { SliderFocusChanged.Raise(this, false); } // another tab shows

    void OnInputChanged() { RefreshInteractionState(); }
    void RefreshInteractionState();
    void RefreshSlider();
    void OnValueChanged(float value);
    void OnSliderDeselected();
    void OnSliderSubmitted();
    void Unlock(bool unlocked);

    SettingType settingType = SettingType::NONE;
    Ref<UISelectable> uiSelectable;
    Ref<Slider> slider;
    Ref<Button> sliderFocusButton; // selected in place of the locked slider
    Ref<SliderDisabler> sliderDisabler;
    bool retrieveSelectedValue = true;
};

} // namespace murkwell
