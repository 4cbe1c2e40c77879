/*
 * Plays the steps away from the harbour: at the cliffs, the sound, the wood, the altars, the pump
 * and the ice. A talk at a dock opens the errand, the helpers in story_needs.cpp get what it
 * takes, and a glass or another prize is fished up at its spot. Steps that need much fish give up
 * for the day when it is late and leave the rest to another run. Those that change worksAtNight or
 * danger set them back before they end.
 */
#include "playthrough/story.h"

using namespace murkwell;

void Story::AskSmith() {
    GoTo("dock.cliffs");
    TalkTo("Hanne, smith");
}

void Story::BlastRubble() {
    // Comes before the trip, as the rounds of fishing end at the harbour.
    Earn(40);
    GoTo("dock.cliffs");
    if (!Owned("explosives")) Buy("Explosives", "explosives");
    LookAt(403, 131, {"Set a charge"});
    RaiseSecondGlass();
}

void Story::RaiseSecondGlass() { Fish("spot.glass-2", 1); }

void Story::AskDoctor() {
    GoTo("dock.sound");
    TalkTo("Imre, doctor");
}

// Two of the three come up at night only.
void Story::BringLights() {
    GetRod("rod3");
    const auto& tank = Record().GetGridByKey(GridKey::RESEARCH_FIRST_SET);
    // The one that comes by day is caught and handed over first, unless it is in the tank already.
    if (!Record().GetNumItemInGridById("glowing-octopus", tank.Get())) {
        Fish("spot.sound", 1);
        GoTo("dock.sound");
        TalkTo("Imre, doctor", {"I've got something that shines."});
    }
    GoTo("dock.sound");
    SellFish();
    // From 19 to 5 it is dark already, and he goes straight out.
    if (Hour() > 5 && Hour() < 19) Sleep(19);
    worksAtNight = true;
    Fish("spot.rim", 2);
    Fish("spot.gleam", 1);
    GoTo("dock.sound");
    // Set back only at the dock, so that the way home still counts as work at night.
    worksAtNight = false;
    TalkTo("Imre, doctor", {"I've got something that shines."});
}

void Story::StartMachine() {
    GoTo("dock.sound");
    TalkTo("Imre, doctor", {"Start the machine."});
}

void Story::RaiseThirdGlass() {
    danger.reset(); // it sleeps
    const bool isRaised = Fish("spot.glass-3", 1) > 0;
    // Set again whether or not the glass came up, so the mouth is open for this one trip only.
    danger = mouth;
    if (!isRaised) {
        GoTo("dock.sound");
        TalkTo("Imre, doctor", {"Could you start the machine again?"});
    }
}

void Story::AskSoldier() {
    GoTo("dock.knotwood");
    TalkTo("Lind, private");
}

void Story::BaitTrap() {
    const auto cells = [] { return Hold().GetFilledCells(ItemSubtype::FISH); };
    if (cells() < 8) FillHold();
    // Counted again, as FillHold catches nothing after 17 o'clock. With fewer than 8 cells of fish
    // the hook stays empty today.
    if (cells() < 8) { // it is late
        GoTo("dock.knotwood");
        return Sleep();
    }
    LookAt(-593, -7, {"Hang fish on the hook"}, FishOnBoard());
}

void Story::AwaitShot() {
    SailNear(-570, 20);
    Wait(900);
}

void Story::RaiseFourthGlass() { Fish("spot.glass-4", 1); }

void Story::AskHermit() {
    GoTo("dock.smithies");
    TalkTo("Ylva, hermit");
}

void Story::LightAltars() {
    GetRod("rod4");
    Gather({"cloth", "lumber", "lumber"});
    // The goby is caught last, as Gather comes home on its way and sells the fish on board.
    Fish("spot.vents", 2);
    LookAt(-411, -563, {}, {"cloth"});
    LookAt(-494, -563, {}, {"lumber", "lumber"});
    LookAt(-349, -643, {}, {"vent-goby"});
    RaiseFifthGlass();
}

void Story::RaiseFifthGlass() { Fish("spot.glass-5", 1); }

void Story::AskForeman() {
    if (Record().HullTier() == 2) GetNextHull(); // for what he builds with
    GoTo("dock.pump");
    TalkTo("Bo, foreman");
}

void Story::BuildDeck() {
    // This is the whole bill. BuildUp strikes off what was laid in before, so a deck begun earlier
    // can be finished.
    BuildUp("Mooring Deck", GridKey::VEX_RIG_BASE,
            {"crate", "lumber", "lumber", "lumber", "lumber", "scrap", "scrap", "scrap", "scrap", "wire", "wire"});
}

void Story::BuildWorkshop() {
    BuildUp("Workshop", GridKey::VEX_FACTORY_TIER_1, {"scrap", "scrap", "scrap", "metal", "metal"});
}

void Story::BuildTowers() {
    BuildUp("Watchtowers", GridKey::VEX_DEFENSES_TIER_1, {"scrap", "scrap", "scrap", "metal", "metal"});
}

void Story::MakeSiphonNet() {
    GoTo("dock.pump");
    // Also puts the other net ashore. A new one is made only when there is none in storage.
    if (!TakeNet("vex-net1"))
        BuildUp("Workshop", GridKey::VEX_NET1_RECIPE, {"cloth", "cloth", "metal"}, "Top Row/Recipe 3");
}

void Story::FillCanisters() {
    GoTo("dock.pump");
    if (!Owned("vex-net1")) TakeNet("vex-net1");
    if (Hour() > 5 && Hour() < 19) Sleep(19);
    worksAtNight = true; // when everything that lives there is up
    // Taken after the sleep: begun on the evening of day 5, the haul ends on day 6 after 4 o'clock
    // at the earliest, and then only with three things in the net.
    const int day = Day();
    Trawl(168, -500, 60, [&] {
        const bool isMorning = Day() > day && Hour() > 4;
        return isMorning && Record().TrawlNet().spatialItems.size() >= 3;
    });
    worksAtNight = false;
}

void Story::BringCanisters() {
    GoTo("dock.pump");
    TalkTo("Bo, foreman", {"About the canisters …"});
}

void Story::FindBreakerParts() {
    // Parts found earlier are passed over, so the step can be run again after an interruption.
    if (!OwnedAnywhere("quest-icebreaker-1")) PickUp(250, 190);
    if (!OwnedAnywhere("quest-icebreaker-2")) PickUp(-20, 480);
    if (!OwnedAnywhere("quest-icebreaker-3")) PickUp(-645, -10);
}

void Story::AskWalker() {
    GoTo("dock.lorn-south");
    TalkTo("Sunniva, ice walker");
}

// Some of it for what hunts there, so that it leaves the boat alone.
void Story::FeedNarwhal() {
    GetRod("rod3");
    // With the rod on board GetRod returns at once, and the boat may still be at sea.
    if (Game().Player->IsDocked) StoreParts();
    const auto cells = [] { return Hold().GetFilledCells(ItemSubtype::FISH); };
    if (cells() < 14) FillHold();
    // He aims for 14 cells but sails with 9.
    if (cells() < 9) { // it is late
        GoTo("dock.lorn-south");
        return Sleep();
    }
    // With 9 cells filled there is fish on board, which back() relies on.
    LookAt(412, 541, {"Lay out fish"}, {FishOnBoard().back()});
    SailNear(545, 598);
    LookAt(549, 606, {"Give it fish"}, FishOnBoard());
}

void Story::CatchSquid() {
    GetRod("rod5");
    LookAt(480, 585);
    Fish("spot.squid", 1);
}
