/*
 * Registers the fields of the weather types with the type builder. The parameters take in the
 * blended values as their base, and the asset holds one set of parameters beside the zones and the
 * times of day in which it may be chosen.
 */
#include "sea/weather_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void WeatherValues::Describe(TypeBuilder<WeatherValues>& type) {
    using Values = WeatherValues;
    type.Fields<&Values::cloudiness, &Values::cloudDarkness, &Values::auroraAmount, &Values::waveSteepness,
                &Values::foamAmount, &Values::lightningDelayMin, &Values::lightningDelayMax, &Values::sfxVolume,
                &Values::rainSpeed, &Values::rainRate, &Values::splashChance, &Values::dropletHeightMin,
                &Values::dropletHeightMax, &Values::snowSpeed, &Values::snowRate>();
}

void WeatherParameters::Describe(TypeBuilder<WeatherParameters>& type) {
    using Weather = WeatherParameters;
    // The list below names only what this type adds; cloudiness, rain rate and the other inherited
    // values come in through this base.
    type.Base<WeatherValues>();
    type.Fields<&Weather::durationHours, &Weather::weight, &Weather::sfx, &Weather::sfxEnterCurve,
                &Weather::sfxExitCurve, &Weather::forbidStingers, &Weather::hasRain, &Weather::rainEnterCurve,
                &Weather::rainExitCurve, &Weather::hasSnow, &Weather::snowColour, &Weather::snowEnterCurve,
                &Weather::snowExitCurve>();
}

void WeatherData::Describe(TypeBuilder<WeatherData>& type) {
    type.Base<DataAsset>();
    type.Fields<&WeatherData::parameters, &WeatherData::permittedZones, &WeatherData::day, &WeatherData::night>();
}

} // namespace murkwell
