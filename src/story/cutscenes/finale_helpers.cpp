/*
 * Dialogue commands switch a camera, or activate one of two lists of scene objects. Activation
 * goes one way: nothing here hides the objects again, and showing one list leaves the other as it
 * was.
 */
#include "story/cutscenes/finale_helpers.h"

#include "core/managers.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void FinaleLookAtCam::OnCreated() {
    // The talk passes the bool, so the same command takes the view and gives it back.
    Runner().AddCommand("ToggleLookAtFinaleVCam", this, &FinaleLookAtCam::ToggleLookAt);
}
void FinaleLookAtCam::ToggleLookAt(bool isOn) { virtualCamera->SetEnabled(isOn); }

void FinalePOIEnabler::OnCreated() {
    // Each command walks its own list, and an empty list makes it do nothing.
    Runner().AddCommand("EnableBadFinalePOI", this, &FinalePOIEnabler::EnableBad);
    Runner().AddCommand("EnableGoodFinalePOI", this, &FinalePOIEnabler::EnableGood);
}
void FinalePOIEnabler::EnableBad() {
    for (const auto& one : badEnableObjects) one->SetActive(true);
}
void FinalePOIEnabler::EnableGood() {
    for (const auto& one : goodEnableObjects) one->SetActive(true);
}

void FinaleLookAtCam::Describe(TypeBuilder<FinaleLookAtCam>& type) {
    type.Base<Component>();
    type.Fields<&FinaleLookAtCam::virtualCamera>();
}
void FinalePOIEnabler::Describe(TypeBuilder<FinalePOIEnabler>& type) {
    type.Base<Component>();
    type.Fields<&FinalePOIEnabler::badEnableObjects, &FinalePOIEnabler::goodEnableObjects>();
}

} // namespace murkwell
