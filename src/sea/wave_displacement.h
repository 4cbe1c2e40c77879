#pragma once

#include <array>

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace murkwell {

// The surface of the sea is the sum of four waves. Wavelengths are in metres, speeds in waves a second of game time,
// directions in shares of a full turn. Only heights change.
struct WaveDisplacement {
    static Vector3 GetWaveDisplacement(const Vector3& position, float steepness, float wavelength, float speed,
                                       const std::array<float, 4>& directions);
    static Vector3 Wave(const Vector3& position, float steepness, float wavelength, float speed, float direction);
    // A wave with sharper crests, which carries things to and fro too. It runs on the engine's time.
    static Vector3 GerstnerWave(const Vector3& position, float steepness, float wavelength, float speed,
                                float direction);
};

} // namespace murkwell
