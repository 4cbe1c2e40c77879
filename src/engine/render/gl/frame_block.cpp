/*
 * Gathers what shaders know of camera, sky, fog, sea and lamps into one block of numbers and hands
 * it to the device. The constructor's order matters: SetFog and SetSea read the camera's numbers,
 * and SetLamps reads the evening, nightfall and sky light that SetSky has written. LightsAlike and
 * LampsAlike compare stretches of floats between two members, so the order of the members matters,
 * too. The constructors leave worldToShadow and shadowMiddle at their defaults, and ReachesShadow
 * needs them filled.
 */
#include "engine/render/gl/frame_block.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>
#include <limits>
#include <vector>

#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/render/environment.h"
#include "engine/render/gl/session.h"
#include "engine/render/light.h"
#include "engine/render/sea.h"
#include "engine/render/sky.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// What of a lamp's light the water around it shows; w: how much of it is of a beam.
Vector4 OnWater(const Vector4& colour, bool isBeam) {
    const float strength = std::max(colour.x, colour.z) + 0.001f;
    Vector4 light = colour * (colour / strength + 0.3f);
    light.w = isBeam ? strength : 0;
    // Dividing by the strength keeps bright lamps from glaring: a grey of 1 comes out near 0.68, a
    // grey of 9 near 1.18, and no grey passes 1.3.
    return light / (strength + 0.9f);
}

// How much of its light shows by day, and that is from near only.
float ByDay(const Light& lamp, const Vector3& eye) {
    if (!lamp.burnsByDay) return 0;
    // With the higher edge first the result falls with distance: 1 up to 10 ranges away, 0 from 13
    // on, and 0.5 at 46 metres for a range of 4. The range must not be 0.
    return glm::smoothstep(13.0f, 10.0f, glm::distance(lamp.Position(), eye) / lamp.range);
}

// By their numbers from one place to another. Light goes on settling by less than it tells apart.
bool AreClose(const FrameBlock& one, const FrameBlock& other, std::size_t from, std::size_t to) {
    const auto numbersAt = [](const FrameBlock& block, std::size_t place) {
        return reinterpret_cast<const float*>(&block) + place / sizeof(float);
    };
    // The stretch may hold floats only. Numbers up to 1 may differ by 0.00001, larger ones in
    // proportion: 500 by 0.005.
    return std::equal(numbersAt(one, from), numbersAt(one, to), numbersAt(other, from), [](float first, float second) {
        return std::abs(first - second) <= 1e-5f * std::max(std::abs(first), 1.0f);
    });
}

} // namespace

FrameBlock::FrameBlock(const IntVector2& size) : pixel(1.0f / Vector2(size), size) {}

FrameBlock::FrameBlock(const View& view, const IntVector2& size) : FrameBlock(size) {
    worldToClip = view.worldToClip;
    clipToWorld = glm::inverse(view.worldToClip);
    cameraPosition = view.position;
    // The remainder is taken in double and only then narrowed, so that a large time doesn't cost
    // the float its small steps.
    time = static_cast<float>(std::fmod(Time::now, timeCycle));
    cameraAhead = {view.ahead, 0};
    // The columns of the transposed matrix are the camera's own axes in the world. Divided by the
    // projection's scale they reach the picture's edge: a scale of 2 puts it half a metre aside.
    const glm::mat4 sides = glm::transpose(view.worldToCamera);
    toRightEdge = Vector4(Vector3(sides[0]) / view.cameraToClip[0][0], 0);
    toTopEdge = Vector4(Vector3(sides[1]) / view.cameraToClip[1][1], 0);
    SetSky();
    SetFog();
    SetSea();
    SetLamps(view);
}

void FrameBlock::SetSky() {
    const Sky sky;
    sunwards = sky.towardsLight;
    shadows = sky.Shadows();
    sunColour = sky.Sunlight();
    seenDisc = sky.SeenDisc();
    skyLight = sky.LightFromAbove();
    nightfall = sky.nightfall;
    groundLight = sky.LightFromBelow();
    evening = sky.Evening();
    zenith = sky.Zenith();
    cloudCover = sky.cloudCover;
    lowLight = sky.LowLight();
    darkClouds = sky.darkClouds;
    sideGlow = sky.SideGlow();
    glowSide = sky.Side();
    clearing = sky.Clearing();
    mirroredClearing = sky.MirroredClearing();
    fogColour = sky.Haze();
    ShaderValues& global = GlobalShaderValues();
    global.SetKeyword("STARS", nightfall > 0);
    global.SetKeyword("AURORA", nightfall > 0 && Environment::auroraAmount > 0);
}

void FrameBlock::SetFog() {
    const Vector4* centre = GlobalShaderValues().FindVector(Environment::fogCentre.name);
    // Fog lies around the camera unless a centre is set among the global values.
    fogCentre = centre ? Vector3(*centre) : cameraPosition;
    fogDensity = Environment::fogDensity;
    // Thick fog hides mountains, too.
    fogHeight = Environment::fogHeight * (1 + 20 * glm::smoothstep(0.007f, 0.016f, fogDensity));
    fogRemoved = Environment::fogRemoved;
    if (GlobalShaderValues().HasKeyword("_FOGOFF")) fogRemoved = 1;
    shownFarLand = 0.2f * glm::smoothstep(0.008f, 0.004f, fogDensity);
}

// Ripples run in eight directions. The eye sees those two whose crests lie most across its way.
void FrameBlock::SetSea() {
    constexpr float between = glm::pi<float>() / 8;
    std::ranges::copy(Sea::Waves(), waves);
    downwind = Environment::downwind;
    const float foam = Environment::foamAmount;
    roughness = glm::smoothstep(0.5f, 1.5f, foam);
    // The way to the right, turned by a quarter, gives the line of sight, counted in eighths of
    // half a turn. At 2.7 the nearest even train is 2 and the nearest odd one 3.
    const float look = std::atan2(toRightEdge.x, -toRightEdge.z) / between;
    const Vector2 evenAndOdd(0, 1), trains = 2.0f * glm::round((look - evenAndOdd) / 2.0f) + evenAndOdd;
    const Vector2 angles = glm::mod(trains, 8.0f) * between;
    rippleWays = {glm::cos(angles), glm::sin(angles)};
    // For a look of 2.7 the trains are 0.7 and 0.3 away, which gives about 0.68 and 0.04. It
    // reaches 1 at a distance of 1, just where the next even or odd train takes over.
    rippleLessening = glm::smoothstep(0.2f, 1.0f, glm::abs(trains - look));
}

// The nearest ones, of which none goes out at once.
void FrameBlock::SetLamps(const View& view) {
    static std::vector<const Light*> lamps;
    lamps.clear();
    for (const Light* light : Light::AllEnabled()) {
        if (light->kind == LightKind::SUN || light->intensity <= 0 || light->range <= 0) continue;
        if (evening == 0 && ByDay(*light, view.position) == 0) continue;
        if (view.Sees(light->Position(), light->range)) lamps.push_back(light);
    }
    const auto distance = [&](const Light* lamp) {
        return glm::distance(lamp->Position(), view.position) - lamp->range;
    };
    lampCount.x = std::min<int>(mostLamps, static_cast<int>(lamps.size()));
    const auto firstLeftOut = lamps.begin() + lampCount.x;
    // Sorts one more than fit, as the nearest lamp left out sets where the others fade. This has
    // to come before the partition, which breaks the order by distance.
    std::ranges::partial_sort(lamps, std::min(firstLeftOut + 1, lamps.end()), {}, distance);
    const float farthest =
        firstLeftOut == lamps.end() ? std::numeric_limits<float>::infinity() : distance(*firstLeftOut);
    const auto throwsBeam = [](const Light* lamp) { return lamp->kind == LightKind::SPOT; };
    lampCount.y = static_cast<int>(std::partition(lamps.begin(), firstLeftOut, throwsBeam) - lamps.begin());
    const float night = glm::smoothstep(0.42f, 0.15f, skyLight.z); // by day no beam is seen
    const float added = 1 - 0.85f * (1 - nightfall) * glm::smoothstep(0.05f, 0.4f, sunwards.y); // to the light of day
    for (int index = 0; index < lampCount.x; ++index) {
        const Light& lamp = *lamps[index];
        const bool isSpot = throwsBeam(&lamp);
        // A lamp that is 2 metres nearer than the first one left out keeps 0.4 of its light, and
        // one level with it keeps none, so they can swap places unseen. If none is left out,
        // infinity gives the full share.
        const float share = added * std::min((farthest - distance(&lamp)) / 5, 1.0f) *
                            glm::mix(ByDay(lamp, view.position), 1.0f, evening);
        lampPlaces[index] = {lamp.Position(), 1 / (lamp.range * lamp.range)};
        lampColours[index] = Vector4(ToLight(lamp.colour) * (lamp.intensity * share), 0);
        lampsOnWater[index] = OnWater(lampColours[index], isSpot) * (isSpot ? night : 0.12f * evening);
        lampDirections[index] = {lamp.transform->Forward(), isSpot ? std::cos(glm::radians(lamp.spotAngle / 2)) : -1};
    }
}

bool FrameBlock::LightsAlike(const FrameBlock& other) const {
    const Vector3 way = other.fogCentre - fogCentre;
    if (glm::length(Vector2(way.x, way.z)) > 0.1f) return false; // haze that moves by less looks the same
    // Time and small drifts of the fog are evened out in a copy. The stretch up to waves holds the
    // camera, too, so a moved camera counts as a difference.
    FrameBlock same = other;
    same.fogCentre = fogCentre;
    same.time = time;
    return AreClose(same, *this, 0, offsetof(FrameBlock, waves));
}

bool FrameBlock::LampsAlike(const FrameBlock& other) const {
    return lampCount == other.lampCount &&
           AreClose(other, *this, offsetof(FrameBlock, lampPlaces), offsetof(FrameBlock, lampCount));
}

bool FrameBlock::ReachesLamp(const Bounds& bounds) const {
    // Only filled slots are asked: an empty one has a w of 0 and would seem to reach everything. A
    // range of 5 gives 0.04, so a box 4 metres away makes 0.64 and is reached.
    return std::any_of(lampPlaces, lampPlaces + lampCount.x, [&](const Vector4& lamp) {
        const float away = bounds.DistanceTo(lamp);
        return away * away * lamp.w < 1;
    });
}

bool FrameBlock::ReachesShadow(const Bounds& bounds) const {
    if (shadows == 0) return false;
    constexpr float reach = 0.47f; // in shares of the map, whose shadows have faded there
    const Bounds inMap = bounds.Moved(worldToShadow);
    // Depth doesn't count. With the middle at 0.5, a box around 1 with extents of 0.05 is 0.5
    // away, less than 0.52, and so is reached.
    return glm::all(glm::lessThan(glm::abs(Vector2(inMap.centre) - shadowMiddle), Vector2(inMap.extents) + reach));
}

void FrameBlock::Upload() const {
    static GLuint buffer = 0;
    static std::uint32_t session = 0;
    // A buffer belongs to its session, so a new one makes its own. All blocks share it, and
    // shaders see the one uploaded last.
    if (session != DrawingSession()) {
        session = DrawingSession();
        glGenBuffers(1, &buffer);
    }
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, buffer);
    glBufferData(GL_UNIFORM_BUFFER, sizeof(FrameBlock), this, GL_STREAM_DRAW);
}

} // namespace engine
