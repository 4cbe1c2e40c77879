#include "engine/render/sky.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/math/rotations.h"
#include "engine/objects/transform.h"
#include "engine/render/cloud_field.h"
#include "engine/render/environment.h"
#include "engine/render/light.h"

namespace engine {
namespace {

float Grey(const Vector3& light) { return (light.x + light.y + light.z) / 3; }

const Light* BrightestSun() {
    const Light* brightest = nullptr;
    for (const Light* light : Light::AllEnabled()) {
        if (light->kind != LightKind::SUN) continue;
        if (!brightest || light->intensity > brightest->intensity) brightest = light;
    }
    return brightest;
}

// While the sun is below the horizon, the moon stands opposite, but lower and in the south: so its light lies on the
// sea.
Vector3 Moonwards(const Vector3& sunwards) {
    const float depth = -sunwards.y;
    return glm::normalize(Vector3(-sunwards.x - depth * 0.2f, depth * 0.16f, -depth));
}

// From right above, the sun would leave everything flat: by day it stands half as high, and hurries on to the
// south-west, so that forms have a bright and a shaded side, and throw shadows.
Vector3 Lowered(const Vector3& sunwards) {
    const float height = sunwards.y;
    return FromEuler({0, 46 * height, 0}) * glm::normalize(Vector3(sunwards.x, height, -1.3f * height * height));
}

float Daylight(const Vector3& fromAbove) { return glm::smoothstep(0.05f, 0.3f, fromAbove.z); }

} // namespace

Vector3 ToLight(const Colour& colour) { return {colour.r * colour.r, colour.g * colour.g, colour.b * colour.b}; }

Sky::Sky() {
    ambient = ToLight(Environment::ambientLight);
    air = ToLight(Environment::fogColour);
    const float tintStrength = Environment::tintStrength, lightning = Environment::lightning;
    tint = glm::mix(Vector3(1), ToLight(Environment::tint), tintStrength);
    flash = Vector3(0.8f, 0.88f, 1) * lightning;
    thickness = Environment::fogDensity;
    const float cloudiness = Environment::cloudiness;
    cloudCover = CloudField::Cover(cloudiness);
    hiddenByClouds = glm::smoothstep(0.5f, 1.0f, cloudiness);
    darkness = Environment::cloudDarkness;
    darkClouds = hiddenByClouds * std::min(darkness * 1.4f, 1.0f);
    nightfall = glm::smoothstep(0.2f, 0.1f, ambient.z);
    if (const Light* light = BrightestSun()) Show(*light);

    // Below a clear sky. The colours of a sunset don't count.
    const Vector3 brightness = ambient + discLight * MoonlightAllAround() + 0.39f * lowness * Grey(air);
    day = Daylight(brightness);
    dayBelowClouds = Daylight(BelowClouds(brightness));
    gloom = hiddenByClouds * darkness * (0.15f + 0.85f * dayBelowClouds); // by night there is less to darken
    hiddenSun = 0.9f * std::max(hiddenByClouds, glm::smoothstep(0.006f, 0.02f, thickness));
}

void Sky::Show(const Light& light) {
    const Vector3 sunwards = -light.transform->Forward();
    isMoon = sunwards.y < 0;
    castsShadow = light.castsShadow;
    towardsLight = isMoon ? Moonwards(sunwards) : Lowered(sunwards);
    lowness = glm::smoothstep(0.25f, 0.0f, std::abs(towardsLight.y));
    highness = glm::smoothstep(0.2f, 0.6f, towardsLight.y);
    discHeight = std::abs(sunwards.y);
    discLight = ToLight(light.colour) * (light.intensity * glm::smoothstep(0.0f, 0.12f, discHeight));
    // The higher the sun stands, the warmer its light beside that of a blue sky.
    if (!isMoon) discLight *= glm::mix(Vector3(1), Vector3(1.28f, 1.2f, 1.04f), discHeight);
}

Vector3 Sky::Sunlight() const { return BelowClouds(discLight) * tint * (1 - hiddenSun); }
float Sky::SeenDisc() const { return towardsLight == Vector3(0) ? 0 : 1 - hiddenSun; }
float Sky::Side() const { return isMoon ? -SeenDisc() : SeenDisc(); }
// What is left of a hidden sun throws none.
float Sky::Shadows() const { return castsShadow ? glm::smoothstep(0.88f, 0.6f, hiddenSun) : 0; }

// Some of what clouds and fog take from the sun comes from everywhere instead. Moonlit clouds are all that lights a
// storm by night.
Vector3 Sky::LightFromAbove() const {
    const float spread = hiddenSun * (1.1f - 0.9f * dayBelowClouds);
    return Arriving(ambient + Afterglow() + discLight * (spread + MoonlightAllAround()));
}

// Eyes that are used to the dark see shapes by moonlight also from behind.
float Sky::MoonlightAllAround() const { return isMoon ? 0.42f : 0; }

Vector3 Sky::LightFromBelow() const {
    const Vector3 ofSun = Vector3(0.3f, 0.28f, 0.26f) * discHeight;
    return Arriving(ambient * Vector3(0.5f, 0.46f, 0.42f) + Afterglow() + discLight * (isMoon ? Vector3(0.3f) : ofSun));
}

// While the sun is low, the whole horizon shines on what stands between it and the eye.
Vector3 Sky::Afterglow() const { return glm::mix(air, Vector3(0.8f, 0.8f, 1.5f) * Grey(air), 0.6f) * (0.3f * lowness); }

// Around the sun it shines most; what turns away from there lies in the cool light of the other sky.
Vector3 Sky::SideGlow() const {
    return BelowClouds(air * Vector3(3.4f, 2.2f, 0.9f) * (lowness * day)) * tint * (1 - hiddenSun);
}

// What is mirrored of dark clouds, and hangs in the air below, is their dark side.
Vector3 Sky::Zenith() const { return Arriving(ClearZenith(), 1 - 0.5f * gloom); }
Vector3 Sky::Haze() const { return Arriving(air, 1 - 0.7f * gloom); }

// The sky is as bright as its light, and by day bluer. Each water has a sky of its own: the denser its air, the more of
// its colour hangs overhead. Thick fog hides the sky.
Vector3 Sky::ClearZenith() const {
    const float brightness = Grey(ambient), blueness = std::min(0.3f + brightness * 2.8f, 1.3f);
    const Vector3 blue = glm::max(ambient * (1 + blueness) - brightness * blueness, Vector3(0));
    const float thick = glm::smoothstep(0.007f, 0.016f, thickness);
    const float dense = 0.6f * glm::smoothstep(0.0026f, 0.0052f, thickness) * (1 - thick);
    const Vector3 foggy = glm::mix(blue, air, 0.8f * thick);
    const Vector3 own = glm::max(air * 2.2f - Grey(air) * 1.2f, Vector3(0));
    return glm::mix(foggy, own * (Grey(foggy) / std::max(Grey(air), 0.001f)), dense);
}

// Dark clouds leave a band of light above the horizon, which burns in its dull surroundings.
Vector3 Sky::LowLight() const {
    const Vector3 silver = Vector3(0.66f, 0.97f, 1.45f) * (9 * Grey(air) + 5 * Grey(discLight));
    const Vector3 golden = Vector3(1.25f, 1.05f, 0.75f) * air;
    const Vector3 pale = Vector3(1.12f, 1.04f, 0.8f) * (1.25f * Grey(air));
    const Vector3 band = glm::mix(glm::mix(silver, golden, day), pale, highness);
    const Vector3 burning = glm::max(band * 1.35f - Grey(band) * 0.45f, Vector3(0));
    return glm::mix(air * (1 + lowness), burning, darkClouds);
}

// Clouds are torn below a low sun or moon, else in the west, where the weather comes from. After sunset the gap
// wanders from the sun's place over the south to the moon, and on to where the sun will rise.
Vector3 Sky::Clearing() const {
    const float side = isMoon ? 2 * glm::smoothstep(0.0f, 0.7f, -towardsLight.z) - 1 : 1;
    const Vector3 west = Vector3(-1, 0, -0.1f) * (3 * highness);
    return glm::normalize(Vector3(towardsLight.x * side, 0, towardsLight.z + 1e-5f) + west);
}
float Sky::MirroredClearing() const { return 1 - 0.7f * highness; }

// Also below thick clouds, once the evening has come.
float Sky::Evening() const {
    const float gloomy = std::max(1 - highness, glm::smoothstep(0.6f, 0.95f, hiddenByClouds));
    const float late = Environment::sceneLightness * gloomy;
    return std::max(late, glm::smoothstep(0.16f, 0.12f, Zenith().y));
}

// Clouds leave only a trace of a red or blue sky. By night they are of a deep blue themselves.
Vector3 Sky::BelowClouds(const Vector3& light) const {
    const float share = (0.3f * hiddenByClouds + 0.68f * darkClouds) * (0.7f + 0.3f * day);
    const Vector3 tone = glm::mix(Vector3(0.78f, 1, 1.2f), Vector3(0.5f, 1.05f, 2.5f), nightfall);
    return glm::mix(light, Grey(light) * tone, share);
}

// What arrives through clouds and their gloom. A strike lights clouds and air, and they everything else.
Vector3 Sky::Arriving(const Vector3& light, float share) const {
    return BelowClouds(light) * tint * ((1 - 0.6f * gloom) * share) + flash;
}

} // namespace engine
