#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/tweens/tween.h"
#include "settings/settings_enums.h"

namespace engine {
class CanvasGroup;
}

namespace murkwell {

class BasicButtonWrapper;
class MurkwellPlayerActionPress;
class SliderSettingInput;
class TabbedPanelContainer;

// Shows the settings over the title or the game when ApplicationEvents asks for them. What was changed is written to
// the settings file when they close.
class SettingsDialog final : public Component {
public:
    Event<> OnSettingsDialogShown;
    Event<> OnSettingsDialogHidden;

    static void Describe(TypeBuilder<SettingsDialog>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void OnToggleSettings(bool show) { show ? Show() : Hide(); }
    void OnCloseButtonPressed();
    void OnSettingChanged(SettingType) { hasSettingChangedSinceLastSave = true; }
    void OnSliderFocusChanged(Ref<SliderSettingInput> input, bool hasFocus);
    void ForceSliderFocusExit();
    void OfferSliderExit(bool offered);
    void Show();
    void Hide();
    void TellOfOpening();
    void HideScrim();

    Ref<TabbedPanelContainer> dialog;
    Ref<CanvasGroup> scrim;
    Ref<CanvasGroup> dialogCanvasGroup;
    float transitionDurationSec = 0;
    Ref<BasicButtonWrapper> closeButton;
    std::vector<Ref<SliderSettingInput>> sliders;

    Tween scrimTween;
    Tween dialogTween;
    bool hasSettingChangedSinceLastSave = false;
    Shared<MurkwellPlayerActionPress> forceExitSliderFocusAction;
    Shared<MurkwellPlayerActionPress> forceExitSliderFocusActionSecondary;
    Ref<SliderSettingInput> activeSlider; // the one that the controller is in
};

} // namespace murkwell
