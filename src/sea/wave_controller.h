#pragma once

#include <array>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/console/console.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/render/texture.h"

namespace murkwell {

class AdditionalWaveMask;

// How the sea moves, and how deep and how rough it is at each place.
class WaveController final : public Component {
public:
    static constexpr int order = -850;

    // Seen from above, over the whole world: the green channel is the water's depth, the opacity the waves' strength.
    Asset<Texture> waveHeightMask;
    float steepness = 0;                   // of the waves that carry; Environment has that of those that show
    float wavelength = 0;                  // metres
    float speed = 0.1f;                    // waves a second
    std::array<float, 4> waveDirections{}; // shares of a full turn
    Ref<AdditionalWaveMask> DLC1BiomeWaveMask;

    // From 0 to 1.
    float SampleWaveSteepnessAtPosition(const Vector3& samplePos) const;
    float SampleWaterDepthAtPosition(const Vector3& samplePos) const;
    float SampleWaveSteepnessAtPlayerPosition() const;
    float SampleWaterDepthAtPlayerPosition() const;
    Vector2 GetSamplePositionByWorldPosition(const Vector3& position) const;

    // The share of the waves that reaches a floating body: all of them from a strength of 0.1 on.
    float WaveFactorAt(const Vector3& position) const;
    float HeightAt(const Vector3& position, float waveFactor) const; // of the surface
    float HeightAt(const Vector3& position) const { return HeightAt(position, WaveFactorAt(position)); }

    static void Describe(TypeBuilder<WaveController>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

    Colour SampleMasks(const Vector3& position) const;
    void SendToShaders() const;
    void SetSteepness(const ConsoleArguments& arguments);
    void SetWavelength(const ConsoleArguments& arguments);
    void SetSpeed(const ConsoleArguments& arguments);
    void SetDirections(const ConsoleArguments& arguments);

    float cachedWorldSize = 0;
};

} // namespace murkwell
