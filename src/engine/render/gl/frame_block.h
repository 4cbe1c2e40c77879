#pragma once

#include <glm/mat4x4.hpp>

#include "engine/math/vectors.h"

namespace engine {

struct Bounds;
struct View;

// What all shaders know of the camera, the light and the air. Laid out as the block Frame in common.glsl.
struct FrameBlock {
    static constexpr int mostLamps = 8;
    // Seconds until the shaders' time starts anew. What swings by hundredths of a radian a second has come round then.
    static constexpr double timeCycle = 628.31853;

    glm::mat4 worldToClip{1};
    glm::mat4 clipToWorld{1};
    glm::mat4 worldToShadow{1};
    Vector3 cameraPosition{0};
    float time = 0; // seconds, for what moves by itself
    Vector4 cameraAhead{0};
    Vector4 toRightEdge{0}; // from the middle of the picture, one metre ahead of the camera
    Vector4 toTopEdge{0};
    Vector4 pixel{0}; // its width and height in shares of the picture, and the picture's in pixels

    // Lights of the sky tell of themselves in sky.h.
    Vector3 sunwards{0};
    float shadows = 0;
    Vector3 sunColour{0};
    float seenDisc = 0;
    Vector3 skyLight{0};
    float nightfall = 0;
    Vector3 groundLight{0};
    float evening = 0;
    Vector3 zenith{0};
    float cloudCover = 0;
    Vector3 lowLight{0};
    float darkClouds = 0;
    Vector3 sideGlow{0};
    float glowSide = 0;
    Vector3 clearing{0};
    float mirroredClearing = 0;

    Vector3 fogColour{0};
    float fogDensity = 0;
    Vector3 fogCentre{0};
    float fogHeight = 0;
    Vector3 downwind{0};
    float roughness = 0; // from 0 to 1, which wind gives the sea
    float fogRemoved = 0;
    float shownFarLand = 0;          // what haze leaves of it
    Vector2 rippleLessening{0, 0};   // from 0 to 1 how far each of two trains turns from the eye
    Vector4 rippleWays{0};           // x of those trains, then z
    Vector4 waves[4]{};              // direction as radians a metre, radians at the world's middle, height
    Vector4 lampPlaces[mostLamps]{}; // w: 1 / range²
    Vector4 lampColours[mostLamps]{};
    Vector4 lampsOnWater[mostLamps]{};   // w: how much of it is of a beam
    Vector4 lampDirections[mostLamps]{}; // w: cosine of half the cone, -1 for all around
    IntVector2 lampCount{0, 0};          // y: of those that throw beams, which come first
    Vector2 shadowMiddle{0, 0};          // of the area that shows shadows, in their map

    FrameBlock() = default;
    FrameBlock(const View& view, const IntVector2& size);
    explicit FrameBlock(const IntVector2& size); // for flat pictures
    void Upload() const;
    // Whether what stands still, and away from lamps, looks the same in both.
    bool LightsAlike(const FrameBlock& other) const;
    bool LampsAlike(const FrameBlock& other) const;
    bool ReachesLamp(const Bounds& bounds) const;
    bool ReachesShadow(const Bounds& bounds) const;

private:
    void SetSky();
    void SetFog();
    void SetSea();
    void SetLamps(const View& view);
};

} // namespace engine
