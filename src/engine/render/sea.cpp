#include "engine/render/sea.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <memory>

#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// Rings around the camera: close together where bodies float, and then wider and wider up to the horizon.
std::unique_ptr<Mesh> MakeRings() {
    constexpr std::uint32_t sides = 96, rings = 61;
    constexpr float step = 1.6f, growth = 0.21f;
    auto mesh = std::make_unique<Mesh>();
    float radius = step;
    for (std::uint32_t ring = 0; ring < rings; ++ring, radius += std::max(step, (radius - 36) * growth)) {
        for (std::uint32_t side = 0; side < sides; ++side) {
            const float angle = static_cast<float>(side) * glm::two_pi<float>() / sides;
            mesh->vertices.emplace_back().position = {std::sin(angle) * radius, 0, std::cos(angle) * radius};
        }
    }
    const std::uint32_t middle = rings * sides;
    mesh->vertices.emplace_back().position = {0, 0, 0};
    for (std::uint32_t side = 0; side < sides; ++side) {
        const std::uint32_t next = (side + 1) % sides;
        mesh->indices.insert(mesh->indices.end(), {middle, side, next});
        for (std::uint32_t inner = 0, outer = sides; outer < middle; inner = outer, outer += sides) {
            mesh->indices.insert(mesh->indices.end(),
                                 {inner + side, outer + side, outer + next, inner + side, outer + next, inner + next});
        }
    }
    mesh->parts = {{0, static_cast<std::uint32_t>(mesh->indices.size())}};
    mesh->Update();
    return mesh;
}

Vector4 Wave(float steepness, float wavelength, float speed, float turn, float seconds) {
    if (wavelength < 8) return {0, 0, 0, 0};
    const float angle = (2 * turn - 1) * glm::pi<float>();
    const float k = glm::two_pi<float>() / wavelength;
    return {std::cos(angle) * k, std::sin(angle) * k, -seconds * speed * glm::two_pi<float>(), steepness / k};
}

} // namespace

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

const Mesh* Sea::Shape(const View& /*view*/) {
    static const std::unique_ptr<Mesh> rings = MakeRings();
    return rings.get();
}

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
