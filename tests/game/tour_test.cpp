/*
 * Plays the later story from the cliffs to the last night with one Traveller. The chapters are
 * functions that must run in the order of the test: each starts from the quests, gear and position
 * that the one before it left. Inside a chapter he lands, talks, catches or builds what is wanted,
 * and hands it over. Steps of quests are checked on the way and the achievements at the end.
 */
#include "game/traveller.h"
#include "platform/achievement_data.h"

using namespace murkwell;

namespace {

void BlastTheCliffs(Traveller& traveller) {
    traveller.TalkTo("Ebbe, harbour keeper");
    traveller.Land("dock.cliffs");
    traveller.Ask("Hanne, smith", {"I'll let you hammer."});
    traveller("console item.add explosives");
    traveller.LookAround(403, 131, {"Set a charge"});
    traveller("until 9 MurkwellDialogueRunner.IsDialogueRunning = false");
    traveller.FitGlass("spot.glass-2", "relic2");
    EXPECT_EQ(traveller.StepOf("three_lights"), "three_lights_ask");
}

void PutTheMouthToSleep(Traveller& traveller) {
    // This rod stays aboard through the next two chapters, until OpenWhitehollow swaps it for
    // rod5.
    traveller("console item.add rod3");
    traveller.Land("dock.sound");
    traveller.Ask("Imre, doctor", {"Thank you, Doctor."});
    // The clock is set before each kind that needs its hour: 1.5 for the octopus, 1.9 for the two
    // after it.
    traveller("console time.set 1.5");
    traveller.CatchKind("glowing-octopus", "spot.sound");
    traveller("console time.set 1.9");
    traveller.CatchKind("aurora-jellyfish", "spot.rim");
    traveller.CatchKind("firefly-squid", "spot.gleam");
    traveller.Land("dock.sound");
    traveller.Use("'Imre, doctor'");
    traveller.HearOut({"I've got something that shines."});
    // The order differs from the order of the catches, which does no harm, as Give looks things up
    // by id.
    traveller.Give({"glowing-octopus", "firefly-squid", "aurora-jellyfish"});
    traveller.Use("'Start the machine.'");
    traveller.HearOut({"Thank you, Doctor."});
    traveller.FitGlass("spot.glass-3", "relic3");
}

void FireTheMortar(Traveller& traveller) {
    traveller.Land("dock.knotwood");
    traveller.Ask("Lind, private", {"Carry on, Private."});
    // The shark is added rather than caught, so the hook can be served at once.
    traveller("console item.add sleeper-shark");
    traveller.LookAround(-593, -7, {"Hang fish on the hook"});
    traveller.Give({"sleeper-shark"});
    traveller("frames 900");
    traveller.FitGlass("spot.glass-4", "relic4");
}

void StopThePump(Traveller& traveller) {
    traveller.Land("dock.pump");
    traveller.Ask("Bo, foreman", {"I'm clocking out."});
    traveller.Build(
        "Mooring Deck", GridKey::VEX_RIG_BASE,
        {"crate", "lumber", "lumber", "lumber", "lumber", "scrap", "scrap", "scrap", "scrap", "wire", "wire"});
    traveller.Build("Workshop", GridKey::VEX_FACTORY_TIER_1, {"scrap", "scrap", "scrap", "metal", "metal"});
    traveller.Build("Watchtowers", GridKey::VEX_DEFENSES_TIER_1, {"scrap", "scrap", "scrap", "metal", "metal"});
    traveller("console item.add vex-net1");
    // Raised before trawling, because the two short legs below have to bring in three canisters.
    // Give looks for them in the net, not in the hold, and fails if one is lacking.
    Config().oozeCollectionCoefficient = 2;
    traveller.GoTo(134, -500);
    traveller.ChooseAbility("Trawl");
    traveller("press Mouse.Right 0.1");
    traveller.SailTo(190, -495, 9);
    traveller.SailTo(140, -490, 9);
    traveller.Land("dock.pump");
    traveller.Use("'Bo, foreman'");
    traveller.HearOut({"About the canisters …"});
    traveller.Give({"canister", "canister", "canister"}, GridKey::VEX_NET_1);
    EXPECT_EQ(traveller.StepOf("pump_nine"), "done");
}

void OpenWhitehollow(Traveller& traveller) {
    traveller.Land("dock.harbour");
    traveller.Land("dock.cliffs");
    traveller.Ask("Hanne, smith", {"I'll let you hammer."});
    // Three places to visit between two talks with the smith. Nothing has to be answered there, so
    // a press and a wait are enough.
    for (const auto& [x, z] : {std::pair{250, 190}, {-20, 480}, {-645, -10}}) {
        traveller.GoTo(static_cast<float>(x), static_cast<float>(z));
        traveller.Press("F");
        traveller("frames 60");
    }
    traveller.Land("dock.cliffs");
    traveller.Ask("Hanne, smith", {"I'll let you hammer."});
    traveller.Land("dock.lorn-south");
    traveller.Ask("Sunniva, ice walker", {"I can't feel my feet."});
    // The rods are changed before the fishing, since the icefish are caught with what is aboard.
    traveller("console item.remove rod3");
    traveller("console item.add rod5");
    // Three are wanted because three are handed over below.
    traveller.CatchKind("icefish", "spot.shelf", 3);
    traveller.GoTo(545, 598);
    traveller.SailTo(549, 606, 6);
    traveller.Press("F");
    traveller.HearOut({"Give it fish"});
    traveller.Give({"icefish", "icefish", "icefish"});
    traveller.LookAround(480, 585);
    traveller.Listen(); // after what there is to see
    // The icefish hunt and the gift are over, so what fish are left can go before the squid needs
    // their place.
    traveller.ThrowBackFish();
    traveller.Catch("spot.squid");
    traveller.Land("dock.lorn-south");
    traveller.Ask("Sunniva, ice walker", {});
    EXPECT_EQ(traveller.StepOf("white_gate"), "done");
}

void LightTheAltars(Traveller& traveller) {
    traveller("console item.remove rod5");
    // The cloth and both pieces of lumber go to two of the altars. The third takes the goby, which
    // is caught below.
    for (const char* thing : {"rod4", "cloth", "lumber", "lumber"}) traveller("console item.add " + std::string(thing));
    traveller.Land("dock.smithies");
    traveller.Ask("Ylva, hermit", {"It's getting warm in here."});
    traveller.CatchKind("vent-goby", "spot.vents");
    traveller.LookAround(-411, -563);
    traveller.Give({"cloth"});
    traveller.LookAround(-494, -563);
    traveller.Give({"lumber", "lumber"});
    traveller.LookAround(-349, -643);
    traveller.Give({"vent-goby"});
    traveller.FitGlass("spot.glass-5", "relic5");
    EXPECT_EQ(Record().WorldPhase(), 4);
}

} // namespace

TEST(Tour, LeadsThroughAllWatersToTheLastNight) {
    Traveller traveller;
    BlastTheCliffs(traveller);
    PutTheMouthToSleep(traveller);
    FireTheMortar(traveller);
    StopThePump(traveller);
    OpenWhitehollow(traveller);
    LightTheAltars(traveller);
    traveller.Land("dock.harbour");
    traveller.Use("'Ebbe, harbour keeper'");
    traveller.HearOut({"Hang the glasses on the buoys."});
    // The talk may or may not be over by now, and Listen is for one that still runs.
    if (Game().DialogueRunner->IsDialogueRunning()) traveller.Listen(); // it is the longest talk of all
    traveller.WaitForHarbour();
    EXPECT_EQ(traveller.StepOf("last_night"), "last_night_door");
    traveller.Land("dock.smithies");
    traveller.game.Refusal("get 'Ylva, hermit'"); // she is at the harbour
    EXPECT_EQ(traveller("get /The Smithies/The Smithies/Dock/Stall/Keeper.active"), "false");
    using enum MurkwellAchievementId;
    // Some of these were earned long before this point. EXPECT goes on after a failure, so one run
    // names every achievement that is lacking.
    for (const auto id :
         {COMPLETE_CHAPTER_1, COMPLETE_CHAPTER_2, COMPLETE_CHAPTER_3, COMPLETE_CHAPTER_4, COMPLETE_CHAPTER_5,
          DISCOVER_ALL_DOCKS, DLC_3_3, DLC_3_4, DLC_3_5, DLC_3_6, DLC_3_8, DLC_4_3, DLC_4_4, DLC_4_5, DLC_4_6}) {
        EXPECT_TRUE(traveller.HasEarned(id)) << NameOf(id);
    }
}
