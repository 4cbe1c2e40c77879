#include "engine/render/creature_renderer.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>

#include "engine/math/rotations.h"
#include "engine/math/spline.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float lag = 1.2f; // radians by which the edge of a wing is behind its root

} // namespace

void CreatureRenderer::SetWeight(const std::string& movement, float weight) {
    if (Movement* found = movements.Find(movement)) found->weight = weight;
}

void CreatureRenderer::OnCreated() {
    for (const auto& object : carried) straight.push_back({object->LocalPosition(), object->LocalRotation()});
}

void CreatureRenderer::OnEnabled() {
    Renderer::OnEnabled();
    BendSpine();
}

void CreatureRenderer::OnLateFrame() {
    if (!mesh) return;
    for (auto& [name, movement] : movements) {
        movement.phase = std::fmod(movement.phase + movement.pace * Time::delta, 1.0f);
    }
    BendSpine();
    Carry();
}

CreatureRenderer::Joint CreatureRenderer::JointAt(float share) const {
    Joint joint;
    Vector3 turn(0);
    for (const auto& [name, movement] : movements) {
        if (movement.weight == 0) continue;
        const float angle = (movement.phase + movement.waves * share) * glm::two_pi<float>();
        const Vector3 most =
            movement.weight * OnSpline(movement.turns, share * static_cast<float>(movement.turns.size() - 1));
        turn += most * std::cos(angle);
        if (movement.waves != 0) {
            const float width = mesh->bounds.extents.z / (glm::pi<float>() * movement.waves) * std::sin(angle);
            joint.aside += Vector3(most.y, -most.x, 0) * glm::radians(width);
        }
        joint.sides += Vector2(std::cos(angle), std::sin(angle)) * glm::radians(movement.sides * movement.weight);
    }
    joint.axes = glm::mat3_cast(FromEuler(turn));
    return joint;
}

void CreatureRenderer::BendSpine() {
    if (!mesh) return;
    const float last = static_cast<float>(spine.size() - 1);
    const float step = mesh->bounds.extents.z * 2 / last;
    for (std::size_t index = 0; index < spine.size(); ++index) {
        spine[index] = JointAt(static_cast<float>(index) / last);
        if (index == 0) continue;
        const Joint& before = spine[index - 1];
        spine[index].position = before.position + (before.axes[2] + spine[index].axes[2]) * (step / 2);
    }
    const Joint middle = Between(0);
    const Vector3 origin = middle.position - middle.aside;
    for (Joint& joint : spine) joint.position -= origin;
    isBent = false;
    MarkReshaped();
}

CreatureRenderer::Joint CreatureRenderer::Between(float place) const {
    const Bounds& bounds = mesh->bounds;
    const float share = (place - bounds.Low().z) / std::max(bounds.extents.z * 2, 0.001f);
    const float at = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(spine.size() - 1);
    const auto index = std::min(static_cast<std::size_t>(at), spine.size() - 2);
    const Joint &from = spine[index], &to = spine[index + 1];
    const float part = at - static_cast<float>(index);
    return {glm::mix(from.position, to.position, part), from.axes * (1 - part) + to.axes * part,
            glm::mix(from.sides, to.sides, part), glm::mix(from.aside, to.aside, part)};
}

Vector3 CreatureRenderer::Bent(const Vector3& point, const Joint& joint) const {
    const float outwards = std::abs(point.x) / std::max(mesh->bounds.extents.x, 0.001f);
    const float behind = outwards * lag;
    const float rise = (joint.sides.x * std::cos(behind) + joint.sides.y * std::sin(behind)) * outwards / 2;
    return joint.position + joint.axes[0] * (point.x * std::cos(rise)) +
           joint.axes[1] * (point.y + std::abs(point.x) * std::sin(rise));
}

void CreatureRenderer::Carry() {
    for (std::size_t index = 0; index < straight.size(); ++index) {
        if (!carried[index]) continue;
        const Joint joint = Between(straight[index].position.z);
        carried[index]->SetLocalPosition(Bent(straight[index].position, joint));
        carried[index]->SetLocalRotation(glm::normalize(glm::quat_cast(joint.axes)) * straight[index].rotation);
    }
}

const Mesh* CreatureRenderer::Shape(const View& /*view*/) {
    if (!mesh || isBent) return mesh ? &bent : nullptr;
    bent.vertices = mesh->vertices;
    if (bent.indices.size() != mesh->indices.size()) bent.indices = mesh->indices;
    bent.parts = mesh->parts;
    bent.isFaceted = mesh->isFaceted;
    for (MeshVertex& vertex : bent.vertices) {
        const Joint joint = Between(vertex.position.z);
        vertex.position = Bent(vertex.position, joint);
        vertex.normal = joint.axes * vertex.normal;
    }
    bent.Update();
    isBent = true;
    return &bent;
}

Bounds CreatureRenderer::FindWorldBounds() const {
    if (!mesh) return {Position(), {}};
    Vector3 low = spine[0].position, high = low;
    for (const Joint& joint : spine) {
        low = glm::min(low, joint.position);
        high = glm::max(high, joint.position);
    }
    const Vector3 margin(glm::length(Vector2(mesh->bounds.extents)) + glm::length(Vector2(mesh->bounds.centre)));
    return Bounds::Between(low - margin, high + margin).Moved(transform->LocalToWorld());
}

void Movement::Describe(TypeBuilder<Movement>& type) {
    type.Fields<&Movement::weight, &Movement::turns, &Movement::sides, &Movement::pace, &Movement::waves,
                &Movement::phase>();
}

void CreatureRenderer::Describe(TypeBuilder<CreatureRenderer>& type) {
    type.Base<Renderer>();
    type.Fields<&CreatureRenderer::mesh, &CreatureRenderer::movements, &CreatureRenderer::carried>();
}

} // namespace engine
