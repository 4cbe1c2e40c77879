#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"
#include "sea/weather_data.h"

namespace engine {
class AudioSource;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class Lightning;

// Chooses the weather by region, hour and chance, keeps it for some hours of the game, and leads from each to the next
// without a jump.
class WeatherController final : public Component {
public:
    static constexpr int order = -600;

    Asset<WeatherData> FallbackWeather; // at first, and for a saved name that no weather has
    Asset<WeatherData> CurrentWeatherData;
    Ref<Lightning> LightningParticlesEmission;
    float TransitionDurationSec = 0;
    Ref<ParticleSystem> rainParticles; // its first sub-emitter makes the splashes
    Ref<ParticleSystem> snowParticles;
    // They change roles with each weather, so that the old one's sound goes on where it is.
    Ref<AudioSource> currentWeatherAudioSource;
    Ref<AudioSource> prevWeatherAudioSource;

    float Cloudiness() const { return shown.cloudiness; }
    void SetCloudiness(float value) { shown.cloudiness = value; }
    float CloudDarkness() const { return shown.cloudDarkness; }
    void SetCloudDarkness(float value) { shown.cloudDarkness = value; }

    void ChangeWeather(const Asset<WeatherData>& weatherData);
    // The first letter may be a small one. Without a name, or with one that no weather has, chance decides.
    void ChangeWeather(std::string weatherName);
    void SetWeather(const Asset<WeatherData>& weatherData); // at once
    void FinishChange();                                    // in the next frame
    // By weight, among all that may be here now. It can be the same again.
    void PickNewWeather(bool setImmediate);
    bool CanCurrentWeatherExistInCurrentZone() const;
    Asset<WeatherData> GetWeatherDataByString(const std::string& name) const; // exactly so; or none
    void EmitLightning();

    static void Describe(TypeBuilder<WeatherController>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override { Console::RemoveAllOf(*this); }
    void OnTeleportComplete();

    void AddCommands();
    void ListWeather();
    void SetByName(const ConsoleArguments& arguments);
    void ChangeByName(const ConsoleArguments& arguments);

    void CheckZone();
    void CheckDuration();
    std::vector<Asset<WeatherData>> Candidates() const;
    void RememberStart() const;
    void HandOverSound(const Asset<AudioClip>& newSound);
    void TakeSnapshot();
    void ClearParticles() const;

    struct Fall;
    static const Fall rain, snow;
    void Blend(float progress);
    void BlendFall(const Fall& fall, float progress);
    void Complete();
    void Apply() const;
    void SlantRain() const;

    float wind = 0; // aloft: it drives only the clouds
    std::vector<Asset<WeatherData>> allWeather;
    WeatherValues shown;
    float prevSfxVolume = 0; // of the old weather's sound, which fades
    WeatherParameters previousWeather;
    WeatherParameters currentWeather;
    double weatherChangeTransitionStartTime = 0;
    bool needsTransitioning = false;
    float timeUntilNextZoneCheck = 0;
    float timeBetweenZoneChecks = 5; // seconds
};

} // namespace murkwell
