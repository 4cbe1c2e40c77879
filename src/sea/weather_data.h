#pragma once

#include "boat/zone_enum.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/curve.h"
#include "engine/math/vectors.h"

namespace murkwell {

// What changes smoothly from one weather to the next.
struct WeatherValues {
    float cloudiness = 0;    // from 0 to 1
    float cloudDarkness = 0; // from 0 to 1
    float auroraAmount = 0;
    float waveSteepness = 0;
    float foamAmount = 0;
    float lightningDelayMin = 0; // seconds between strikes; 0 is no lightning
    float lightningDelayMax = 0;
    float sfxVolume = 0;
    float rainSpeed = 1; // 1 falls as fast as the particles say
    float rainRate = 0;  // drops a second
    float splashChance = 0;
    float dropletHeightMin = 0; // metres from a drop's lower end to its upper one
    float dropletHeightMax = 0;
    float snowSpeed = 1;
    float snowRate = 0; // flakes a second

    static void Describe(TypeBuilder<WeatherValues>& type);
};

// What a weather is like. Its curves say how it comes and goes, both from 0 to 1.
struct WeatherParameters : WeatherValues {
    float durationHours = 0; // until the weather is chosen again
    float weight = 0;        // in that choice
    Asset<AudioClip> sfx;
    Curve sfxEnterCurve = Curve::Ease(0, 0, 1, 1);
    Curve sfxExitCurve = Curve::Ease(0, 0, 1, 1);
    bool forbidStingers = false; // no short pieces of music while it lasts
    bool hasRain = false;
    Curve rainEnterCurve = Curve::Ease(0, 0, 1, 1);
    Curve rainExitCurve = Curve::Ease(0, 0, 1, 1);
    bool hasSnow = false;
    Colour snowColour{1, 1, 1, 1}; // of ash too
    Curve snowEnterCurve = Curve::Ease(0, 0, 1, 1);
    Curve snowExitCurve = Curve::Ease(0, 0, 1, 1);

    static void Describe(TypeBuilder<WeatherParameters>& type);
};

class WeatherData final : public DataAsset {
public:
    WeatherParameters parameters;
    ZoneEnum permittedZones = ZoneEnum::ALL;
    bool day = true; // it may be chosen by day
    bool night = true;

    const std::string& Name() const { return name; }

    static void Describe(TypeBuilder<WeatherData>& type);
};

} // namespace murkwell
