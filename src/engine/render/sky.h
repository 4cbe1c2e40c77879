#pragma once

#include "engine/math/vectors.h"

namespace engine {

class Light;

// Shaders work with light; content gives colours as they are shown.
Vector3 ToLight(const Colour& colour);

// Describes the sky by few things: how high sun or moon stand, how cloudy it is, how dark the clouds are and how thick
// the air is. Each light of the outdoors follows from these, in one place. Shares go from 0 to 1.
class Sky {
public:
    Sky(); // as it is now

    // Of the sun, or of the moon while it has set.
    Vector3 towardsLight{0}; // zero without either
    Vector3 Sunlight() const;
    float SeenDisc() const; // what clouds leave of it
    float Shadows() const;  // how dark they are
    float Side() const;     // 1 for the sun, -1 for the moon, less behind clouds

    Vector3 LightFromAbove() const;
    Vector3 LightFromBelow() const; // thrown back by ground and water
    Vector3 Zenith() const;
    Vector3 Haze() const;
    Vector3 SideGlow() const; // of the horizon around a low sun, on what faces it
    Vector3 LowLight() const; // of the horizon on clouds

    Vector3 Clearing() const; // towards the widest gap in dark clouds
    float MirroredClearing() const;

    float nightfall = 0;   // as stars come out
    float Evening() const; // as people light their windows, before it is dark
    float cloudCover = 0;  // of the sky right above
    float darkClouds = 0;  // which leave a band of light above the horizon

private:
    void Show(const Light& light);
    float MoonlightAllAround() const;
    Vector3 ClearZenith() const;
    Vector3 Afterglow() const;
    Vector3 BelowClouds(const Vector3& light) const;
    Vector3 Arriving(const Vector3& light, float share = 1) const;

    Vector3 ambient, air; // lights that content describes
    Vector3 tint, flash;
    float thickness = 0; // of the air
    float hiddenByClouds = 0, darkness = 0;

    Vector3 discLight{0};
    float discHeight = 0;
    bool isMoon = false, castsShadow = false;
    float lowness = 0;  // of sun or moon
    float highness = 0; // of the sun

    float day = 0, dayBelowClouds = 0; // 0 by night
    float gloom = 0;                   // of dark clouds
    float hiddenSun = 0;               // by clouds or fog
};

} // namespace engine
