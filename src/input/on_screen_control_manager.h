#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/console/console.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/scene.h"
#include "engine/objects/shared.h"
#include "engine/tweens/tween.h"
#include "input/action_layer.h"
#include "input/touch/action_layer_implementation.h"
#include "input/touch/tooltip_touch_buttons.h"
#include "input/ui_element_action_activator.h"
#include "points/poi_enums.h"
#include "ui/ui_enums.h"

namespace murkwell {

class MurkwellPlayerActionSet;

// The buttons and sticks on the screen of a phone. It has a set of them for each layer of actions, shows the one of
// the active layer, and puts them away for other devices. At sea they fade while nobody touches them, and still work.
class OnScreenControlManager final : public Component {
public:
    // Under the finger that went down last; there may be none.
    Ref<UIElementActionActivator> ActiveActionTouchInputElement;
    bool IsPanelBackupBeingUsed = false; // the side panel shows its other content
    bool titleSettingsOpen = false;      // the settings lie over the title
    Ref<TooltipTouchButtonManager> TooltipManager;
    std::vector<Ref<StoreTooltipButtonController>> StoreTooltipButtonControllers;

    bool IsShowingOnScreenControls() const { return isShowingOnScreenControls; }
    bool IsPointerOverUITouchControl(const Vector2& pointerPos) const;
    bool IsUsingPointerInput() const; // a window is open that needs pointing at

    void SetShortcutBarActive(bool enabled);
    void UpdateInteractPointVisibility(bool isVisible, InteractPointType interactPointType);
    void SetDeployButtonVisibility(bool isVisible);
    void SetRetrieveButtonVisibility(bool isVisible);
    void SetPhotoModeSliders(float rollValue, float zoomValue);
    void PlayCameraFlash();
    void PhotoModeToggleGrid(bool enabled);

    // Of the game's own; false where it has none.
    static bool IsInUse();
    static bool HasControlAt(const Vector2& place);

    static void Describe(TypeBuilder<OnScreenControlManager>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;

    void OnInputActionLayerChanged(ActionLayer newActionLayer);
    void OnInputChanged();
    void OnActivePlayerActionSetChanged(Shared<MurkwellPlayerActionSet> set);
    void OnSceneLoaded(Ref<Scene> scene);
    void OnIntroSceneLoaded();
    void OnGameSceneLoaded();
    void OnCreditsToggled(bool creditsVisibility);
    void OnCutsceneToggled(bool showing);
    void OnSpyglassToggled(bool enabled);
    void SetTerminalAllowTouchInput(ConsoleWindow window);
    void SetAllowTouchInput(bool allow); // on canvases

    bool IsSailing() const;
    void ShowControls();
    void FadeOutOnScreenControls();
    void OnFadeoutComplete();
    void UpdateBackButtonVisibility(const MurkwellPlayerActionSet& set);

    template <class T>
    Ref<T> SetFor(ActionLayer layer) const;

    Dictionary<ActionLayer, Ref<ActionLayerImplementation>> actionLayerImplementations;
    Ref<ActionLayerImplementation> currentActionLayerImplementation;
    ActionLayer currentActionlayer = ActionLayer::BASE;
    Ref<SceneObject> onScreenObject; // all that there is for fingers
    Ref<CanvasGroup> controls;       // beside it
    Ref<SceneObject> shortcutBar;    // may be absent
    std::vector<Ref<SceneObject>> backButtonObjects;
    std::vector<UIWindowType> pointerWindowTypes;

    float timeBeforeControlFadeOut = 5; // seconds at sea without a finger on the screen
    float timeSinceLastTap = 0;
    float controlFadeOutLength = 0.5f; // seconds
    Tween fade;
    bool isShowingOnScreenControls = true;
    bool isInGame = false;
    Shared<MurkwellPlayerActionSet> actionSetToUpdateTo; // until the end of the frame
};

} // namespace murkwell
