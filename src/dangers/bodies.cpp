#include "dangers/bodies.h"

#include <glm/geometric.hpp>

#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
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
    lastPlace = body.Position();
    if (glm::length(way) > 1e-5f) body.SetRotation(Slerp(body.Rotation(), LookRotation(way), share));
}

} // namespace murkwell
