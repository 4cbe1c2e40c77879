/*
 * Raises game events and checks what becomes audible: clips on the interface source, volumes of
 * loops, the mixer's snapshot and parameters. The fixture puts an audio player, a player with
 * sanity and the sounds of the sea into a test game, and each test builds a new one. Most results
 * are read after the engine has run for a while, since loading, fades and timers need frames; the
 * indoor loop's start and the snapshots are read at once.
 */
#include "boat/player.h"
#include "boat/player_zone_detector.h"
#include "dangers/player_sanity.h"
#include "docks/destination.h"
#include "docks/dock.h"
#include "hold/grid_object.h"
#include "sea/weather_controller.h"
#include "sound/audio_player.h"
#include "sound/fade_audio.h"
#include "support/saloon.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The sounds of the game as players get them, and a boat that does nothing.
class Ears : public Saloon {
public:
    Ref<murkwell::AudioPlayer> player = Instantiate<AudioPlayer>(Assets::Get<ObjectTemplate>("sounds/audio_player"));
    Ref<SceneObject> sounds;

    Ears() {
        const auto boat = SceneObject::Make("Boat");
        // Inactive before the components are added and left so: they are there for the game to
        // refer to, not to run.
        boat->SetActive(false);
        Game().Player = boat->Add<Player>();
        Game().Player->Sanity = boat->Add<PlayerSanity>();
        Game().Player->PlayerZoneDetector = boat->Add<PlayerZoneDetector>();
        engine.RunFrames(2);
        // Comes after the game has its player and the audio player has had two frames; two more
        // pass before a test may act.
        sounds = Instantiate(Assets::Get<ObjectTemplate>("sounds/at_sea"));
        engine.RunFrames(2);
    }
    AudioSource& Source(const std::string& name) { return *sounds->FindChild(name)->Get<AudioSource>(); }
    // What the interface has begun to play since the last call; it takes a frame to load.
    std::vector<std::string> Interface() {
        engine.RunFrames(2);
        const auto source = player->object->FindChild("Interface")->Get<AudioSource>();
        const auto heard = source->Playing();
        // Switching the source off and on empties what it is playing, so that the next call
        // reports newer sounds only.
        source->SetEnabled(false);
        source->SetEnabled(true);
        return heard;
    }
};

} // namespace

TEST(ItemSounds, TellWhatAnItemIsMadeOf) {
    Ears ears;
    GameEvents& events = Events();
    using enum GridObjectState;
    struct Case {
        const char* item;
        GridObjectState state;
        const char *pickedUp, *placed, *discarded;
    };
    // Kind and place both count: rod1 sounds like equipment in the inventory and like any other
    // thing in storage, but its discarding sounds the same in both. The strange cod differs from
    // the plain one in the first sound alone, and lumber falls back to the common ones.
    for (const auto& [id, state, pickedUp, placed, discarded] :
         {Case{"cod", IN_INVENTORY, "items/fish_up", "items/fish_down", "items/fish_away"},
          {"cod-ab-1", IN_INVENTORY, "items/strange_up", "items/fish_down", "items/fish_away"},
          {"rod1", IN_INVENTORY, "items/uninstall", "items/install", "items/uninstall"},
          {"rod1", IN_STORAGE, "ui/pick_up", "ui/place", "items/uninstall"},
          {"brass-compass", IN_INVENTORY, "items/trinket_up", "items/trinket_down", "items/trinket_away"},
          {"lumber", IN_INVENTORY, "ui/pick_up", "ui/place", "ui/discard"}}) {
        const auto holder = SceneObject::Make("Item");
        holder->SetActive(false);
        const auto item = holder->Add<GridObject>();
        item->spatialItemInstance = Items().CreateItem<SpatialItemInstance>(id);
        item->state = state;
        const auto sound = [](const char* name) { return ElementsAre(std::string("sounds/") + name); };

        events.TriggerItemPickupEvent(item);
        EXPECT_THAT(ears.Interface(), sound(pickedUp)) << id;
        events.TriggerItemPlaceCompleteEvent(item, true);
        EXPECT_THAT(ears.Interface(), sound(placed)) << id;
        events.TriggerItemPlaceCompleteEvent(item, false);
        EXPECT_THAT(ears.Interface(), sound("ui/refuse")) << id;
        events.TriggerItemDestroyed(item->ItemData(), true);
        EXPECT_THAT(ears.Interface(), sound(discarded)) << id;
        events.TriggerItemDestroyed(item->ItemData(), false);
        EXPECT_THAT(ears.Interface(), IsEmpty()) << id;
    }
}

TEST(DestinationSounds, MuffleTheWorldIndoorsAndLoopUntilThePlayerHasLeft) {
    Ears ears;
    const auto shop = SceneObject::Make("Shop")->Add<CharacterDestination>();
    shop->isIndoors = true;
    shop->loopSFX = Assets::Get<AudioClip>("sounds/sea/waves");
    AudioSource& loop = ears.Source("Indoors");

    Events().TriggerDestinationVisited(shop, true);
    EXPECT_TRUE(loop.IsPlaying());
    EXPECT_EQ(ears.player->CurrentSnapshotType, SnapshotType::DOCKED_INDOORS);
    // No destination and false stand for leaving. The snapshot changes at once, but the loop goes
    // on for a moment, so a visit 0.5 s later must also call off the stop that was due.
    Events().TriggerDestinationVisited({}, false);
    EXPECT_EQ(ears.player->CurrentSnapshotType, SnapshotType::DOCKED_OUTDOORS);
    ears.engine.RunSeconds(0.5);
    Events().TriggerDestinationVisited(shop, true); // before the loop has stopped
    ears.engine.RunSeconds(1);
    EXPECT_TRUE(loop.IsPlaying());
    Events().TriggerDestinationVisited({}, false);
    // The stall is given no loop of its own, and still the shop's goes on until the player leaves
    // without a next destination.
    const auto stall = SceneObject::Make("Stall")->Add<CharacterDestination>();
    Events().TriggerDestinationVisited(stall, true);
    ears.engine.RunSeconds(1);
    EXPECT_TRUE(loop.IsPlaying()) << "whoever goes straight on has not left";
    Events().TriggerDestinationVisited({}, false);
    ears.engine.RunSeconds(1);
    EXPECT_FALSE(loop.IsPlaying());
}

TEST(Stingers, WaitForTheirTimeAndForWeatherThatAllowsThem) {
    Ears ears;
    const auto sky = SceneObject::Make("Weather");
    sky->SetActive(false);
    const Ref<WeatherController> weather = sky->Add<WeatherController>();
    Game().WeatherController = weather;
    Assets::Add("storm", std::make_unique<WeatherData>());
    weather->CurrentWeatherData = Assets::Get<WeatherData>("storm");
    weather->CurrentWeatherData->parameters.forbidStingers = true;
    // Noon, as time is counted in days. The division has to be one of decimals, since 1 / 2 in
    // integers would give midnight.
    Record().SetTime(Decimal(1) / 2);

    Events().TogglePlayerDocked({}); // 12 s until the first look, then one each 20 s
    ears.engine.RunSeconds(13);
    EXPECT_FALSE(ears.player->IsPlayingStinger());
    weather->CurrentWeatherData->parameters.forbidStingers = false;
    // Now 13 + 20 = 33 s have passed, just beyond the second look at 12 + 20 = 32 s; the first one
    // found stingers forbidden.
    ears.engine.RunSeconds(20);
    EXPECT_TRUE(ears.player->IsPlayingStinger());
}

TEST(InsanitySounds, JoinInOneAfterTheOther) {
    Ears ears;
    PlayerSanity& sanity = *Game().Player->Sanity;
    ApplicationEvents::Instance->TriggerGameStartable();
    sanity.RateOfChange = -0.01f; // faster than what is heard in full
    // Takes a difference, not a target, so the current value is subtracted to land on 0.6, for
    // which the volumes below hold.
    sanity.ChangeSanity(0.6f - sanity.CurrentSanity());
    ears.engine.RunSeconds(30);
    const std::pair<const char*, float> layers[] = {
        {"Unease", 1}, {"Whispers", 0.8f}, {"Heartbeat", 0.3f}, {"Voices", 0}};
    for (const auto& [layer, volume] : layers) EXPECT_NEAR(ears.Source(layer).volume, volume, 1e-3f) << layer;
    EXPECT_NEAR(*ears.player->AudioMixer->GetParameter("insanitySfxVolume"), 0, 0.1f);
    // The level decides the volume of the layers, the rate that of the mixer: once sanity rises,
    // the parameter drops from about 0 to below -30.
    sanity.RateOfChange = 0.01f;
    ears.engine.RunSeconds(30);
    EXPECT_LT(*ears.player->AudioMixer->GetParameter("insanitySfxVolume"), -30);
}

TEST(FadeAudio, FadesByTheTimeOfDay) {
    Ears ears;
    const auto holder = SceneObject::Make("Frogs");
    holder->SetActive(false);
    const auto fade = holder->Add<FadeAudio>();
    fade->audioSource = holder->Add<AudioSource>();
    fade->autoFadeUp = fade->autoFadeDown = true;
    fade->autoFadeUpGameTime = 0.25f, fade->autoFadeDownGameTime = 0.75f;
    holder->SetActive(true);
    // Tenths of a day, in and out of the span from 0.25 to 0.75: 5 and 4 lie within it, 8 after
    // and 2 before. 1.2 s are enough for a fade to end, so the volume can be compared exactly.
    for (const auto& [tenths, volume] : {std::pair{5, 0.5f}, {8, 0.0f}, {2, 0.0f}, {4, 0.5f}}) {
        Record().SetTime(Decimal(tenths) / 10);
        ears.engine.RunSeconds(1.2);
        EXPECT_FLOAT_EQ(fade->audioSource->volume, volume) << tenths;
    }
}
