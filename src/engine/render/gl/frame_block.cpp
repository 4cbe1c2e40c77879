#include "engine/render/gl/frame_block.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>
#include <limits>
#include <vector>

#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/render/cloud_field.h"
#include "engine/render/environment.h"
#include "engine/render/gl/session.h"
#include "engine/render/light.h"
#include "engine/render/material.h"
#include "engine/render/sea.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// Shaders work with light; content gives colours as they are shown.
Vector4 ToLight(const Colour& colour, float intensity = 1) {
    return Vector4(colour.r * colour.r, colour.g * colour.g, colour.b * colour.b, 0) * intensity;
}

// From 0 to 1 how much of the sun clouds hide.
float SunHidden() { return glm::smoothstep(0.5f, 1.0f, GlobalShaderValues().GetFloat("_Cloudiness")); }

// From 0 by night to 1.
float Daylight(const Vector4& skyLight) { return glm::smoothstep(0.05f, 0.3f, skyLight.z); }

float Grey(const Vector4& light) { return (light.x + light.y + light.z) / 3; }

float Darkness() { return std::min(GlobalShaderValues().GetFloat("_CloudDarkness") * 1.4f, 1.0f); }

// From 0 to 1 while sun or moon stand on the horizon.
float Lowness(const Vector4& sunwards) {
    const bool isAnyThere = Vector3(sunwards) != Vector3(0);
    return isAnyThere ? glm::smoothstep(0.25f, 0.0f, std::abs(sunwards.y)) : 0;
}

// From 0 to 1 as the sun climbs.
float Highness(const Vector4& sunwards) { return glm::smoothstep(0.2f, 0.6f, sunwards.y); }

// From 0 to 1 as stars come out.
float Nightfall() { return glm::smoothstep(0.2f, 0.1f, ToLight(Environment::ambientLight).z); }

// From 0 to 1 as people light their windows, before it is dark: also below thick clouds, once they have come.
float Evening(const Vector4& zenith, const Vector4& sunwards) {
    const float gloomy = std::max(1 - Highness(sunwards), glm::smoothstep(0.6f, 0.95f, SunHidden()));
    return std::max(GlobalShaderValues().GetFloat("_SceneLightness") * gloomy, glm::smoothstep(0.16f, 0.12f, zenith.y));
}

// What of a lamp's light the water around it shows; w: how much of it is of a beam.
Vector4 OnWater(const Vector4& colour, bool isBeam) {
    const float strength = std::max(colour.x, colour.z) + 0.001f;
    Vector4 light = colour * (colour / strength + 0.3f);
    light.w = isBeam ? strength : 0;
    return light / (strength + 0.9f);
}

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

} // namespace

FrameBlock::FrameBlock(const IntVector2& size) : pixel(1.0f / Vector2(size), size) {}

FrameBlock::FrameBlock(const View& view, const IntVector2& size) : FrameBlock(size) {
    worldToClip = view.worldToClip;
    clipToWorld = glm::inverse(view.worldToClip);
    cameraPosition = {view.position, static_cast<float>(std::fmod(Time::now, timeCycle))};
    cameraAhead = {view.ahead, 0};
    const glm::mat4 sides = glm::transpose(view.worldToCamera);
    toRightEdge = Vector4(Vector3(sides[0]) / view.cameraToClip[0][0], 0);
    toTopEdge = Vector4(Vector3(sides[1]) / view.cameraToClip[1][1], 0);
    SetLight();
    SetFog();
    AddAfterglow();
    LightBandBelowClouds();
    FindClearing();
    DullLight();
    SpreadLight();
    TintLight();
    AddLightning();
    SetCover();
    SetLamps(view);
    SetSea();
}

void FrameBlock::SetLight() {
    skyLight = ToLight(Environment::ambientLight);
    groundLight = skyLight * Vector4(0.5f, 0.46f, 0.42f, 0);
    // The sky is as bright as its light, and by day bluer.
    const float brightness = Grey(skyLight);
    const float blueness = std::min(0.3f + brightness * 2.8f, 1.3f);
    GlobalShaderValues().SetKeyword("STARS", skyLight.z < 0.2f);
    zenith = glm::max(skyLight * (1 + blueness) - brightness * blueness, Vector4(0));
    const Light* sun = BrightestSun();
    if (!sun) return;
    const Vector3 towards = -sun->transform->Forward();
    const float height = std::abs(towards.y);
    const bool isMoon = towards.y < 0;
    sunwards = {isMoon ? Moonwards(towards) : Lowered(towards), sun->castsShadow ? 1 : 0};
    sunColour = ToLight(sun->colour, sun->intensity) * glm::smoothstep(0.0f, 0.12f, height);
    sunColour.w = 1;
    sideGlow.w = isMoon ? -1.0f : 1.0f;
    if (!isMoon) {
        // The higher it stands, the warmer its light beside that of a blue sky. Bright ground and water throw some of
        // it on what it doesn't reach.
        sunColour *= glm::mix(Vector4(1), Vector4(1.28f, 1.2f, 1.04f, 1), height);
        groundLight += sunColour * Vector4(0.3f, 0.28f, 0.26f, 0) * height;
        return;
    }
    // Eyes that are used to the dark see shapes by its light also from behind, and the sky no brighter.
    skyLight += sunColour * 0.42f;
    groundLight += sunColour * 0.3f;
}

void FrameBlock::SetFog() {
    const ShaderValues& global = GlobalShaderValues();
    fogColour = ToLight(Environment::fogColour);
    fog = {global.GetFloat("_FogDensity"), global.GetFloat("_FogHeight"), global.GetFloat("_FogRemove"), 0};
    fog.w = 0.2f * glm::smoothstep(0.008f, 0.004f, fog.x);
    const Vector4* centre = global.FindVector("_FogCenter");
    fogCentre = centre ? *centre : cameraPosition;
    // Thick fog hides mountains and the sky, too.
    const float thick = glm::smoothstep(0.007f, 0.016f, fog.x);
    fog.y *= 1 + 20 * thick;
    zenith = glm::mix(zenith, fogColour, 0.8f * thick);
    // Each water has a sky of its own: the denser its air, the more of its colour hangs overhead.
    const float dense = 0.6f * glm::smoothstep(0.0026f, 0.0052f, fog.x) * (1 - thick);
    const Vector4 air = glm::max(fogColour * 2.2f - Grey(fogColour) * 1.2f, Vector4(0));
    zenith = glm::mix(zenith, air * (Grey(zenith) / std::max(Grey(fogColour), 0.001f)), dense);
}

// While the sun is low, the whole horizon shines on what stands between it and the eye, and on clouds. Around the sun
// it shines most; what turns away from there lies in the cool light of the other sky.
void FrameBlock::AddAfterglow() {
    const float strength = Lowness(sunwards);
    const Vector4 glow = glm::mix(fogColour, Vector4(0.8f, 0.8f, 1.5f, 0) * Grey(fogColour), 0.6f) * (0.3f * strength);
    skyLight += glow;
    groundLight += glow;
    sideGlow += fogColour * Vector4(3.4f, 2.2f, 0.9f, 0) * (strength * Daylight(skyLight));
    lowLight = fogColour * (1 + strength);
}

// Dark clouds leave a band of light above the horizon, which burns in its dull surroundings.
void FrameBlock::LightBandBelowClouds() {
    const float covered = SunHidden() * Darkness(), day = Daylight(skyLight);
    const Vector4 silver = Vector4(0.66f, 0.97f, 1.45f, 0) * (9 * Grey(fogColour) + 5 * Grey(sunColour));
    const Vector4 golden = Vector4(1.25f, 1.05f, 0.75f, 0) * fogColour;
    const Vector4 pale = Vector4(1.12f, 1.04f, 0.8f, 0) * (1.25f * Grey(fogColour));
    const Vector4 band = glm::mix(glm::mix(silver, golden, day), pale, Highness(sunwards));
    const Vector4 burning = glm::max(band * 1.35f - Grey(band) * 0.45f, Vector4(0));
    lowLight = glm::mix(lowLight, burning, covered);
    lowLight.w = covered;
}

// Clouds are torn below a low sun or moon, else in the west, where the weather comes from. After sunset the gap
// wanders from the sun's place over the south to the moon, and on to where the sun will rise.
void FrameBlock::FindClearing() {
    const float side = sideGlow.w < 0 ? 2 * glm::smoothstep(0.0f, 0.7f, -sunwards.z) - 1 : 1;
    const float high = Highness(sunwards);
    const Vector2 west = Vector2(-1, -0.1f) * (3 * high);
    const Vector2 towards = Vector2(sunwards.x * side, sunwards.z) + west + Vector2(0, 1e-5f);
    clearing = {towards.x / glm::length(towards), 0, towards.y / glm::length(towards), 1 - 0.7f * high};
}

// Clouds leave only a trace of a red or blue sky. By night they are of a deep blue themselves.
void FrameBlock::DullLight() {
    const float share = SunHidden() * (0.3f + 0.68f * Darkness()) * (0.7f + 0.3f * Daylight(skyLight));
    const Vector3 tone = glm::mix(Vector3(0.78f, 1, 1.2f), Vector3(0.5f, 1.05f, 2.5f), Nightfall());
    for (Vector4* light : {&sunColour, &skyLight, &groundLight, &zenith, &fogColour, &sideGlow}) {
        const Vector4 dull(Grey(*light) * tone, light->w);
        *light = glm::mix(*light, dull, share);
    }
}

// Clouds and thick fog hide the sun, and some of its light comes from everywhere instead.
void FrameBlock::SpreadLight() {
    const float clouds = SunHidden();
    const float hidden = 0.9f * std::max(clouds, glm::smoothstep(0.006f, 0.02f, fog.x));
    // By night there is less to darken.
    const float gloom = clouds * GlobalShaderValues().GetFloat("_CloudDarkness") * (0.15f + 0.85f * Daylight(skyLight));
    const float left = 1 - 0.6f * gloom;
    const float shared = 1.1f - 0.9f * Daylight(skyLight); // moonlit clouds are all that lights a storm
    skyLight = (skyLight + sunColour * (hidden * shared)) * left;
    sunColour *= 1 - hidden;
    sideGlow *= 1 - hidden;
    sunwards.w *= glm::smoothstep(0.88f, 0.6f, hidden); // what is left of it throws no shadows
    for (Vector4* light : {&groundLight, &zenith, &fogColour}) *light *= left;
    // What is mirrored of such clouds, and hangs in the air below, is their dark side.
    zenith *= 1 - 0.5f * gloom;
    fogColour *= 1 - 0.7f * gloom;
}

void FrameBlock::TintLight() {
    const ShaderValues& global = GlobalShaderValues();
    const float strength = global.GetFloat("_LightingTintStrength");
    if (strength == 0) return;
    Vector4 tint = glm::mix(Vector4(1), ToLight(global.GetColour("_LightingTint")), strength);
    tint.w = 1;
    for (Vector4* light : {&sunColour, &skyLight, &groundLight, &zenith, &fogColour, &sideGlow}) *light *= tint;
}

// A strike lights clouds and air, and they everything else.
void FrameBlock::AddLightning() {
    const Vector4 flash = Vector4(0.8f, 0.88f, 1, 0) * GlobalShaderValues().GetFloat("_Lightning");
    for (Vector4* light : {&skyLight, &groundLight, &zenith, &fogColour}) *light += flash;
}

void FrameBlock::SetCover() {
    ShaderValues& global = GlobalShaderValues();
    skyLight.w = Nightfall();
    groundLight.w = Evening(zenith, sunwards);
    zenith.w = CloudField::Cover(global.GetFloat("_Cloudiness"));
    global.SetKeyword("AURORA", global.GetFloat("_AuroraAmount") > 0 && global.HasKeyword("STARS"));
}

// Ripples run in eight directions. The eye sees those two whose crests lie most across its way.
void FrameBlock::SetSea() {
    constexpr float between = glm::pi<float>() / 8;
    std::ranges::copy(Sea::Waves(), waves);
    downwind = {Environment::downwind, glm::smoothstep(0.5f, 1.5f, GlobalShaderValues().GetFloat("_FoamAmount"))};
    const float look = std::atan2(toRightEdge.x, -toRightEdge.z) / between;
    const Vector2 evenAndOdd(0, 1), trains = 2.0f * glm::round((look - evenAndOdd) / 2.0f) + evenAndOdd;
    const Vector2 angles = glm::mod(trains, 8.0f) * between;
    rippleWays = {glm::cos(angles), glm::sin(angles)};
    rippleLessening = {glm::smoothstep(0.2f, 1.0f, glm::abs(trains - look)), 0, 0};
}

// The nearest ones, of which none goes out at once.
void FrameBlock::SetLamps(const View& view) {
    static std::vector<const Light*> lamps;
    const float evening = groundLight.w;
    lamps.clear();
    for (const Light* light : Light::AllEnabled()) {
        if (light->kind == LightKind::SUN || light->intensity <= 0 || light->range <= 0) continue;
        if (!light->burnsByDay && evening == 0) continue;
        if (view.Sees(light->Position(), light->range)) lamps.push_back(light);
    }
    const auto distance = [&](const Light* lamp) {
        return glm::distance(lamp->Position(), view.position) - lamp->range;
    };
    lampCount.x = std::min<int>(mostLamps, static_cast<int>(lamps.size()));
    const auto firstLeftOut = lamps.begin() + lampCount.x;
    std::ranges::partial_sort(lamps, std::min(firstLeftOut + 1, lamps.end()), {}, distance);
    const float farthest =
        firstLeftOut == lamps.end() ? std::numeric_limits<float>::infinity() : distance(*firstLeftOut);
    const auto throwsBeam = [](const Light* lamp) { return lamp->kind == LightKind::SPOT; };
    lampCount.y = static_cast<int>(std::partition(lamps.begin(), firstLeftOut, throwsBeam) - lamps.begin());
    const float night = glm::smoothstep(0.42f, 0.15f, skyLight.z); // by day no beam is seen
    for (int index = 0; index < lampCount.x; ++index) {
        const Light& lamp = *lamps[index];
        const bool isSpot = throwsBeam(&lamp);
        const float share = std::min((farthest - distance(&lamp)) / 5, 1.0f) * (lamp.burnsByDay ? 1 : evening);
        lampPlaces[index] = {lamp.Position(), 1 / (lamp.range * lamp.range)};
        lampColours[index] = ToLight(lamp.colour, lamp.intensity * share);
        lampsOnWater[index] = OnWater(lampColours[index], isSpot) * (isSpot ? night : 0.12f * evening);
        lampDirections[index] = {lamp.transform->Forward(), isSpot ? std::cos(glm::radians(lamp.spotAngle / 2)) : -1};
    }
}

bool FrameBlock::ReachesLamp(const Bounds& bounds) const {
    return std::any_of(lampPlaces, lampPlaces + lampCount.x, [&](const Vector4& lamp) {
        const float away = bounds.DistanceTo(lamp);
        return away * away * lamp.w < 1;
    });
}

bool FrameBlock::ReachesShadow(const Bounds& bounds) const {
    if (sunwards.w == 0) return false;
    const Bounds inMap = bounds.Moved(worldToShadow); // whose places run from 0 to 1
    return glm::all(glm::lessThan(glm::abs(Vector2(inMap.centre) - 0.5f), Vector2(inMap.extents) + 0.5f));
}

void FrameBlock::Upload() const {
    static GLuint buffer = 0;
    static std::uint32_t session = 0;
    if (session != DrawingSession()) {
        session = DrawingSession();
        glGenBuffers(1, &buffer);
    }
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, buffer);
    glBufferData(GL_UNIFORM_BUFFER, sizeof(FrameBlock), this, GL_STREAM_DRAW);
}

} // namespace engine
