#pragma once

#include <vector>

#include "boat/zone.h"

namespace engine {
class CapsuleCollider;
}

namespace murkwell {

// A place that calms the player or frightens him: fully near its middle, and less and less towards its edge.
class SanityModifier : public Zone {
public:
    // What they add to the rate of change.
    float fullValueDay = 0;
    float fullValueNight = 0;
    float partialValueMinDay = 0; // at the edge
    float partialValueMinNight = 0;
    float fullValueRadius = 0;
    float partialValueRadius = 0; // of the edge
    bool ignoreTimescale = false; // sanity changes here also while the clock stands still

    static inline std::vector<Ref<SanityModifier>> allZones; // the enabled ones

    float FullValue() const;
    float PartialValueMin() const;
    float GetModifierValueForPoint(const Vector3& position) const;
    void SetNightValue(float value) { fullValueNight = value; }
    void SetDayValue(float value) { fullValueDay = value; }

    static void Describe(TypeBuilder<SanityModifier>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

// Holds the boat while that touches a capsule, which serves as nothing else.
class TSMonsterSanityModifier final : public SanityModifier {
public:
    Ref<CapsuleCollider> collider;

    bool IsIntersecting(const Vector3& playerPosition, float playerRadius) const override;
    static bool CapsuleIntersectsSphere(const Vector3& capsuleStart, const Vector3& capsuleEnd, float capsuleRadius,
                                        const Vector3& sphereCenter, float sphereRadius);
    static Vector3 ClosestPointOnLineSegment(const Vector3& a, const Vector3& b, const Vector3& point);

    static void Describe(TypeBuilder<TSMonsterSanityModifier>& type);

private:
    void OnFirstFrame() override;
};

// Makes a zone as strong as the lights of the boat.
class VariableSanityModifier final : public Component {
public:
    Ref<SanityModifier> sanityModifier;
    bool affectsNightValue = false;
    bool affectsDayValue = false;

    void RefreshSanityModifierStrength();

    static void Describe(TypeBuilder<VariableSanityModifier>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
