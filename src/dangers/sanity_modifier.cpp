/*
 * Describes places that change sanity and how strongly they do so at a point. Enabled zones stand
 * in a shared list, from which the detector takes its candidates; it then adds up their values at
 * its own position. The monster's variant replaces only the test for contact, with a capsule
 * against a sphere, and its strength still depends on the distance from its position. A separate
 * component copies a player stat into a zone's full values whenever the stats change.
 */
#include "dangers/sanity_modifier.h"

#include <algorithm>

#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/transform.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

Vector3 AxisOf(const CapsuleCollider& capsule) {
    if (capsule.axis == CapsuleAxis::X) return {1, 0, 0};
    return capsule.axis == CapsuleAxis::Z ? Vector3(0, 0, 1) : Vector3(0, 1, 0);
}

} // namespace

void SanityModifier::OnEnabled() {
    CustomDebug::Log("Sanity Modifier enabled " + Name());
    allZones.emplace_back(this);
}
void SanityModifier::OnDisabled() {
    std::erase(allZones, Ref<SanityModifier>(this));
    IsPlayerEntered = false; // the boat cannot sail out of its own lamps' light
}

float SanityModifier::FullValue() const { return Clock().IsDaytime ? fullValueDay : fullValueNight; }
float SanityModifier::PartialValueMin() const { return Clock().IsDaytime ? partialValueMinDay : partialValueMinNight; }

// Full strength holds up to the inner radius, then falls in a straight line to the partial value
// at the edge, and drops to 0 beyond it. With radii of 10 and 30, a full value of -0.04 and a
// partial one of -0.01, a distance of 5 gives -0.04, 20 gives -0.025, 30 gives -0.01 and 31 gives
// 0.
float SanityModifier::GetModifierValueForPoint(const Vector3& position) const {
    const float distance = glm::distance(Position(), position);
    if (distance > partialValueRadius) return 0;
    const float width = partialValueRadius - fullValueRadius;
    // Equal radii leave no slope to divide by; the full value then reaches right to the edge.
    const float outwards = width > 0 ? std::clamp((distance - fullValueRadius) / width, 0.0f, 1.0f) : 0;
    return PartialValueMin() + (FullValue() - PartialValueMin()) * (1 - outwards);
}

void SanityModifier::Describe(TypeBuilder<SanityModifier>& type) {
    type.Base<Zone>();
    type.Fields<&SanityModifier::fullValueDay, &SanityModifier::fullValueNight, &SanityModifier::partialValueMinDay,
                &SanityModifier::partialValueMinNight, &SanityModifier::fullValueRadius,
                &SanityModifier::partialValueRadius, &SanityModifier::ignoreTimescale>();
}

void TSMonsterSanityModifier::OnFirstFrame() {
    // Only the shape and transform of the collider are read, and that works while it is off.
    if (collider) collider->SetEnabled(false);
}

bool TSMonsterSanityModifier::IsIntersecting(const Vector3& playerPosition, float playerRadius) const {
    if (!collider) {
        CustomDebug::LogError("Monster Modifier needs a capsule collider for detector and it is missing!");
        return false;
    }
    const Vector3 centre = collider->transform->ToWorld(collider->centre);
    const Vector3 axis = collider->transform->DirectionToWorld(AxisOf(*collider));
    // The height includes the round ends, so the inner segment is shorter: a height of 6 and a
    // radius of 1 reach 2 each way from the centre. A capsule no taller than it is wide shrinks to
    // a point and is tested as a sphere.
    const Vector3 toEnd = axis * std::max(collider->height / 2 - collider->radius, 0.0f);
    return CapsuleIntersectsSphere(centre + toEnd, centre - toEnd, collider->radius, playerPosition, playerRadius);
}

bool TSMonsterSanityModifier::CapsuleIntersectsSphere(const Vector3& capsuleStart, const Vector3& capsuleEnd,
                                                      float capsuleRadius, const Vector3& sphereCenter,
                                                      float sphereRadius) {
    // A capsule is whatever lies within its radius of the inner segment, so one distance settles
    // the test. Mere touching counts: radii of 1 and 2 meet at a distance of exactly 3.
    const Vector3 nearest = ClosestPointOnLineSegment(capsuleStart, capsuleEnd, sphereCenter);
    return glm::distance(nearest, sphereCenter) <= capsuleRadius + sphereRadius;
}

Vector3 TSMonsterSanityModifier::ClosestPointOnLineSegment(const Vector3& a, const Vector3& b, const Vector3& point) {
    const Vector3 way = b - a;
    const float lengthSquared = glm::dot(way, way);
    // Both ends coincide for a capsule that is really a sphere, and the division below would fail.
    if (lengthSquared == 0) return a;
    // The projection gives the share of the way from a to b, and clamping keeps it on the segment.
    // For a at 0, b at 4 and a point at 6 along the same line, the share is 24 / 16 = 1.5, which
    // becomes 1 and gives b.
    return a + way * std::clamp(glm::dot(point - a, way) / lengthSquared, 0.0f, 1.0f);
}

void TSMonsterSanityModifier::Describe(TypeBuilder<TSMonsterSanityModifier>& type) {
    type.Base<SanityModifier>();
    type.Fields<&TSMonsterSanityModifier::collider>();
}

void VariableSanityModifier::OnEnabled() {
    // The event tells only of later changes, so the present strength has to be fetched first.
    RefreshSanityModifierStrength();
    Listen(Events().OnPlayerStatsChanged, &VariableSanityModifier::RefreshSanityModifierStrength);
}

// Only the full values follow the stat. The values at the edge and both radii stay as they were
// set.
void VariableSanityModifier::RefreshSanityModifierStrength() {
    const float strength = Game().PlayerStats->SanityModifier;
    if (affectsNightValue) sanityModifier->SetNightValue(strength);
    if (affectsDayValue) sanityModifier->SetDayValue(strength);
}

void VariableSanityModifier::Describe(TypeBuilder<VariableSanityModifier>& type) {
    type.Base<Component>();
    type.Fields<&VariableSanityModifier::sanityModifier, &VariableSanityModifier::affectsNightValue,
                &VariableSanityModifier::affectsDayValue>();
}

} // namespace murkwell
