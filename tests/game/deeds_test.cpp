/*
 * Earns the achievements for catching fish and for using abilities at sea. Achiever moves the
 * boat, the clock and the stock by console commands, but catches fish and uses abilities through
 * the steps a player would take. The first test catches regular kinds, then changes the shared
 * configuration and goes after the strange ones, an order that must stay. The second plays one
 * deed for each achievement, beginning with the stones. Loops that depend on chance have a limit
 * and are followed by a check, so bad luck ends in a failure instead of a hang.
 */
#include "game/deeds.h"
#include "fishing/harvest_poi.h"
#include "game/traveller.h"
#include "sea/time_controller.h"

using namespace murkwell;
using enum MurkwellAchievementId;

namespace {

// Earns achievements at sea as players do, but for the waiting.
class Achiever : public Traveller {
public:
    // The order of the fields is the order of the tables below: rod, fish, spot.
    struct Haul {
        const char *rod, *fish, *spot;
    };

    void Run(const std::vector<std::string>& commands) {
        for (const auto& command : commands) game("console " + command);
        game("frames 10");
    }
    void FitOut(const std::string& gear) {
        // Consecutive rows with the same rod cost no exchange. Otherwise the old rod is removed
        // first, so that only one of them takes up room at a time.
        if (isFitted == gear) return;
        game("console item.remove " + isFitted);
        isFitted = gear;
        Run({"item.add " + gear});
        // Reports gear that did not get aboard here, before the catches that need it fail for a
        // less obvious reason.
        EXPECT_EQ(Owned(gear), 1) << gear;
    }
    void CatchEach(const std::vector<Haul>& hauls) {
        for (const auto& [rod, fish, spot] : hauls) {
            FitOut(rod);
            // Makes no try at all if the kind was already caught along the way, and otherwise at
            // most three. The count is read after the fish is thrown back, so it has to be a
            // record of catches and not of what lies in the hold.
            for (int tries = 0; tries < 3 && Record().GetCaughtCountById(fish) == 0; ++tries) {
                CatchKind(fish, spot);
                ThrowBackFish();
            }
            EXPECT_GT(Record().GetCaughtCountById(fish), 0) << fish;
        }
    }
    void UseAbility(const std::string& ability, const std::string& seconds = "0.1") {
        // The bar must be on screen before an ability can be chosen from it.
        game("until 9 /Screen/Ability Bar/Shown.active");
        ChooseAbility(ability);
        // The length is pasted into the command as text. A tap of 0.1 is the default; callers pass
        // more for abilities that are held, such as 3 for Atrophy.
        game("press Mouse.Right " + seconds);
        game("frames 20");
    }
    // Lured by bait.
    void Lure(const std::string& bait, const std::string& fish, const std::string& spot) {
        game("console tp " + spot);
        for (int tries = 0; tries < 9 && Record().GetCaughtCountById(fish) == 0; ++tries) {
            // Each try gets bait of its own, so nine tries at most use nine.
            Run({"item.add " + bait});
            UseAbility("Bait");
            game("frames 60");
            HaulIn(1);
            ThrowBackFish();
        }
        EXPECT_GT(Record().GetCaughtCountById(fish), 0) << fish;
    }
    void EmptyPotOf(const std::string& crab, const std::string& spot) {
        // Can be called from a dock or from open water.
        if (Game().Player->IsDocked) CastOff();
        game("console tp " + spot);
        game("press S 2");
        game("frames 300");
        Run({"item.add pot1"});
        UseAbility("Pot");
        for (int tries = 0; tries < 9 && Record().GetCaughtCountById(crab) == 0; ++tries) {
            // The pot is set once and only the clock moves on between tries. Adding a whole 2
            // keeps the hour: from 2.9 it goes to 4.9.
            Run({"time.set " + std::to_string(Clock().TimeAndDay() + 2)});
            Press("F");
            game("frames 60");
            const std::string all = "/Screen/Pot Panel/Slide/Content/Take All";
            // Take All may not be clickable, and then the panel is simply closed and the next try
            // begins.
            if (game("get " + all + ".canBeClicked") == "true") Use(all);
            game("frames 30");
            Press("X");
            game("frames 90");
            ThrowBackFish();
        }
        EXPECT_GT(Record().GetCaughtCountById(crab), 0) << crab;
    }
    // Chance would take weeks.
    void MeetStrangeFish() {
        auto& config = Config();
        // With all three chances at 1, regular kinds could no longer be relied on, so this has to
        // come after they are caught. The change is made in the shared configuration and does not
        // end with this method.
        config.baseAberrationSpawnChance = config.nightAberrationSpawnChance = config.maxAberrationSpawnChance = 1;
        engine::Assets::Get<FishItemData>("items/bell-fish")->baitChanceOverride = 1;
        Run({"time.set 4.5", "world.phase 4", "quest.complete three_lights"});
    }
    void Trawl() {
        game("console tp spot.jetty");
        Run({"item.add net1"});
        UseAbility("Trawl");
        game("press W 9");
        game("press D 9");
        // Adds one catch per turn and stops as soon as the achievement is there, or after 60
        // turns.
        for (int catches = 0; catches < 60 && !HasEarned(CATCH_FISH_NET_1); ++catches) {
            game("console trawl.add");
            game("frames 1");
            // Empties the net after the 5th, 10th and 15th catch and so on, so that it does not
            // fill up. Clearing must not lower the number of fish caught.
            if (catches % 5 == 4) Record().TrawlNet().Clear(true);
        }
        EXPECT_TRUE(HasEarned(CATCH_FISH_NET_1));
        // Exact because the loop ends with the turn that earns the achievement: a game that gave
        // it one catch early or late would fail here.
        EXPECT_EQ(Record().NetFishCaught(), 15);
        EXPECT_GT(Record().GetCaughtCountById("sprat"), 0);
    }
    // What a singing stone wants lies in the hold.
    void Offer(float x, float z, const std::vector<std::string>& things) {
        for (const auto& thing : things) game("console item.add " + thing);
        // Stops 12 beside the stone along z: the offering at 452, 182 is made from 452, 194.
        LookAround(x, z + 12, {"Lay something on the flat stone"});
        Give(things);
    }
    void LearnFromStones() {
        Offer(452, 182, {"wrasse", "wrasse", "wrasse"});
        Offer(-190, 640, {"firefly-squid", "firefly-squid", "aurora-jellyfish"});
        Offer(-645, 130, {"mudskipper", "mudskipper", "shore-crab", "shore-crab"});
        Offer(-480, -665, {"cod-ab-1", "bream-ab-1"});
    }
    void KeepEngineHot() {
        GoTo(0, -300);
        ChooseAbility("Haste");
        // Without a length the key stays down until it is released at the end of the method.
        game("press W");
        for (int look = 0; look < 400 && !HasEarned(ABILITY_HASTE); ++look) {
            // Steers the burn around 0.93, looking every third frame: at 0.90 the button is
            // pressed, at 0.95 it is let go. After 400 looks, or 1200 frames, it gives up.
            const bool isCool = std::stof(game("get BoostAbility.CurrentBurnProp")) < 0.93f;
            game(isCool ? "press Mouse.Right" : "release Mouse.Right");
            game("frames 3");
        }
        // The loop can end with the button up or down, so it is released in either case.
        game("release Mouse.Right");
        game("release W");
    }
    void ComeHomeFromIce() {
        GoTo(484, 556);
        UseAbility("Teleport", "2.2");
        game("frames 330");
    }
    void PointBoatAt(const std::string& spot, float distance) {
        const auto place = Spot(spot).Position();
        // Places the boat at the same x but short of the spot along z, with all angles zero, so
        // that it faces the spot. A spot at z 100 and a distance of 40 put it at z 60.
        GoTo(place.x, place.z - distance);
        Game().Player->transform->SetEulerAngles({0, 0, 0});
        game("frames 60");
    }
    void WitherFromAfar() {
        Run({"node.visit Keeper_Warning"}); // else he calls
        PointBoatAt("spot.deep", 50);
        UseAbility("Atrophy", "3");
        Use("'Take all'");
        game("frames 60");
        Press("X");
        game("frames 60");
    }
    void SpyOut() {
        Run({"ability.add spyglass", "weather.set Clear"}); // storms turn the boat
        for (const char* spot : {"spot.jetty", "spot.west-bank", "spot.cliffs"}) {
            PointBoatAt(spot, 40);
            UseAbility("Spyglass");
            // Held down until the spyglass reports this very spot as its focus, then released
            // before the next one.
            game("press Pad.RightStick.Down");
            game(std::string("until 5 SpyglassUI.focusedHarvestPOIID = ") + spot);
            game("release Pad.RightStick.Down");
            Press("X");
            game("frames 60");
        }
    }
    void DrawThreeKinds() {
        Run({"item.add bait"});
        game("console tp spot.jetty");
        UseAbility("Bait");
    }
    void HearTheHornAnswer() {
        Run({"time.set 2.9"});
        GoTo(0, -300);
        UseAbility("Foghorn", "1");
        game("frames 900");
    }
    void BanishThree() {
        for (const char* threat : {"ghost-boat", "eyes", "phantom-shark"}) {
            // Goes back to the same open water for each threat, in case the last one moved the
            // boat.
            GoTo(0, -300);
            Run({std::string("world.event ") + threat});
            game("frames 60");
            UseAbility("Banish", "2");
            game("frames 120");
            // A day forward and then a long wait, since the same ability is needed for the next
            // threat.
            Run({"time.set " + std::to_string(Clock().TimeAndDay() + 1)});
            game("frames 1300"); // until it can be done again
        }
    }

private:
    // Must name the rod that the player starts with, because the first exchange removes it by this
    // name.
    std::string isFitted = "rod1";
};

} // namespace

TEST(Deeds, OfAnglersCountEveryKindOfFish) {
    Achiever player;
    const auto expectEarned = [](std::initializer_list<MurkwellAchievementId> ids) {
        for (const auto id : ids) EXPECT_TRUE(Achiever::HasEarned(id)) << NameOf(id);
    };
    // The catches are sorted by hour: this group at 2.5, the next at 2.9.
    player.Run({"time.set 2.5"});
    player.CatchEach({{"rod1", "mackerel", "spot.jetty"},
                      {"rod1", "cod", "spot.west-bank"},
                      {"rod1", "ray", "spot.channel"},
                      {"rod2", "bream", "spot.deep"},
                      {"rod2", "wrasse", "spot.cliffs"},
                      {"rod3", "glowing-octopus", "spot.sound"},
                      {"rod3", "snailfish", "spot.pit"},
                      {"rod3", "giant-amphipod", "spot.pit"},
                      {"rod3", "anglerfish", "spot.pit"},
                      {"rod4", "mudskipper", "spot.roots"},
                      {"rod4", "archerfish", "spot.roots"},
                      {"rod4", "vent-goby", "spot.vents"}});
    player.Run({"time.set 2.9"});
    player.CatchEach({{"rod4", "slag-eel", "spot.vents"},
                      {"rod1", "eel", "spot.pine-cove"},
                      {"rod2", "conger", "spot.cliffs"},
                      {"rod5", "icefish", "spot.shelf"},
                      {"rod5", "sleeper-shark", "spot.ice"},
                      {"rod5", "colossal-squid", "spot.squid"},
                      {"rod3", "firefly-squid", "spot.gleam"},
                      {"rod3", "aurora-jellyfish", "spot.rim"}});
    player.Lure("bait-exotic", "moon-opah", "spot.sound");
    player.EmptyPotOf("shore-crab", "spot.west-bank");
    player.EmptyPotOf("spider-crab", "spot.rim");
    player.Trawl();
    player.Run({"node.visit Foreman_Build_Workshop"});
    player.CatchEach({{"rod2", "osteostracan", "spot.pump"},
                      {"rod2", "sea-scorpion", "spot.scorpion"},
                      {"vex-rod1", "stoplight-loosejaw", "spot.dark-pit"}});
    // Asked only now because the kinds come from rods, bait, pots and the net together.
    expectEarned({CATCH_FISH_NET_1, CATCH_ALL_REGULAR_FISH, DLC_3_1, DLC_4_1});

    player.MeetStrangeFish();
    player.CatchEach({{"rod1", "mackerel-ab-1", "spot.jetty"},
                      {"rod1", "cod-ab-1", "spot.west-bank"},
                      {"rod1", "cod-ab-2", "spot.west-bank"},
                      {"rod2", "bream-ab-1", "spot.deep"},
                      {"rod2", "wrasse-ab-1", "spot.cliffs"},
                      {"rod2", "osteostracan-ab-1", "spot.pump"},
                      {"rod4", "mudskipper-ab-1", "spot.roots"},
                      {"rod5", "icefish-ab-1", "spot.ice"},
                      {"rod3", "glowing-octopus-ab-1", "spot.sound"},
                      {"rod3", "anglerfish-ab-1", "spot.pit"}});
    player.Lure("bait-ab", "bell-fish", "spot.sound");
    // The slag eel is caught late here too, as its regular kind was at 2.9.
    player.Run({"time.set 4.9"});
    player.CatchEach({{"rod4", "slag-eel-ab-1", "spot.vents"}});
    expectEarned({CATCH_ALL_ABERRATIONS, DLC_3_2, DLC_4_2, DLC_4_9});
}

TEST(Deeds, AtSeaAreDoneWithWhatTheStonesTeach) {
    Achiever player;
    player.CastOff();
    // The stones come first, as the abilities they teach are used by later deeds. The spyglass is
    // the exception and is added by its own deed.
    ExpectEachToEarn<Achiever>(player, {{SOLVE_ALL_SHRINES, &Achiever::LearnFromStones},
                                        {ABILITY_HASTE, &Achiever::KeepEngineHot},
                                        {ABILITY_MANIFEST, &Achiever::ComeHomeFromIce},
                                        {ABILITY_ATROPHY, &Achiever::WitherFromAfar},
                                        {ABILITY_SPYGLASS, &Achiever::SpyOut},
                                        {ABILITY_BAIT, &Achiever::DrawThreeKinds},
                                        {ABILITY_FOGHORN, &Achiever::HearTheHornAnswer},
                                        {ABILITY_BANISH, &Achiever::BanishThree}});
}
