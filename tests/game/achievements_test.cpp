/*
 * Earns achievements through console commands and game events, and asks the manager whether they
 * are set, in many places both before and after the decisive step. Run sends the commands and then
 * lets 3 frames pass. Within a test the game goes on from step to step, so what one step puts into
 * the record or the hold is still there for the next. Analytics notes and the file of a fake
 * service show what is told to the outside.
 */
#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/managers.h"
#include "engine/localisation/localisation.h"
#include "engine/services/analytics.h"
#include "engine/services/application.h"
#include "items/item_data.h"
#include "items/item_manager.h"
#include "platform/achievement_data.h"
#include "platform/achievement_manager.h"
#include "platform/sign_in_manager.h"
#include "saves/save_data.h"
#include "start/scene_loader.h"
#include "support/drive.h"

using namespace murkwell;
using testing::HasSubstr;
using enum MurkwellAchievementId;

namespace {

class Achievements : public testing::Test {
protected:
    Achievements() { game.BeginGame(); }

    AchievementManager& Manager() { return *Game().AchievementManager; }
    void Run(const std::vector<std::string>& commands) {
        for (const auto& command : commands) game("console " + command);
        game("frames 3");
    }
    std::ptrdiff_t TakeNotesOf(const std::string& event) {
        const auto events = Analytics::Take();
        return std::ranges::count(events, event, &AnalyticsEvent::name);
    }
    // A missing file reads as empty text, so a report that was never made can be compared like any
    // other.
    std::string Reported() {
        return ReadFile(Application::DataFolder() + "/fake-services/achievements.json").value_or("");
    }

    Drive game;
};

} // namespace

TEST_F(Achievements, AreEarnedByWhatHappensInTheGame) {
    struct Way {
        MurkwellAchievementId id;
        std::vector<std::string> almost, done;
    };
    // The commands in almost must leave the achievement unset and those in done must earn it. The
    // cases share one game, so their order matters. In DLC_3_8 the icefish leaves the hold before
    // the squid is caught, so the achievement goes by what was caught and not by what is aboard.
    // The last case shows that ach.set wants the name in capitals.
    const Way ways[] = {
        {INTRODUCTIONS, {"quest.complete full_nets"}, {"quest.complete smokehouse_supper"}},
        {DLC_4_3, {"quest.start pump_nine"}, {"quest.step pump_nine_base"}},
        {HULL_2, {"upgrade.add tier-2-engines-1"}, {"upgrade.add tier-2-hull"}},
        {SOLVE_ALL_SHRINES,
         {"node.visit Stones_Haste_Taught", "node.visit Stones_Banish_Taught", "node.visit Stones_Teleport_Taught"},
         {"node.visit Stones_Atrophy_Taught"}},
        {DLC_4_10, {"ability.add lights-advanced"}, {"ability.add foghorn-advanced"}},
        {DLC_3_8, {"catch icefish"}, {"item.remove icefish -1", "catch colossal-squid"}},
        {DLC_4_9, {"item.remove colossal-squid -1", "catch snailfish"}, {"catch bell-fish"}},
        {DLC_3_1, {"item.remove bell-fish -1"}, {"catch sleeper-shark"}},
        {ABILITY_BAIT, {"ach.set ability_bait 1"}, {"ach.set ABILITY_BAIT 1"}},
    };
    for (const auto& [id, almost, done] : ways) {
        Run(almost);
        EXPECT_FALSE(Manager().GetAchievementState(id)) << NameOf(id);
        Run(done);
        EXPECT_TRUE(Manager().GetAchievementState(id)) << NameOf(id);
    }
    EXPECT_FALSE(Manager().GetAchievementState(CATCH_ALL_REGULAR_FISH));
    EXPECT_FALSE(Manager().GetAchievementState(ENDING));
}

TEST_F(Achievements, AreEarnedByWhatLiesInTheHold) {
    SaveData& save = Record();
    // Four blocks of the first kind are not enough; one of the second completes the set.
    Run({"item.add ice-block-1 4"});
    EXPECT_FALSE(Manager().GetAchievementState(DLC_3_7));
    Run({"item.add ice-block-2"});
    EXPECT_TRUE(Manager().GetAchievementState(DLC_3_7));

    EXPECT_FALSE(Manager().GetAchievementState(FULL_CARGO));
    Run({"item.remove ice-block-1 -1", "item.remove ice-block-2 -1", "item.remove repair-boat -1", "item.add murkwell1",
         "item.add engine1", "item.add light1"});
    // The call both looks for room and puts the fish there, so the empty loop fills the hold until
    // no sprat fits any more.
    while (save.Inventory().FindSpaceAndAddObjectToGridData(Items().GetItemDataById<SpatialItemData>("sprat").Get(),
                                                            true)) {
    }
    // Sending the crane to the storage must leave nothing there. The call also lets 3 frames pass
    // after the hold was filled directly.
    Run({"item.addstore murkwell1"});
    EXPECT_EQ(save.GetNumItemInGridById("murkwell1", &save.Storage()), 0);
    EXPECT_TRUE(Manager().GetAchievementState(FULL_CARGO)) << "nobody can put the crane ashore";
    EXPECT_TRUE(Manager().GetAchievementState(FULL_EQUIPMENT));

    EXPECT_FALSE(Manager().GetAchievementState(SELL_FISH_VALUE_1));
    // The total is set first, because the sale event that follows is what makes the achievement
    // count.
    save.SetFishSaleTotal(1000);
    Events().TriggerItemSold(Items().GetItemDataById<SpatialItemData>("cod"));
    EXPECT_TRUE(Manager().GetAchievementState(SELL_FISH_VALUE_1));

    // With false the banishing does not count, so the number stays 0. Three events with true then
    // earn the achievement.
    Events().TriggerThreatBanished(false);
    EXPECT_EQ(save.ThreatsBanishedCount(), 0);
    for (int threat = 0; threat < 3; ++threat) Events().TriggerThreatBanished(true);
    EXPECT_TRUE(Manager().GetAchievementState(ABILITY_BANISH));
}

TEST_F(Achievements, AreKeptAndReportedOnce) {
    // Completing the quest twice must leave one note, since the achievement is already set the
    // second time.
    Run({"quest.complete smokehouse_supper", "quest.complete smokehouse_supper"});
    EXPECT_EQ(TakeNotesOf("achievement_unlocked"), 1);
    EXPECT_EQ(Reported(), "") << "nobody has signed in";

    game.Restart();
    game.BeginGame();
    EXPECT_TRUE(Manager().GetAchievementState(INTRODUCTIONS));
    // Progress after the restart must not announce the kept achievement again.
    Run({"quest.complete full_nets"});
    EXPECT_EQ(TakeNotesOf("achievement_unlocked"), 0);
    // Signing in late must still report what was earned before, even in an earlier run of the
    // game.
    Game().SignInManager->SignInAsync();
    game("frames 10");
    EXPECT_THAT(Reported(), HasSubstr("introductions"));

    Game().Loader->LoadTitleFromGame();
    game.ReachTitle();
    game("console ach.test");
}

TEST_F(Achievements, AllHaveTextsAndTheLastOneNeedsTheOthers) {
    const auto& all = Manager().AllAchievements();
    // COUNT closes the enum, so its value is the number of achievements, and one without data
    // would show here.
    ASSERT_EQ(all.size(), static_cast<std::size_t>(COUNT));
    for (const auto& locale : Localisation::Locales()) {
        Localisation::Select(locale);
        for (const auto& achievement : all) {
            EXPECT_TRUE(Localisation::Find(achievement->Title()).isFound) << achievement->name;
            EXPECT_TRUE(Localisation::Find(achievement->Text()).isFound) << achievement->name;
        }
    }
    // Before each step the last achievement must still be missing. Those with an id above
    // ALL_ACHIEVEMENTS are skipped, as they are not needed for it. The loop relies on
    // INTRODUCTIONS being the last needed one in the list: setting it completes the rest, and
    // another round would fail the check at the top.
    for (const auto& achievement : all) {
        EXPECT_FALSE(Manager().GetAchievementState(ALL_ACHIEVEMENTS)) << achievement->name;
        if (achievement->id < ALL_ACHIEVEMENTS) Manager().SetAchievementState(achievement->id, true);
        if (achievement->id == INTRODUCTIONS) break;
    }
    EXPECT_TRUE(Manager().GetAchievementState(ALL_ACHIEVEMENTS));
}

TEST_F(Achievements, LeaveNotesThatBeginWithTheStateOfTheGame) {
    Run({"quest.complete full_nets"});
    const auto events = Analytics::Take();
    const auto note = std::ranges::find(events, "quest_complete", &AnalyticsEvent::name);
    // Stops the test here if there is no note, as the lines below would read past the end.
    ASSERT_NE(note, events.end());
    // The day comes first in the list and is held as a 64-bit number, so the type is spelled out.
    // The quest's own name may stand at any place.
    EXPECT_EQ(note->parameters.front(), (AnalyticsParameter{"day", std::int64_t{0}}));
    EXPECT_THAT(note->parameters, testing::Contains(AnalyticsParameter{"quest_name", "full_nets"}));
}
