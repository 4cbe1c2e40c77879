/*
 * Listens to which sounds play while the game is driven along. Ear looks at the audio sources late
 * in each frame and keeps each name it finds, so a test can ask later for a short sound that has
 * already ended. Names are never taken out, so a check that something was not heard has to come
 * before the step that causes it.
 */
#include <set>

#include "engine/audio/audio_source.h"
#include "engine/reflection/type_builder.h"
#include "game/captain.h"
#include "sound/audio_player.h"

using namespace murkwell;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;
using testing::StartsWith;

namespace {

// Remembers what it has heard.
class Ear final : public Component {
public:
    std::set<std::string> heard;

    static void Describe(TypeBuilder<Ear>& type) { type.Base<Component>(); }

private:
    void OnLateFrame() override {
        for (const auto& source : Scenes::FindAll<AudioSource>()) {
            for (const auto& sound : source->Playing()) heard.insert(sound);
        }
    }
};

} // namespace

TEST(Sound, IsThereOnTheTitle) {
    Drive game;
    game.ReachTitle();
    EXPECT_EQ(game("get /Music.AudioSource.isPlaying"), "true");
}

TEST(Sound, GoesWithTheBoatToTheFishAndBack) {
    // Ear has to be a known type before it can be added to an object.
    Types::Add<Ear>();
    Captain captain;
    captain.BeginOrGoOn();
    // Added once the game has begun, so sounds of the title are not in its set.
    const auto ear = SceneObject::Make("Ear")->Add<Ear>();
    captain("frames 2");
    EXPECT_THAT(ear->heard, IsSupersetOf({"sounds/music/harbour", "sounds/regions/harbour_day", "sounds/sea/gulls"}));
    captain.AskForWork();
    EXPECT_THAT(ear->heard, Contains(StartsWith("sounds/people/keeper/")));
    EXPECT_THAT(ear->heard, Not(Contains(StartsWith("sounds/boat/moored")))); // it lay there already

    captain.CastOff();
    captain("frames 30");
    EXPECT_THAT(ear->heard, Contains("sounds/boat/cast_off"));
    captain.SailToFish();
    captain.CatchFish();
    EXPECT_THAT(ear->heard, IsSupersetOf({"sounds/fishing/reel", "sounds/fishing/hit", "sounds/fishing/caught"}));
    captain.StowCatch();
    EXPECT_THAT(ear->heard, Contains("sounds/items/fish_down"));
    // Has to stay ahead of the run against the pier below, which makes the crash sound.
    EXPECT_THAT(ear->heard, Not(Contains(StartsWith("sounds/boat/crash"))));

    captain.SailTo(11, -30, 5); // against the pier
    captain.SailHome();
    EXPECT_THAT(ear->heard, IsSupersetOf({"sounds/boat/mooring", "sounds/boat/moored"}));
    EXPECT_THAT(ear->heard, Contains(StartsWith("sounds/boat/crash")));
}

TEST(Sound, OfAHeldKeyEndsWithThePause) {
    Captain captain;
    captain.BeginOrGoOn();
    const auto hold = Game().AudioPlayer->object->FindChild("Hold")->Get<AudioSource>();
    captain("press X");
    captain("frames 8");
    EXPECT_TRUE(hold->IsPlaying());
    // X is still held down here; the pause alone must end its sound.
    captain("press Escape 0.05");
    captain("frames 30");
    EXPECT_FALSE(hold->IsPlaying());
}
