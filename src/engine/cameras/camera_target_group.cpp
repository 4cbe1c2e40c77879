/*
 * Keeps the group's object at the weighted middle of its members, and tells how far a camera must
 * stand to see them all. RunFrame moves each enabled group; VirtualCamera::Follow then reads
 * DistanceToFit, which measures from where the object stands, so it suits the members best after
 * that step.
 */
#include "engine/cameras/camera_target_group.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/objects/enabled_list.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float shareOfView = 0.8f; // that the group fills at most
EnabledList<CameraTargetGroup> groups;

} // namespace

void CameraTargetGroup::OnEnabled() { groups.Add(*this); }
void CameraTargetGroup::OnDisabled() { groups.Remove(*this); }

void CameraTargetGroup::RunFrame() {
    groups.ForEach([](CameraTargetGroup& group) { group.MoveToMiddle(); });
}

void CameraTargetGroup::MoveToMiddle() {
    Vector3 sum(0);
    float weights = 0;
    for (const Member& member : members) {
        if (!member.target) continue;
        sum += member.target->Position() * member.weight;
        weights += member.weight;
    }
    // Without any weight there is no middle, and the division would fail, so the object stays
    // where it is.
    if (weights > 0) transform->SetPosition(sum / weights);
}

float CameraTargetGroup::DistanceToFit(float fieldOfView) const {
    float radius = 0;
    for (const Member& member : members) {
        if (!member.target) continue;
        radius = std::max(radius, glm::distance(member.target->Position(), Position()) + member.radius);
    }
    // A ball of this radius touches the edge of the view at radius / sin(half the angle). With 4 m
    // and 60 degrees that is 4 / (0.5 * 0.8) = 10 m.
    return radius / (std::sin(glm::radians(fieldOfView) / 2) * shareOfView);
}

void CameraTargetGroup::Member::Describe(TypeBuilder<Member>& type) {
    type.Name("CameraTargetGroupMember");
    type.Fields<&Member::target, &Member::weight, &Member::radius>();
}

void CameraTargetGroup::Describe(TypeBuilder<CameraTargetGroup>& type) {
    type.Base<Component>();
    type.Fields<&CameraTargetGroup::members>();
}

} // namespace engine
