/*
 * Turns a dial to the heading of the main camera in every frame. The camera is looked up once, in
 * the first frame; if there is none by then, the dial stays still.
 */
#include "ui/compass_ui.h"

#include "engine/cameras/camera.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void CompassUI::OnFirstFrame() {
    if (const auto camera = Camera::Main()) cam = camera->transform;
}

void CompassUI::OnFrame() {
    if (!cam) return;
    static constexpr float uprightPitch = 55;
    const Vector3 view = cam->EulerAngles();
    // With skewX, a camera pitched at 40 degrees gives a tilt of 55 - 40 = 15, and one at 55 gives
    // 0. Without it the face keeps its own tilt.
    const float tilt = skewX ? uprightPitch - view.x : compassFace->EulerAngles().x;
    compassFace->SetEulerAngles({tilt, 0, view.y});
    // Set after the face, so that its turn can't carry the markers along.
    for (const auto& marker : markerObjects) marker->SetEulerAngles({0, 0, 0});
}

void CompassUI::Describe(TypeBuilder<CompassUI>& type) {
    type.Base<Component>();
    type.Fields<&CompassUI::markerObjects, &CompassUI::compassFace, &CompassUI::skewX>();
}

} // namespace murkwell
