#pragma once

#include "engine/math/dictionary.h"
#include "input/touch/action_layer_implementation.h"
#include "input/touch/on_screen_button_layout.h"
#include "ui/ui_enums.h"

namespace murkwell {

// In windows: each has its own buttons, and so have an item in the player's hand and the harvest.
class ActionLayerUIWindow final : public ActionLayerImplementation {
public:
    void EnableActionLayerImplementation() override;
    void OnGameSceneLoaded() override;
    void OnIntroCutsceneLoaded() override;
    void OnIntroCutsceneFinished() override;
    bool IsPointerOverUITouchControl(const Vector2& place) const;

    static void Describe(TypeBuilder<ActionLayerUIWindow>& type);

private:
    void OnEnabled() override;

    void OnGameWindowToggled();
    void OnHarvestModeToggled(bool showing);
    void OnActivelyHarvestingChanged(bool harvesting);
    void RefreshLayouts();
    void UpdateHeldItemButtonStates();
    void UpdateCutsceneButton();

    Ref<SceneObject> cutsceneButton; // also over the credits
    Ref<SceneObject> cutsceneCanvas;
    Dictionary<UIWindowType, Ref<OnScreenButtonLayout>> baseButonLayouts;
    Ref<OnScreenButtonLayout> harvestButtonLayout;
    Ref<SceneObject> fullHarvestButton; // while a minigame runs
    Ref<SceneObject> rodIcon;           // one of them says what is at work
    Ref<SceneObject> craneIcon;
    Ref<OnScreenButtonLayout> holdingItemButtonLayout;
    Ref<TouchButton> researchButton;
    Ref<TouchButton> tooltipBlocker;
};

} // namespace murkwell
