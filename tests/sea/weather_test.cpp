/*
 * Checks how weather is chosen, blended, timed, saved and triggered, then lightning and the
 * lighthouse beam. Most tests share a sky with fine weather and rain, whose controller is built by
 * Begin and can be built anew to imitate loading a game. Changes are made by dialogue commands, by
 * direct calls, by the passing of hours or by sailing through a trigger. A change normally takes
 * two seconds, so tests run the game at least that long before they expect final values. Time is
 * set in the save record in days, while a weather's duration is in hours.
 */
#include "boat/player_zone_detector.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/physics/collider.h"
#include "engine/render/material.h"
#include "engine/render/particle_system.h"
#include "places/ambient_props.h"
#include "places/followers.h"
#include "places/lighthouse_beam.h"
#include "sea/lightning.h"
#include "sea/weather_controller.h"
#include "sea/weather_trigger.h"
#include "story/murkwell_dialogue_runner.h"
#include "support/sailing.h"

using namespace murkwell;

namespace {

// The asset store takes the object over, so the weather is fetched back by its path. Its own name
// is just the last part, such as "Rain", and that is what the tests compare and the record keeps.
Asset<WeatherData> MakeWeather(const std::string& name, WeatherParameters parameters) {
    auto weather = std::make_unique<WeatherData>();
    weather->parameters = std::move(parameters);
    Assets::Add("weather/" + name, std::move(weather));
    return Assets::Get<WeatherData>("weather/" + name);
}

// Twenty seconds of silence. The clip has to be long enough for its playback position to be
// followed for several seconds.
Asset<AudioClip> Hum() {
    auto clip = std::make_unique<AudioClip>();
    clip->frames = 44100 * 20;
    clip->samples.resize(clip->frames);
    Assets::Add("hum", std::move(clip));
    return Assets::Get<AudioClip>("hum");
}

WeatherParameters Weather(float hours, float weight) {
    WeatherParameters weather;
    weather.durationHours = hours;
    weather.weight = weight;
    return weather;
}

// Fine weather lasts a day, and rain, which nobody chooses by chance, six hours. Each takes two seconds to come.
class Sky : public Sailing {
public:
    // The base class is constructed before these members, so the game is already there when they
    // make assets and objects.
    Asset<WeatherData> fine = MakeWeather("Fine", Weather(24, 1));
    Asset<WeatherData> rain;
    Ref<WeatherController> weather;
    Ref<ParticleSystem> drops = SceneObject::Make("Drops")->Add<ParticleSystem>();
    Ref<AudioSource> sounds[2];

    Sky() {
        // Weight 0 keeps rain out of the choice by chance, so it comes only when a test asks for
        // it. That makes the outcome of a random choice certain.
        WeatherParameters wet = Weather(6, 0);
        wet.hasRain = true;
        wet.rainRate = 600;
        wet.rainSpeed = 2;
        wet.cloudiness = 1;
        wet.waveSteepness = 0.05f;
        wet.sfx = Hum();
        wet.sfxVolume = 0.8f;
        rain = MakeWeather("Rain", wet);
        // The list has to be filled before Begin, since the controller picks its first weather
        // when it is switched on.
        Game().DataLoader->allWeather = {fine, rain};
        Begin();
    }
    // May be called again to start a new controller from the current list and record. It points
    // the members to the new objects but doesn't remove the earlier controller.
    void Begin() {
        const auto object = SceneObject::Make("Weather");
        object->SetActive(false);
        weather = object->Add<WeatherController>();
        weather->FallbackWeather = fine;
        weather->TransitionDurationSec = 2;
        weather->rainParticles = drops;
        for (auto& sound : sounds) sound = SceneObject::Make("Sound")->Add<AudioSource>();
        weather->currentWeatherAudioSource = sounds[0];
        weather->prevWeatherAudioSource = sounds[1];
        object->SetActive(true);
    }
    std::string Name() { return weather->CurrentWeatherData->Name(); }
    // Sets the time in the record directly, then runs two frames so that the controller can react
    // to it.
    void SetTime(float days) {
        Record().SetTime(Decimal(days));
        engine.RunFrames(2);
    }
};

} // namespace

TEST(Weather, ComesAndGoesWithoutAJump) {
    Sky sky;
    // Lets the arrival of the first weather finish, so that the steps measured below belong to the
    // change under test.
    sky.engine.RunSeconds(3);
    // The names are in lower case although the assets are "Rain" and "Fine": the dialogue command
    // doesn't mind.
    for (const auto& [name, clouds, rate] : {std::tuple{"rain", 1.0f, 600.0f}, {"fine", 0.0f, 0.0f}}) {
        const DialogueValue argument(name);
        Runner().Find("ChangeWeather", false)->Run({&argument, 1});
        float lastClouds = sky.weather->Cloudiness(), lastRate = sky.drops->emissionRate;
        // 130 frames have to cover the two seconds of change. Spread evenly over 120 frames,
        // clouds would move by about 0.008 and the rain by 5 a frame, so the limits of 0.02 and 20
        // leave room for an uneven course but not for a jump.
        for (int frame = 0; frame < 130; ++frame) {
            sky.engine.RunFrames(1);
            EXPECT_LT(std::abs(sky.weather->Cloudiness() - lastClouds), 0.02f);
            EXPECT_LT(std::abs(sky.drops->emissionRate - lastRate), 20);
            lastClouds = sky.weather->Cloudiness();
            lastRate = sky.drops->emissionRate;
        }
        EXPECT_EQ(lastClouds, clouds);
        EXPECT_EQ(lastRate, rate);
        EXPECT_EQ(GlobalShaderValues().GetFloat("_Cloudiness"), clouds);
        EXPECT_EQ(Game().WaveController->steepness, clouds * 0.05f);
    }
    // SetWeather takes effect within a frame, where ChangeWeather blends.
    sky.weather->SetWeather(sky.rain);
    sky.engine.RunFrames(1);
    EXPECT_EQ(sky.weather->Cloudiness(), 1) << "at once";
}

TEST(Weather, LetsTheOldSoundGoOnWhileItFades) {
    Sky sky;
    sky.weather->SetWeather(sky.rain);
    sky.engine.RunSeconds(5);
    // The two sources take turns, so the one that is sounding now has to be looked up before the
    // change.
    const Ref<AudioSource> old = sky.sounds[0]->IsPlaying() ? sky.sounds[0] : sky.sounds[1];
    const float position = old->PlaybackPosition();
    sky.weather->ChangeWeather(sky.fine);
    sky.engine.RunSeconds(0.5);
    // The old sound goes on from where it was and isn't started again. A quarter of the way
    // through the change it is still above 0.5, having begun at 0.8.
    EXPECT_NEAR(old->PlaybackPosition(), position + 0.5f, 0.05f);
    EXPECT_GT(old->volume, 0.5f);
    const float volume = old->volume;
    sky.weather->ChangeWeather(sky.fine); // another change must not bring it back or cut it off
    sky.engine.RunFrames(1);
    EXPECT_NEAR(old->volume, volume, 0.05f);
    sky.engine.RunSeconds(2.5);
    EXPECT_LT(old->volume, 0.01f);
}

TEST(Weather, IsChosenForTheRegionAndTheHour) {
    Sky sky;
    const auto snow = MakeWeather("Snow", Weather(9, 1));
    const auto stars = MakeWeather("Stars", Weather(9, 1));
    snow->permittedZones = ZoneEnum::LORNMERE;
    // Fine weather is taken from the night and stars from the day, so each hour leaves a single
    // candidate on the open sea. Snow is kept to the other region.
    stars->day = sky.fine->night = false;
    sky.fine->permittedZones = stars->permittedZones = sky.rain->permittedZones = ZoneEnum::OPEN_OCEAN;
    Game().DataLoader->allWeather = {sky.fine, sky.rain, snow, stars};
    sky.Begin();

    // An unknown name makes the controller choose for itself, which is a way to ask for a choice
    // at a given moment.
    for (const auto& [time, name] : {std::pair{0.5f, "Fine"}, {0.9f, "Stars"}}) {
        sky.SetTime(time);
        sky.weather->ChangeWeather("no such weather");
        EXPECT_EQ(sky.Name(), name);
    }
    // The zone is large enough to hold the boat where it lies. Within six seconds the change of
    // region alone brings its weather.
    const auto ice = SceneObject::Make("Ice")->Add<ZoneCollider>();
    ice->zone = ZoneEnum::LORNMERE;
    ice->zoneRadius = 1000;
    sky.engine.RunSeconds(6);
    EXPECT_EQ(sky.Name(), "Snow");
    // No weather in the list is permitted in this zone. Even a teleport, which asks for a new
    // choice, then leaves the present one in place.
    ice->zone = ZoneEnum::GALE_CLIFFS;
    Events().TriggerTeleportComplete();
    sky.engine.RunSeconds(6);
    EXPECT_EQ(sky.Name(), "Snow") << "it stays where none may be";
    ice->SetEnabled(false);
    // The second lets the boat be noticed outside the zone. The teleport then chooses at once,
    // without another frame, and at 0.9 that means stars.
    sky.engine.RunSeconds(1);
    Events().TriggerTeleportComplete();
    EXPECT_EQ(sky.Name(), "Stars");
}

TEST(Weather, LastsItsHoursAndIsSaved) {
    Sky sky;
    // Rain lasts 6 hours, a quarter of a day, so from day 2 it is due to end just after 2.25.
    sky.SetTime(2);
    sky.weather->ChangeWeather(sky.rain);
    EXPECT_EQ(Record().Weather(), "Rain");
    // 2.3 is past the end, but the two seconds of arrival aren't over, so the rain stays. The time
    // then goes back to 2.25, where the full duration is reached but not exceeded, and the rain is
    // allowed to arrive.
    sky.SetTime(2.3f);
    EXPECT_EQ(sky.Name(), "Rain") << "not while it comes";
    sky.SetTime(2.25f);
    sky.engine.RunSeconds(2.5);
    EXPECT_EQ(sky.Name(), "Rain");

    // Imitates loading: the old controller is switched off and a new one starts while no game is
    // being played. It takes up the recorded rain and must leave the time of its beginning at 2,
    // or each loading would prolong it.
    Game().IsPlaying = false;
    sky.weather->object->SetActive(false);
    sky.Begin();
    EXPECT_EQ(sky.Name(), "Rain");
    EXPECT_EQ(Record().WeatherChangeTime(), 2) << "loading does not renew it";
    Game().IsPlaying = true;
    // The new controller needs its own two seconds before it may change again. At 2.26 the rain is
    // then over, and the record gets the new time.
    sky.engine.RunSeconds(2.5);
    sky.SetTime(2.26f);
    EXPECT_EQ(sky.Name(), "Fine");
    EXPECT_NEAR(Record().WeatherChangeTime(), 2.26f, 1e-4f);

    // The record names a weather that isn't in the list, and the controller starts with fine
    // weather instead.
    Record().SetWeather("Hail");
    sky.Begin();
    EXPECT_EQ(sky.Name(), "Fine");
}

TEST(Lightning, StrikesInPausesAndThundersLater) {
    Sky sky;
    const auto lightning = SceneObject::Make("Lightning")->Add<Lightning>();
    lightning->particles = SceneObject::Make("Bolt", lightning->object)->Add<ParticleSystem>();
    // Keeps the particle system from emitting by itself, so that each particle counted comes from
    // a strike.
    lightning->particles->isEmitting = false;
    // Equal limits fix the distance at 100. With a thunder delay of 0.01 for each unit of it, the
    // thunder comes one second after the flash.
    lightning->minRange = lightning->maxRange = 100;
    lightning->thunderDelay = 0.01f;
    lightning->flash = Curve::Linear(0, 1, 0.3f, 0);
    lightning->thunderSFXRefs = {AssetReference<AudioClip>{"hum"}};
    const auto strikes = [&] { return lightning->particles->ParticleCount(); }; // they live for five seconds
    // Counts sources that are sounding. The fine weather here has no sound of its own, so all that
    // is heard is thunder.
    const auto thunders = [&] {
        return std::ranges::count_if(Scenes::FindAll<AudioSource>(),
                                     [](const auto& source) { return !source->Playing().empty(); });
    };

    // Equal limits again, so the first strike comes after one second: none at 0.9, one at 1.1. The
    // flash falls from 1 to 0 in 0.3 seconds and is still above 0.5 by then.
    lightning->SetLightningDelay(1, 1);
    sky.engine.RunSeconds(0.9);
    EXPECT_EQ(strikes(), 0);
    sky.engine.RunSeconds(0.2);
    EXPECT_EQ(strikes(), 1);
    EXPECT_NEAR(glm::distance(lightning->Position(), sky.Boat().Position()), 100, 1);
    EXPECT_GT(GlobalShaderValues().GetFloat("_Lightning"), 0.5f);
    // After this no further strike comes. 3.2 seconds later the count is still 1, and a second
    // particle would be seen, as the first is still alive.
    lightning->SetLightningDelay(0, 9);
    sky.engine.RunSeconds(0.7);
    EXPECT_EQ(thunders(), 0);
    EXPECT_EQ(GlobalShaderValues().GetFloat("_Lightning"), 0);
    sky.engine.RunSeconds(0.5);
    EXPECT_EQ(thunders(), 1);
    sky.engine.RunSeconds(2);
    EXPECT_EQ(strikes(), 1);
}

TEST(WeatherTrigger, AsksChanceOnceInItsTime) {
    struct Case {
        const char* name;
        const char* tag;
        float drawn;
        float daysLater;
        const char* first;
        const char* second; // after a second visit, when chance favours it
    };
    // The chance is 0.5, so a draw of 0.4 brings the rain and 0.6 doesn't. A second visit would
    // win with 0.1, but half a day later the cooldown of one day still holds and nothing is drawn;
    // after 1.1 days it is. Even a draw of 0 does nothing for a body without the player's tag.
    for (const auto& [name, tag, drawn, daysLater, first, second] :
         {Case{"lucky", "Player", 0.4f, 0.5f, "Rain", "Rain"},
          {"unlucky, and too early", "Player", 0.6f, 0.5f, "Fine", "Fine"},
          {"unlucky, and a day later", "Player", 0.6f, 1.1f, "Fine", "Rain"},
          {"a whale", "Monster", 0, 2, "Fine", "Fine"}}) {
        Sky sky;
        // Long enough that neither weather runs out when the clock jumps by up to two days.
        sky.fine->parameters.durationHours = sky.rain->parameters.durationHours = 999;
        sky.SetTime(1);
        sky.Boat().object->tag = tag;
        const auto gate = SceneObject::Make("Gate");
        gate->transform->SetPosition({200, 0, 0});
        gate->Add<SphereCollider>()->isTrigger = true;
        gate->Get<SphereCollider>()->radius = 20;
        const auto trigger = gate->Add<WeatherTrigger>();
        trigger->weather = sky.rain;
        trigger->cooldownDays = 1;
        trigger->chance = 0.5f;
        // Puts the boat inside the gate and out again, with frames between for the physics to
        // notice each. The scripted draw is cleared afterwards, so it doesn't reach random choices
        // made later.
        const auto visit = [&](float chance) {
            Random::Script({chance});
            sky.Body().SetPosition({200, 0, 0});
            sky.engine.RunFrames(5);
            sky.Body().SetPosition({0, 0, 0});
            sky.engine.RunFrames(5);
            Random::Script({});
        };
        visit(drawn);
        EXPECT_EQ(sky.Name(), first) << name;
        sky.SetTime(1 + daysLater);
        visit(0.1f);
        EXPECT_EQ(sky.Name(), second) << name;
    }
}

TEST(LighthouseBeam, ShowsTheWayWhenATalkSaysSo) {
    Sailing sailing;
    const auto object = SceneObject::Make("Beam");
    object->SetActive(false);
    const auto beam = object->Add<LighthouseBeam>();
    beam->frontFacingBeam = SceneObject::Make("Front", object)->transform;
    beam->finalePOI = SceneObject::Make("Door")->transform;
    beam->finalePOI->SetPosition({-50, 0, 0});
    beam->constantlyRotateOnY = object->Add<ConstantlyRotateOnY>();
    beam->lookAtTarget = object->Add<LookAtTarget>();
    // The beam begins by turning round and round. The component that aims it stays off until a
    // talk asks for it.
    beam->lookAtTarget->SetEnabled(false);
    beam->pointingScale = {1, 1, 3};
    object->SetActive(true);
    sailing.engine.RunFrames(2);
    const auto point = [&](bool isPointing) {
        const DialogueValue argument(isPointing);
        Runner().Find("TogglePointToFinalePOI", false)->Run({&argument, 1});
    };
    point(true);
    sailing.engine.RunSeconds(1);
    // Asking again halfway must not begin the movement anew: the length along z is already past
    // 1.5 on its way from 1 to 3.
    point(true);
    EXPECT_GT(object->transform->LocalScale().z, 1.5f) << "it goes on from where it is";
    sailing.engine.RunSeconds(2.6);
    EXPECT_FLOAT_EQ(object->transform->LocalScale().z, 3);
    // The door lies at x = -50, so a beam aimed at it looks along negative x.
    EXPECT_NEAR(object->transform->Forward().x, -1, 0.01f);
    point(false);
    sailing.engine.RunSeconds(2.6);
    // Back at its first length, and turned away from the door again.
    EXPECT_FLOAT_EQ(object->transform->LocalScale().z, 1);
    EXPECT_GT(object->transform->Forward().z, 0.1f);
}
