/*
 * Declares the layer of touch controls used at sea, with the references and flags by which they
 * are switched. Callers tell it of interactions and of the deploy and retrieve buttons through the
 * public methods, while private handlers follow the wheel, the spyglass, docking and the device.
 * The flags hold what was last heard, and what is seen is worked out from them.
 */
#pragma once

#include <vector>

#include "engine/input/touch_controls.h"
#include "engine/math/dictionary.h"
#include "input/touch/action_layer_implementation.h"
#include "input/touch/button_tweener.h"
#include "points/poi_enums.h"

namespace murkwell {

// At sea. All of its objects may be absent.
class ActionLayerBase final : public ActionLayerImplementation {
public:
    void EnableActionLayerImplementation() override;
    void UpdateInteractPointVisibility(bool newIsVisible, InteractPointType interactPointType);
    void SetDeployButtonVisibility(bool isVisible);
    void SetRetrieveButtonVisibility(bool isVisible);

    static void Describe(TypeBuilder<ActionLayerBase>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

    void OnRadialMenuToggle(bool isShowing);
    void OnSpyglassToggled(bool enabled);
    void OnPlayerIsDockingToggled(bool isDocking);
    void OnInputChanged();

    void UpdateJoystick();
    void UpdateVisuals();
    void ShowInteractPoint(bool show);

    // The place of the interaction in the world, and the large button in the corner.
    Ref<SceneObject> interactPointButton;
    Ref<SceneObject> bottomRightInteractPoint;
    Ref<RectTransform> interactPointVisual;
    Ref<InteractButtonTweener> bottomRightInteractPointVisual;
    // While there is an interaction, just the icon whose key is its type is active.
    Dictionary<InteractPointType, Ref<SceneObject>> bottomRightInteractIcons;
    Ref<SceneObject> spinner;
    Ref<SceneObject> interactProgressFill;

    Ref<ButtonTweener> retrieveButton;
    // The visual and the input are references apart from the button and are switched along with
    // it.
    Ref<RectTransform> retrieveButtonVisual;
    Ref<SceneObject> retrieveButtonInput;
    Ref<SceneObject> CameraControl;
    Ref<SceneObject> AbilityStick;
    Ref<SceneObject> SelectedAbilityButton;
    Ref<SceneObject> TouchAbilityButton;
    Ref<SceneObject> TouchAbilitySwitcher;
    std::vector<Ref<SceneObject>> deployButtons;
    Ref<SceneObject> cargoButton;
    Ref<TouchStick> joystickControl;

    bool isVisible = false; // there is something to do
    // Remembered so that the button can return when the spyglass is put away.
    bool canRetrieve = false;
    bool isSpyglassActive = false;
    bool isAbilityRadialActive = false;
};

} // namespace murkwell
