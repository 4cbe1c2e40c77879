/*
 * Moves a figure along a track by its distance from the start, and after dark keeps it hidden once
 * it is back there, until day.
 */
#include "places/villager.h"

#include "core/managers.h"
#include "engine/cameras/dolly.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "sea/time_controller.h"

namespace murkwell {

// Who comes by at night finds nobody on the way.
void Villager::OnEnabled() { figure->SetActive(Clock().IsDaytime); }

void Villager::OnFrame() {
    if (!figure->IsActive() && !Clock().IsDaytime) return;
    position += speed * Time::delta;
    // Goes to exactly 0 and drops the overshoot: the next line takes 0 at night as home, and a
    // remainder would send the figure round again.
    if (position >= track->Length()) position = 0;
    figure->SetActive(position > 0 || Clock().IsDaytime);
    constexpr float lookingAhead = 0.3f; // metres
    const Vector3 place = track->PointAt(position), ahead = track->PointAt(position + lookingAhead) - place;
    // Height is left out of the direction, so the figure stays upright on a slope.
    transform->SetPose(place, LookRotation({ahead.x, 0, ahead.z}));
}

void Villager::Describe(TypeBuilder<Villager>& type) {
    type.Base<Component>();
    type.Fields<&Villager::track, &Villager::figure, &Villager::position, &Villager::speed>();
}

} // namespace murkwell
