/*
 * Sails the boat through the running game and looks at the state it ends in. Two tests let Voyage
 * steer from dock to dock; the last drives the boat by hand through a storm. Between them they
 * check the time a round takes, what a saved game brings back, and how closely the boat follows
 * the waves.
 */
#include "game/voyage.h"

#include <algorithm>
#include <set>

#include "engine/audio/audio_source.h"
#include "engine/render/environment.h"
#include "monsters/gc_monster.h"
#include "saves/save_manager.h"
#include "sea/time_controller.h"
#include "sea/wave_controller.h"
#include "sea/weather_controller.h"

using namespace murkwell;

namespace {

std::string DockOf() {
    // At sea there is no dock, and the empty id makes a comparison fail with a readable message.
    const auto& dock = Game().Player->CurrentDock;
    return dock ? dock->dockData->id : "";
}

// Creatures come and go.
std::set<std::string> LastingSounds() {
    std::set<std::string> names;
    for (const auto& source : Scenes::FindAll<AudioSource>()) {
        if (source->object->GetInParents<GCMonster>()) continue;
        // A set of names, so two sources with the same clip count once, and loops at 0.3 or
        // quieter are left out.
        if (source->isLooping && source->IsPlaying() && source->volume > 0.3f) names.insert(source->clip->name);
    }
    return names;
}

} // namespace

TEST(Voyage, LeadsToAllRegionsInADayAndANight) {
    Captain captain;
    captain.BeginOrGoOn();
    const float start = Clock().TimeAndDay();
    // At 20 frames a second Voyage corrects the helm after every second frame.
    Voyage voyage(captain, 20);
    for (const char* dock : Voyage::docks) {
        SCOPED_TRACE(dock);
        voyage.SailTo(dock);
        // Stops the round here, because the next leg starts by casting off from this dock.
        ASSERT_EQ(DockOf(), dock);
    }
    EXPECT_LT(Clock().TimeAndDay(), start + 1);
}

TEST(Voyage, GoesOnInTheSameDockAndWeather) {
    Captain captain;
    captain.BeginOrGoOn();
    captain("console time.set 0.85");
    Voyage(captain, 20).SailTo("dock.cliffs");
    captain("console weather.set Storm");
    captain("frames 600");
    // Sounds and fog are noted after 600 frames of storm, before the restart, as the measure for
    // the loaded game.
    const auto sounds = LastingSounds();
    const Colour fog = Environment::fogColour;
    Game().SaveManager->Save();
    captain.game.Restart();
    captain.game.BeginGame();
    captain("frames 900");
    EXPECT_EQ(DockOf(), "dock.cliffs");
    EXPECT_EQ(Game().WeatherController->CurrentWeatherData->name, "Storm");
    EXPECT_EQ(LastingSounds(), sounds);
    // Two equal sets without any storm in them would pass the line above.
    EXPECT_THAT(sounds, testing::Contains("storm"));
    EXPECT_NEAR(Environment::fogColour.r, fog.r, 0.02f);
}

TEST(Voyage, StaysOnTheWavesOfAStorm) {
    Captain captain;
    captain.BeginOrGoOn();
    captain("console item.remove engine1");
    captain("console item.add engine2");
    captain.CastOff();
    captain("put -40 -120 200");
    captain("console weather.set Storm");
    captain("frames 600");
    // Without a duration the key stays down for all 900 frames of the loop.
    captain("press W");
    float highest = 0;
    for (int look = 0; look < 90; ++look) {
        captain("frames 10");
        const Vector3 boat = Game().Player->transform->Position();
        // Starts from 0, so only a boat above the surface counts, not one that dips below it.
        highest = std::max(highest, boat.y - Game().WaveController->HeightAt(boat));
    }
    EXPECT_LT(highest, 1) << "metres above the water";
}
