/*
 * Sets material values on a whole body, turns it along its path and moves it up or down by its
 * distance to the boat. The callers run these frame by frame and hold the last place between
 * calls.
 */
#include "dangers/bodies.h"

#include <glm/geometric.hpp>

#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/renderer.h"

namespace murkwell {

void SetOnBody(const Renderer& body, std::string_view value, float amount) {
    for (const auto& part : body.object->GetAllInChildren<Renderer>(true)) {
        for (std::size_t index = 0; index < part->materials.size(); ++index) {
            part->OwnMaterial(index)->SetFloat(value, amount);
        }
    }
}

void TurnAlongWay(Transform& body, Vector3& lastPlace, float share) {
    const Vector3 way = body.Position() - lastPlace;
    // Moved on even if the body does not turn, so tiny steps are dropped and not added up.
    lastPlace = body.Position();
    if (glm::length(way) > 1e-5f) body.SetRotation(Slerp(body.Rotation(), LookRotation(way), share));
}

void Ducking::Move(Transform& body, float distanceToBoat) const {
    // With distance 20, upY 0 and duckedY -4, a boat 5 metres away gives a quarter of the way up,
    // so -3.
    const float height = duckedY + FractionOf(distanceToBoat, 0, distance) * (upY - duckedY);
    // Only the local height changes; whatever carries the body still decides where it goes.
    Vector3 place = body.LocalPosition();
    place.y = Approach(place.y, height, 2 * Time::delta);
    body.SetLocalPosition(place);
}

void Ducking::Describe(TypeBuilder<Ducking>& type) {
    type.Fields<&Ducking::distance, &Ducking::upY, &Ducking::duckedY>();
}

} // namespace murkwell
