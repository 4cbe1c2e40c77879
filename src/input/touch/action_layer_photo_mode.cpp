/*
 * Runs the touch controls of the photo camera: the group of objects shown with the layer, the
 * overlay icon and the white flash. PlayCameraFlash starts the image at full white, fades it over
 * 0.25 s and hides it at the end through HideFlash.
 */
#include "input/touch/action_layer_photo_mode.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void ActionLayerPhotoMode::EnableActionLayerImplementation() {
    ActionLayerImplementation::EnableActionLayerImplementation();
    Show(referencesParent, true);
}

void ActionLayerPhotoMode::DisableActionLayerImplementation() {
    ActionLayerImplementation::DisableActionLayerImplementation();
    Show(referencesParent, false);
}

void ActionLayerPhotoMode::PlayCameraFlash() {
    // An earlier flash still running would fade this one and hide it too soon.
    flash.Kill();
    cameraFlash->SetColour({1, 1, 1, 1});
    cameraFlash->object->SetActive(true);
    // Unscaled, it also runs while the game's time stands still.
    flash = TweenAlpha(*cameraFlash, 0, 0.25f).Unscaled();
    flash.OnCompleted(this, &ActionLayerPhotoMode::HideFlash);
}

void ActionLayerPhotoMode::ToggleOverlay(bool enabled) {
    toggleOverlayIcon->SetSprite(enabled ? toggleOverlayOn : toggleOverlayOff);
}

void ActionLayerPhotoMode::Describe(TypeBuilder<ActionLayerPhotoMode>& type) {
    using Layer = ActionLayerPhotoMode;
    type.Base<ActionLayerImplementation>();
    type.Fields<&Layer::referencesParent, &Layer::rollSlider, &Layer::zoomSlider, &Layer::cameraFlash,
                &Layer::toggleOverlayIcon, &Layer::toggleOverlayOn, &Layer::toggleOverlayOff>();
}

} // namespace murkwell
