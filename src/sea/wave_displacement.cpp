#include "sea/wave_displacement.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "core/game_manager.h"
#include "engine/objects/time.h"

namespace murkwell {
namespace {

constexpr float shortestWave = 8; // metres

// Towards the share of a full turn, beginning in the west.
Vector2 DirectionOf(float turn) {
    const float angle = (2 * turn - 1) * glm::pi<float>();
    return {std::cos(angle), std::sin(angle)};
}

} // namespace

Vector3 WaveDisplacement::GetWaveDisplacement(const Vector3& position, float steepness, float wavelength, float speed,
                                              const std::array<float, 4>& directions) {
    return Wave(position, steepness, wavelength, speed, directions[0]) +
           Wave(position, steepness, wavelength * 2, speed * 0.9f, directions[1]) +
           Wave(position, steepness * 0.75f, wavelength * 4, speed * 0.8f, directions[2]) +
           Wave(position, steepness * 0.5f, wavelength * 6, speed * 0.7f, directions[3]);
}

Vector3 WaveDisplacement::Wave(const Vector3& position, float steepness, float wavelength, float speed,
                               float direction) {
    if (wavelength < shortestWave) return {0, 0, 0};
    const float k = glm::two_pi<float>() / wavelength;
    const float along = glm::dot({position.x, position.z}, DirectionOf(direction));
    const float run = GameManager::Instance->gameTime * speed * wavelength;
    return {0, steepness / k * std::sin(k * (along - run)), 0};
}

Vector3 WaveDisplacement::GerstnerWave(const Vector3& position, float steepness, float wavelength, float speed,
                                       float direction) {
    if (wavelength < shortestWave) return {0, 0, 0};
    const float k = glm::two_pi<float>() / wavelength;
    const Vector2 towards = DirectionOf(direction);
    const float run = static_cast<float>(std::fmod(Time::now, wavelength / speed)) * speed;
    const float phase = k * (glm::dot({position.x, position.z}, towards) - run);
    const float height = steepness / k;
    return {height * towards.x * std::cos(phase), height * std::sin(phase), height * towards.y * std::cos(phase)};
}

} // namespace murkwell
