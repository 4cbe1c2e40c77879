/*
 * Bends a straight mesh along a spine of joints, by a weighted sum of movements. Each late frame
 * moves the phases on, lets turning set some weights, then rebuilds the spine and places the
 * carried objects by it. The mesh's corners wait until Shape is called, and are bent again only if
 * the spine or the chosen form has changed. Corners and carried objects go through the same
 * JointBeside and Bent, so they stay together.
 */
#include "engine/render/creature_renderer.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>
#include <utility>

#include "engine/console/log.h"
#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/math/spline.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/distant_forms.h"

namespace engine {
namespace {

constexpr float lag = 1.2f; // radians by which the edge of a wing is behind its root

constexpr float ShareOf(std::size_t joint) { // of the body's length
    return static_cast<float>(joint) / static_cast<float>(Movement::jointCount - 1);
}

} // namespace

// Done once, so that JointAt only looks up a turn for each joint. With three turns, joint 16 of 0
// to 32 gets the middle one. Later changes to the turns need another call.
void Movement::SpreadTurns() {
    const float last = static_cast<float>(turns.size()) - 1;
    for (std::size_t joint = 0; joint < jointCount; ++joint) bends[joint] = OnSpline(turns, ShareOf(joint) * last);
}

// For a movement with a fullTurn above zero this doesn't last: BendIntoTurn sets its weight again.
void CreatureRenderer::SetWeight(const std::string& movement, float weight) {
    Movement* found = movements.Find(movement);
    if (!found) return Log::Warning("[CreatureRenderer] " + Name() + " has no movement " + movement);
    found->weight = weight;
}

void CreatureRenderer::OnCreated() {
    for (auto& [name, movement] : movements) movement.SpreadTurns();
    for (const auto& object : carried) {
        // Taken before the first Bend, since Carry overwrites these places with bent ones.
        if (object) riders.push_back({object, object->LocalPosition(), object->LocalRotation()});
    }
}

void CreatureRenderer::OnEnabled() {
    Renderer::OnEnabled();
    // Otherwise a turn made while disabled would count as the turn of a single frame.
    heading = HeadingOf(transform->Forward());
    Bend();
}

void CreatureRenderer::OnLateFrame() {
    for (auto& [name, movement] : movements) {
        // Whole rounds don't matter to the waves, so 1.1 becomes 0.1 and the phase stays small
        // enough to be exact.
        movement.phase = std::fmod(movement.phase + movement.pace * Time::delta, 1.0f);
    }
    BendIntoTurn();
    if (IsVisible() || !riders.empty()) Bend(); // what it carries may strike out of sight, too
}

void CreatureRenderer::BendIntoTurn() {
    if (Time::delta <= 0) return;
    const float before = std::exchange(heading, HeadingOf(transform->Forward()));
    // The short way round: from 350 to 10 degrees is 20, not -340.
    const float turn = std::remainder(heading - before, 360.0f) / Time::delta;
    turning = Approach(turning, turn, 2 * Time::delta);
    for (auto& [name, movement] : movements) {
        // With a fullTurn of 90, turning right at 45 degrees a second gives 0.5, and turning left
        // as fast gives -0.5, the opposite bend.
        if (movement.fullTurn > 0) movement.weight = std::clamp(turning / movement.fullTurn, -1.0f, 1.0f);
    }
}

void CreatureRenderer::Bend() {
    if (!mesh) return;
    BendSpine();
    Carry();
    bentForm = nullptr;
    MarkReshaped();
}

void CreatureRenderer::BendSpine() {
    const float step = mesh->bounds.extents.z * 2 / static_cast<float>(spine.size() - 1);
    for (std::size_t index = 0; index < spine.size(); ++index) {
        spine[index] = JointAt(index);
        if (index == 0) continue;
        const Joint& before = spine[index - 1];
        // Goes along the mean direction of both joints, which keeps the curve even.
        spine[index].position = before.position + (before.axes[2] + spine[index].axes[2]) * (step / 2);
    }
    const Joint middle = JointBeside(0);
    // Moves the spine so that the mesh's z of 0 lies only its wave's offset away from the object's
    // place; without aside, the rest of the body would swing around a fixed point.
    const Vector3 origin = middle.position - middle.aside;
    for (Joint& joint : spine) joint.position -= origin;
}

CreatureRenderer::Joint CreatureRenderer::JointAt(std::size_t index) const {
    Joint joint;
    Vector3 turn(0);
    for (const auto& [name, movement] : movements) {
        if (movement.weight == 0) continue;
        const float angle = (movement.phase + movement.waves * ShareOf(index)) * glm::two_pi<float>();
        const Vector3 most = movement.weight * movement.bends[index];
        turn += most * std::cos(angle);
        // Cosine and sine together let Bent find the same wave at a later angle, even after
        // several movements are summed.
        joint.sides += Vector2(std::cos(angle), std::sin(angle)) * glm::radians(movement.sides * movement.weight);
        if (movement.waves == 0) continue;
        // The sideways way of a wave is the sum of its slopes along the body, hence a sine. A body
        // 4 metres long with one wave of 20 degrees swings about 0.22 metres. Without waves there
        // is no such middle, and this would divide by zero.
        const float width = mesh->bounds.extents.z / (glm::pi<float>() * movement.waves) * std::sin(angle);
        joint.aside += Vector3(most.y, -most.x, 0) * glm::radians(width);
    }
    joint.axes = glm::mat3_cast(FromEuler(turn));
    return joint;
}

CreatureRenderer::Joint CreatureRenderer::JointBeside(float place) const {
    const Bounds& bounds = mesh->bounds;
    const float share = (place - bounds.Low().z) / std::max(bounds.extents.z * 2, 0.001f);
    const float at = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(spine.size() - 1);
    // Stops one short of the end so that a next joint exists: the head gets index 31 and part 1.
    const auto index = std::min(static_cast<std::size_t>(at), spine.size() - 2);
    const Joint &from = spine[index], &to = spine[index + 1];
    const float part = at - static_cast<float>(index);
    return {glm::mix(from.position, to.position, part), from.axes * (1 - part) + to.axes * part,
            glm::mix(from.sides, to.sides, part), glm::mix(from.aside, to.aside, part)};
}

Vector3 CreatureRenderer::Bent(const Vector3& point, const Joint& joint) const {
    const float outwards = std::abs(point.x) / std::max(mesh->bounds.extents.x, 0.001f);
    const float behind = outwards * lag;
    // Half, because the slope grows evenly from the root, so the line to a point rises at half the
    // slope there.
    const float rise = (joint.sides.x * std::cos(behind) + joint.sides.y * std::sin(behind)) * outwards / 2;
    return joint.position + joint.axes[0] * (point.x * std::cos(rise)) +
           joint.axes[1] * (point.y + std::abs(point.x) * std::sin(rise));
}

void CreatureRenderer::Carry() const {
    for (const auto& [object, position, rotation] : riders) {
        if (!object) continue;
        const Joint joint = JointBeside(position.z);
        object->SetLocalPosition(Bent(position, joint));
        // Blended axes are no longer an exact rotation, so the quaternion is brought back to
        // length one.
        object->SetLocalRotation(glm::normalize(glm::quat_cast(joint.axes)) * rotation);
    }
}

const Mesh* CreatureRenderer::Shape(const View& view) {
    if (!mesh) return nullptr;
    const Mesh* straight = &DistantForms::Seen(*mesh, *this, view, shownFinest);
    // Bend clears bentForm, so a match means that this form already follows the present spine.
    if (std::exchange(bentForm, straight) == straight) return &bent;
    bent.CopyForm(*straight);
    for (MeshVertex& vertex : bent.vertices) {
        const Joint joint = JointBeside(vertex.position.z);
        vertex.position = Bent(vertex.position, joint);
        vertex.normal = joint.axes * vertex.normal;
    }
    bent.Update();
    return &bent;
}

Bounds CreatureRenderer::FindWorldBounds() const {
    if (!mesh) return {Position(), {}};
    Vector3 low = spine[0].position, high = low;
    for (const Joint& joint : spine) {
        low = glm::min(low, joint.position);
        high = glm::max(high, joint.position);
    }
    // Joints may roll, so the margin is the reach of a cross-section in whatever direction, not
    // its width and height.
    const Vector3 margin(glm::length(Vector2(mesh->bounds.extents)) + glm::length(Vector2(mesh->bounds.centre)));
    return Bounds::Between(low - margin, high + margin).Moved(transform->LocalToWorld());
}

void Movement::Describe(TypeBuilder<Movement>& type) {
    type.Fields<&Movement::weight, &Movement::turns, &Movement::sides, &Movement::pace, &Movement::waves,
                &Movement::phase, &Movement::fullTurn>();
}

void CreatureRenderer::Describe(TypeBuilder<CreatureRenderer>& type) {
    type.Base<Renderer>();
    type.Fields<&CreatureRenderer::mesh, &CreatureRenderer::movements, &CreatureRenderer::carried>();
}

} // namespace engine
