#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// Where a thing without a body of its own floats. It looks at the water now and then.
class WaveHeightFollower {
public:
    void Look(const Vector3& position, float objectDepth);
    // The thing's next height.
    float Follow(const Vector3& position, float objectDepth, float secondsBetweenLooks);

private:
    float secondsSinceLook = 0;
    float targetYPos = 0;
};

// Lets a thing bob where it was put.
class SimpleBuoyantObject final : public Component {
public:
    float timeBetweenUpdatingWaveSteepnessSec = 0.5f;
    float objectDepth = 0; // above the surface

    static void Describe(TypeBuilder<SimpleBuoyantObject>& type);

private:
    void OnCreated() override;
    void OnFrame() override;

    Vector3 transformHelper{0, 0, 0};
    WaveHeightFollower follower;
};

// Lets a thing bob while others move it about.
class DynamicSimpleBuoyantObject final : public Component {
public:
    float timeBetweenUpdatingWaveSteepnessSec = 0.5f;
    float objectDepth = 0; // above the surface

    static void Describe(TypeBuilder<DynamicSimpleBuoyantObject>& type);

private:
    void OnCreated() override;
    void OnFrame() override;

    WaveHeightFollower follower;
};

} // namespace murkwell
