/*
 * Plays the intro, a scene asked for by an event, and both endings, and checks what each leaves
 * behind. Audience adds the steps that these tests share to Captain: starting the story, waiting
 * for the cutscene frame, and proving that the player can act again. Each test drives the game by
 * commands and then reads the clock, the sound snapshot, the record or scene objects.
 */
#include "core/game_events.h"
#include "engine/audio/audio_source.h"
#include "game/captain.h"
#include "input/murkwell_input_manager.h"
#include "sea/time_controller.h"
#include "sound/audio_player.h"

using namespace murkwell;

namespace {

class Audience : public Captain {
public:
    void BeginWithTheStory() {
        game.ReachTitle();
        game("intro on");
        game.Click("/Menu/Buttons/Continue Or New");
        game("until 20 IntroIllustratedCutscene");
    }
    void WaitForScene() { game("until 20 /Cutscene/Frame.active"); }
    void HearTheWelcome() {
        game("until 20 GameManager.IsPlaying");
        Listen();
    }
    // The player is back in the harbour, and everything works.
    void ExpectFreedom() {
        // The harbour must be reached before the frame and the clock are read. Casting off comes
        // last because it leaves the harbour, and it shows that the controls answer again.
        WaitForHarbour();
        EXPECT_EQ(game("get /Cutscene/Frame.active"), "false");
        EXPECT_FALSE(Clock().IsTimeFrozen());
        CastOff();
    }
    void SailToTheDoor(const std::string& choice) {
        game("console node.visit LastNight_Door"); // or Ebbe calls on the way
        CastOff();
        // The choice is the last part of the path, so "Dark" switches on /Finale/Door/Dark.
        engine::Scenes::FindObject("/Finale/Door/" + choice, true)->SetActive(true);
        game("console node.visit Keeper_Warning"); // else he calls on the way
        game("console player.move 60");
        SailTo(80, -380, 16);
        Listen();
    }
};

} // namespace

TEST(Cutscenes, TellANewGameItsStoryOnce) {
    Audience player;
    player.BeginWithTheStory();
    // Together with the press of 2.2 below, this brackets how long Escape must be held: 1.9 is not
    // enough, 2.2 is.
    player("press Escape 1.9"); // too early
    player("frames 240");
    EXPECT_FALSE(Record().HasViewedIntroCutscene());
    player.game.Restart(); // in the middle of it, the window is closed
    player.BeginWithTheStory();
    player("frames 150");
    player("press Escape 2.2");
    player.WaitForScene();
    // After this restart the story must not come back: ExpectFreedom fails if the frame is still
    // open or the clock frozen.
    player.game.Restart();
    player.game.BeginGame();
    player.ExpectFreedom();
}

TEST(Cutscenes, PlayToTheirEndByThemselves) {
    Audience player;
    player.BeginWithTheStory();
    player("until 60 /Cutscene/Frame");
    player.WaitForScene();
    player.HearTheWelcome();
    player.ExpectFreedom();
}

TEST(Cutscenes, LetGoOfTheGame) {
    Audience player;
    player.BeginOrGoOn();
    // Compared for exact equality at the end, so the slightest passing of time during the scene
    // would fail the test.
    const float hour = Clock().Time();
    Events().TriggerAnimationStartRequested("glass-fitted");
    player("frames 5");
    EXPECT_TRUE(Clock().IsTimeFrozen());
    EXPECT_FALSE(Clock().IsDaytime);
    EXPECT_EQ(Game().AudioPlayer->CurrentSnapshotType, SnapshotType::CUTSCENE);
    player("press Escape 1.2");
    EXPECT_EQ(player("get /Cutscene/Frame.active"), "true") << "only the ends can be skipped";
    player("until 12 /Cutscene/Frame.active = false");
    player("frames 1");
    EXPECT_EQ(Clock().Time(), hour) << "it was dusk only in the scene";
    EXPECT_EQ(Game().AudioPlayer->CurrentSnapshotType, SnapshotType::DOCKED_OUTDOORS);
    Input().SetActiveActionLayer(ActionLayer::DOCKED); // as the talk does that had asked for it
    player.ExpectFreedom();
}

TEST(Cutscenes, EndTheStoryAndRollTheCredits) {
    using enum MurkwellAchievementId;
    // Only the first entry names its type; the second is converted to the same tuple. Each pass
    // has a fresh player.
    for (const auto& [choice, answer, achievement] :
         {std::tuple{"Dark", "'Knock.'", ENDING}, {"Lights", "'Put out the lantern.'", ENDING_ALT}}) {
        SCOPED_TRACE(choice);
        Audience player;
        player.BeginOrGoOn();
        player.SailToTheDoor(choice);
        player.Use(answer);
        player.WaitForScene();
        EXPECT_TRUE(player.HasEarned(achievement));
        // One ending is skipped and the other plays out, which sets the numbers below: "Dark"
        // waits up to 3 for the credits and wants more than 1 of the song, "Lights" waits up to 60
        // and wants more than 40.
        const bool isSkipped = achievement == ENDING;
        if (isSkipped) player("press Escape 1.2");
        player(std::string("until ") + (isSkipped ? "3" : "60") + " CreditsController");
        player("frames 200");
        // The island is expected to be switched off after "Dark", so the search has to find
        // inactive objects too.
        const auto town = engine::Scenes::FindObject("/Harbour/Town/Harbour Island", true);
        EXPECT_EQ(town->IsActive(), achievement == ENDING_ALT) << "the other end leaves ruins";
        const auto song = engine::Scenes::FindFirst<AudioPlayer>()->object->FindChild("Stinger");
        const float played = song->Get<engine::AudioSource>()->PlaybackPosition();
        EXPECT_GT(played, isSkipped ? 1 : 40) << "the song of the good end goes on";
        player("press X 1.2");
        player.game.ReachTitle();
    }
}
