#include "engine/render/sea.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

Vector4 Wave(float steepness, float wavelength, float speed, float turn, float seconds) {
    if (wavelength < 8) return {0, 0, 0, 0};
    const float angle = (2 * turn - 1) * glm::pi<float>();
    const float k = glm::two_pi<float>() / wavelength;
    return {std::cos(angle) * k, std::sin(angle) * k, -seconds * speed * glm::two_pi<float>(), steepness / k};
}

} // namespace

Sea::Sea() { castsShadow = false; }

std::array<Vector4, 4> Sea::Waves() {
    const ShaderValues& global = GlobalShaderValues();
    const float steepness = global.GetFloat("_WaveSteepness"), wavelength = global.GetFloat("_WaveLength");
    const float speed = global.GetFloat("_WaveSpeed"), seconds = global.GetFloat("_GameTime");
    const Vector4 turns = global.GetVector("_WaveDirections");
    return {Wave(steepness, wavelength, speed, turns.x, seconds),
            Wave(steepness, wavelength * 2, speed * 0.9f, turns.y, seconds),
            Wave(steepness * 0.75f, wavelength * 4, speed * 0.8f, turns.z, seconds),
            Wave(steepness * 0.5f, wavelength * 6, speed * 0.7f, turns.w, seconds)};
}

float Sea::Height(const Vector3& position, float strength) {
    float height = 0;
    for (const Vector4& wave : Waves()) {
        height += wave.w * std::sin(position.x * wave.x + position.z * wave.y + wave.z);
    }
    return height * strength;
}

Vector3 Sea::Normal(const Vector3& position, float strength) {
    Vector2 slope{0, 0};
    for (const Vector4& wave : Waves()) {
        slope += Vector2(wave) * wave.w * std::cos(position.x * wave.x + position.z * wave.y + wave.z);
    }
    return glm::normalize(Vector3(-slope.x * strength, 1, -slope.y * strength));
}

const Mesh* Sea::Shape(const View& view) { return &surface.Make(view); }

// It follows every camera, so that none can look past it.
Bounds Sea::FindWorldBounds() const { return {{0, 0, 0}, {1e6f, 20, 1e6f}}; }

void Sea::OnFrame() {
    if (keepsTime) GlobalShaderValues().SetFloat("_GameTime", static_cast<float>(std::fmod(Time::now, 1000)));
}

void Sea::Describe(TypeBuilder<Sea>& type) {
    type.Base<Renderer>();
    type.Fields<&Sea::keepsTime>();
}

} // namespace engine
