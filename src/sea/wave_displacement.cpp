/*
 * Computes how far the waves move a point of the water. GetWaveDisplacement() and Wave() leave the
 * sums to Sea and return heights alone, on game time. GerstnerWave() works out its own phase and
 * moves points sideways as well, on the engine's time.
 */
#include "sea/wave_displacement.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/render/sea.h"

namespace murkwell {

Vector3 WaveDisplacement::GetWaveDisplacement(const Vector3& position, float steepness, float wavelength, float speed,
                                              const std::array<float, 4>& directions) {
    const Vector4 turns{directions[0], directions[1], directions[2], directions[3]};
    const auto waves = Sea::Waves(steepness, wavelength, speed, turns, Game().gameTime);
    return {0, Sea::Height(waves, position), 0};
}

Vector3 WaveDisplacement::Wave(const Vector3& position, float steepness, float wavelength, float speed,
                               float direction) {
    const Vector4 wave = Sea::Wave(steepness, wavelength, speed, direction, Game().gameTime);
    return {0, Sea::Height({&wave, 1}, position), 0};
}

Vector3 WaveDisplacement::GerstnerWave(const Vector3& position, float steepness, float wavelength, float speed,
                                       float direction) {
    const Vector4 wave = Sea::Wave(steepness, wavelength, speed, direction, 0);
    if (wave.w == 0) return {0, 0, 0};
    // Time is cut to one period before it becomes a float, so that the phase stays fine after a
    // long run. Wavelength 20 and speed 5 give a period of 4 seconds; at 10 seconds 2 are left, a
    // run of 10 and half a turn.
    const float run = static_cast<float>(std::fmod(Time::now, wavelength / speed)) * speed;
    const float k = glm::two_pi<float>() / wavelength;
    const float phase = position.x * wave.x + position.z * wave.y - k * run;
    // Dividing by k leaves the bare direction, so points swing sideways as far as they rise.
    const Vector2 reach = Vector2(wave) / k * wave.w;
    return {reach.x * std::cos(phase), wave.w * std::sin(phase), reach.y * std::cos(phase)};
}

} // namespace murkwell
