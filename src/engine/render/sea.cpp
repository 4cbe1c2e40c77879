/*
 * Works out the sea's waves on the processor and tells where the water hides what is under it.
 * Wave packs one sine wave into a Vector4, Waves makes four of them from one set of settings, and
 * Height, Normal and HighestWave sum them, so all three agree with each other at the same game
 * time. HidesAllBelow uses depth charts instead and doesn't look at the waves.
 */
#include "engine/render/sea.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/render/shared_numbers.h"

namespace engine {
namespace {

// Wave drops anything shorter, which also keeps it from dividing by a wavelength of zero.
constexpr float shortestWave = 8; // metres

} // namespace

Sea::Sea() { castsShadow = false; }

Vector4 Sea::Wave(float steepness, float wavelength, float speed, float direction, float seconds) {
    if (wavelength < shortestWave) return {0, 0, 0, 0};
    // A direction of 0.5 gives the angle 0 and runs along +x, 0 runs along -x and 0.75 along +z.
    const float angle = (2 * direction - 1) * glm::pi<float>();
    const float k = glm::two_pi<float>() / wavelength;
    // A height of steepness / k makes the steepest slope, height times k, equal to steepness: 62.8
    // metres give k = 0.1, and a steepness of 0.2 then gives 2 metres. Time is subtracted, so
    // crests travel in the wave's direction.
    return {std::cos(angle) * k, std::sin(angle) * k, -seconds * speed * glm::two_pi<float>(), steepness / k};
}

std::array<Vector4, 4> Sea::Waves(float steepness, float wavelength, float speed, const Vector4& directions,
                                  float seconds) {
    // The heights relate as 1, 2, 3 and 3, since steepness falls while length grows. Each wave is
    // tested for length by itself: from a wavelength of 5 the first one vanishes, but the second
    // has 10 and stays.
    return {Wave(steepness, wavelength, speed, directions.x, seconds),
            Wave(steepness, wavelength * 2, speed * 0.9f, directions.y, seconds),
            Wave(steepness * 0.75f, wavelength * 4, speed * 0.8f, directions.z, seconds),
            Wave(steepness * 0.5f, wavelength * 6, speed * 0.7f, directions.w, seconds)};
}

std::array<Vector4, 4> Sea::Waves() {
    return Waves(Environment::waveSteepness, Environment::wavelength, Environment::waveSpeed,
                 Environment::waveDirections, Environment::gameTime);
}

// An upper bound, reached only where all four crests meet.
float Sea::HighestWave() {
    float height = 0;
    for (const Vector4& wave : Waves()) height += wave.w;
    return height;
}

// Takes ready waves, so that a caller with many positions need not make them anew for each.
float Sea::Height(std::span<const Vector4> waves, const Vector3& position) {
    float height = 0;
    for (const Vector4& wave : waves) {
        height += wave.w * std::sin(position.x * wave.x + position.z * wave.y + wave.z);
    }
    return height;
}

float Sea::Height(const Vector3& position, float strength) { return Height(Waves(), position) * strength; }

Vector3 Sea::Normal(const Vector3& position, float strength) {
    Vector2 slope{0, 0};
    for (const Vector4& wave : Waves()) {
        // The derivative of Height's sine: each wave's slope is its height times its radians a
        // metre, times the cosine.
        slope += Vector2(wave) * wave.w * std::cos(position.x * wave.x + position.z * wave.y + wave.z);
    }
    return glm::normalize(Vector3(-slope.x * strength, 1, -slope.y * strength));
}

bool Sea::MirrorsThings() { return Environment::foamAmount < roughestMirror; }

// By the same charts as in the shader.
bool Sea::HidesAllBelow(const Bounds& box) const {
    constexpr float clearest = 12; // metres
    const Vector3 low = box.Low(), high = box.High();
    const Vector2 places[] = {
        {box.centre.x, box.centre.z}, {low.x, low.z}, {low.x, high.z}, {high.x, low.z}, {high.x, high.z}};
    const auto isDeep = [&places](const Texture& chart, const Vector4& centre, float width) {
        return std::ranges::all_of(places, [&](const Vector2& place) {
            // A chart is centred on its middle: with a width of 1000 around 0, x = 250 is read at
            // 0.75.
            const Vector2 inChart = (place - Vector2(centre.x, centre.z)) / std::max(width, 1.0f) + 0.5f;
            return deepestWater * chart.Sample(inChart).g > clearest;
        });
    };
    const ShaderValues& global = GlobalShaderValues();
    const auto world = MaterialOf(0).GetTexture("_WaveMask"), region = global.GetTexture("_DLC1WaveMask");
    // Without a world chart nothing counts as hidden.
    if (!world || !isDeep(*world, Vector4(0), Environment::worldSize)) return false;
    // Where a region chart exists, both charts must show deep water at all five places.
    return !region || isDeep(*region, global.GetVector("_DLC1BiomeCenter"), global.GetFloat("_DLC1BiomeScale"));
}

const Mesh* Sea::Shape(const View& view) { return &surface.Make(view); }

// It follows every camera, so that none can look past it.
Bounds Sea::FindWorldBounds() const { return {{0, 0, 0}, {1e6f, 20, 1e6f}}; }

void Sea::Describe(TypeBuilder<Sea>& type) { type.Base<Renderer>(); }

} // namespace engine
