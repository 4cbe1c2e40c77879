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
    Vector4 cameraPosition{0}; // w: seconds, for what moves by itself
    Vector4 cameraAhead{0};
    Vector4 toRightEdge{0}; // from the middle of the picture, one metre ahead of the camera
    Vector4 toTopEdge{0};
    Vector4 pixel{0};       // its width and height in shares of the picture, and the picture's in pixels
    Vector4 sunwards{0};    // w: how dark shadows are
    Vector4 sunColour{0};   // w: how much of its disc clouds leave
    Vector4 skyLight{0};    // w: how far stars have come out
    Vector4 groundLight{0}; // w: how far people have lit their windows
    Vector4 zenith{0};      // of the sky; w: how much of it one cover of clouds hides
    Vector4 fogColour{0};
    Vector4 lowLight{0}; // of the horizon on clouds; w: how dark they are, for then a band of it burns below them
    Vector4 sideGlow{0}; // of the horizon around a low sun, on what faces it; w: 1, or -1 when it has set
    Vector4 fog{0};      // density, height, how much is removed, how much of a far land still shows
    Vector4 fogCentre{0};
    Vector4 clearing{0};             // towards the widest gap in dark clouds; w: how brightly waves mirror it
    Vector4 downwind{0};             // w: from 0 to 1 how rough it makes the sea
    Vector4 rippleWays{0};           // x of those of two trains, then z
    Vector4 rippleLessening{0};      // xy: from 0 to 1 how far each of them turns from the eye
    Vector4 waves[4]{};              // direction as radians a metre, radians at the world's middle, height
    Vector4 lampPlaces[mostLamps]{}; // w: 1 / range²
    Vector4 lampColours[mostLamps]{};
    Vector4 lampsOnWater[mostLamps]{};   // w: how much of it is of a beam
    Vector4 lampDirections[mostLamps]{}; // w: cosine of half the cone, -1 for all around
    IntVector2 lampCount{0, 0};          // y: of those that throw beams, which come first
    IntVector2 unused{0, 0};

    FrameBlock() = default;
    FrameBlock(const View& view, const IntVector2& size);
    explicit FrameBlock(const IntVector2& size); // for flat pictures
    void Upload() const;
    bool ReachesLamp(const Bounds& bounds) const;
    bool ReachesShadow(const Bounds& bounds) const;

private:
    void SetLight();
    void SetFog();
    void AddAfterglow();
    void LightBandBelowClouds();
    void FindClearing();
    void DullLight();
    void SpreadLight();
    void TintLight();
    void AddLightning();
    void SetCover();
    void SetSea();
    void SetLamps(const View& view);
};

} // namespace engine
