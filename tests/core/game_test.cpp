/*
 * Checks funds, pausing and feature switches of the running game, and the version texts of a
 * build. Harbour provides the game. EndGame changes what is allowed: pausing has no effect
 * afterwards, while features can be switched only then.
 */
#include "core/build_info.h"
#include "engine/audio/audio.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;

TEST(Game, RoundsFundsAndTellsOfChanges) {
    Harbour harbour;
    int changes = 0;
    Events().OnPlayerFundsChanged.Add(&harbour, [&](Decimal, Decimal) { ++changes; });
    // The changes add up from 100. Halves go to the even cent, so 0.005 adds nothing and 0.015
    // adds 0.02. Funds may fall below zero: 100 - 130 = -30.
    const std::pair<const char*, const char*> cases[] = {
        {"0", "100"}, {"0.005", "100"}, {"0.015", "100.02"}, {"-0.02", "100"}, {"-130", "-30"}};
    for (const auto& [change, total] : cases) {
        Game().AddFunds(*Decimal::Parse(change));
        EXPECT_EQ(Record().Funds(), *Decimal::Parse(total)) << change;
    }
    // Four events for five calls, although just three of them move the total.
    EXPECT_EQ(changes, 4);
}

TEST(Game, PausesFullyOrForPopups) {
    Harbour harbour;
    auto& game = Game();
    std::vector<bool> told;
    Events().OnPauseChange.Add(&harbour, [&](bool isPaused) { told.push_back(isPaused); });
    const auto stands = [] { return engine::Time::scale == 0 && Audio::isListenerPaused; };

    game.PauseAndShowSettings();
    game.PauseAndShowSettings();
    EXPECT_TRUE(stands());
    game.UnpauseAndDismissSettings();
    game.UnpauseAndDismissSettings();
    EXPECT_FALSE(stands());
    // Every call was made twice, but listeners hear of one pause and one return.
    EXPECT_THAT(told, ElementsAre(true, false));

    game.PauseLite();
    EXPECT_TRUE(stands() && game.IsPaused && game.CanPause);
    game.UnpauseLite();
    EXPECT_FALSE(stands() || game.IsPaused);
    // The lite pause stops clock and sound as well, but listeners are not told, so the count stays
    // at two.
    EXPECT_EQ(told.size(), 2u);

    game.EndGame();
    game.PauseAndShowSettings();
    EXPECT_FALSE(stands()) << "nothing to pause after the end";
}

TEST(Game, FeaturesAreSwitchedOnlyBetweenGames) {
    Harbour harbour;
    const auto hasPhotos = [&](const char* line) {
        Console::Run(line);
        return Game().BuildInfo->photoMode;
    };
    EXPECT_FALSE(hasPhotos("func.photo 1"));
    EXPECT_EQ(harbour.engine.TakeErrors().size(), 1u);
    Game().EndGame();
    EXPECT_TRUE(hasPhotos("func.photo 1"));
    EXPECT_FALSE(hasPhotos("func.photo 2"));
}

TEST(Build, TellsItsVersion) {
    const auto build = std::make_unique<quillmoor::BuildInfo>();
    build->Major = 25;
    build->Minor = 1234;
    build->Patch = 567;
    build->Build = 8910;
    build->Hash = "  ";
    // The parts stand side by side, cut to their last digits: 1234 gives 234, 567 gives 67 and
    // 8910 gives 910. With 25 coming out as 20 this reads 20 234 67 910, which fits a signed
    // 32-bit integer.
    EXPECT_EQ(build->ToSemVer(), 2'023'467'910);
    EXPECT_EQ(build->ToString(), "25.1234.567.8910");
    build->Hash = "abc";
    EXPECT_EQ(build->ToString(), "25.1234.567.8910 $abc");
}
