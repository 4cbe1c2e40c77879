/*
 * Declares the photo camera's touch layer. Callers set the values of its sliders and its overlay
 * icon, and the flash is a tween on an image that is hidden once it has faded.
 */
#pragma once

#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/canvas/slider.h"
#include "engine/tweens/tween.h"
#include "input/touch/action_layer_implementation.h"

namespace murkwell {

// At the photo camera.
class ActionLayerPhotoMode final : public ActionLayerImplementation {
public:
    void EnableActionLayerImplementation() override;
    void DisableActionLayerImplementation() override;
    void SetRollSliderValue(float value) { rollSlider->SetValue(value); }
    void SetZoomSliderValue(float value) { zoomSlider->SetValue(value); }
    void PlayCameraFlash();
    void ToggleOverlay(bool enabled);

    static void Describe(TypeBuilder<ActionLayerPhotoMode>& type);

private:
    void HideFlash() { cameraFlash->object->SetActive(false); }

    // Switched along with the layer's own object.
    Ref<SceneObject> referencesParent; // may be absent
    Ref<Slider> rollSlider;
    Ref<Slider> zoomSlider;
    Ref<Image> cameraFlash;
    Ref<Image> toggleOverlayIcon;
    Asset<Sprite> toggleOverlayOn;
    Asset<Sprite> toggleOverlayOff;
    // Kept so that a new flash can end the one before it.
    Tween flash;
};

} // namespace murkwell
