#include "playthrough/story.h"

#include "fishing/harvest_poi.h"
#include "sea/time_controller.h"

using namespace murkwell;
using engine::Vector3;

namespace {

constexpr engine::Vector3 mouth{-120, 0, 560}; // in Glass Sound

} // namespace

void Story::AskSmith() {
    GoTo("dock.cliffs");
    TalkTo("Hanne, smith");
}

void Story::BlastRubble() {
    Earn(40);
    GetFasterEngine();
    GoTo("dock.cliffs");
    if (!Owned("explosives")) Buy("Explosives", "explosives");
    LookAt(403, 131, {"Set a charge"});
}

void Story::RaiseSecondGlass() { Fish("spot.glass-2", 1); }

void Story::AskDoctor() {
    danger = mouth;
    GoTo("dock.sound");
    TalkTo("Imre, doctor");
}

// Two of the three come up at night only.
void Story::BringLights() {
    GetRod("rod3");
    const auto& tank = Record().GetGridByKey(GridKey::RESEARCH_FIRST_SET);
    if (!Record().GetNumItemInGridById("glowing-octopus", tank.Get())) {
        Fish("spot.sound", 1);
        GoTo("dock.sound");
        TalkTo("Imre, doctor", {"I've got something that shines."});
    }
    GoTo("dock.sound");
    SellFish();
    if (Hour() > 5 && Hour() < 19) Sleep(19);
    worksAtNight = true;
    Fish("spot.rim", 2);
    Fish("spot.gleam", 1);
    GoTo("dock.sound");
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
    if (Owned("cod") < 3) Fish("spot.west-bank", 3);
    if (Owned("cod") < 3) Fish("spot.lighthouse", 3);
    LookAt(-593, -7, {"Hang fish on the hook"}, {"cod", "cod", "cod", "ray", "ray", "mackerel", "mackerel"});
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
    Fish("spot.vents", 2);
    LookAt(-411, -563, {}, {"cloth"});
    LookAt(-494, -563, {}, {"lumber", "lumber"});
    LookAt(-349, -643, {}, {"vent-goby"});
}

void Story::RaiseFifthGlass() { Fish("spot.glass-5", 1); }

void Story::AskForeman() {
    GetLargerHold();
    GoTo("dock.pump");
    TalkTo("Bo, foreman");
}

void Story::BuildDeck() {
    BuildUp("Mooring Deck", GridKey::VEX_RIG_BASE,
            {"crate", "lumber", "lumber", "lumber", "lumber", "scrap", "scrap", "scrap", "scrap", "wire", "wire"});
}

void Story::BuildWorkshop() {
    BuildUp("Workshop", GridKey::VEX_FACTORY_TIER_1, {"scrap", "scrap", "scrap", "metal", "metal"});
}

void Story::BuildTowers() {
    BuildUp("Watchtowers", GridKey::VEX_DEFENSES_TIER_1, {"scrap", "scrap", "scrap", "metal", "metal"});
}

void Story::FillCanisters() {
    if (!Owned("vex-net1")) {
        if (Owned("net1")) {
            GoTo("dock.pump");
            Store("net1"); // for there is one place for nets
        }
        return BuildUp("Workshop", GridKey::VEX_NET1_RECIPE, {"cloth", "cloth", "metal"}, "Top Row/Recipe 3");
    }
    GoTo("dock.pump");
    if (Hour() > 5 && Hour() < 19) Sleep(19);
    worksAtNight = true; // when everything that lives there is up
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
    if (Game().Player->IsDocked) StoreParts();
    const auto cells = [] { return Hold().GetFilledCells(ItemSubtype::FISH); };
    for (const char* spot : {"spot.pit", "spot.sound", "spot.rim", "spot.pit"}) {
        if (cells() < 14) Fish(spot, 4);
    }
    SailNear(412, 541);
    if (cells() < 9) return;
    const auto fish = Hold().GetAllItemsOfType(ItemType::GENERAL, ItemSubtype::FISH);
    LookAt(412, 541, {"Lay out fish"}, {fish.back()->id});
    std::vector<std::string> rest;
    for (const auto& one : Hold().GetAllItemsOfType(ItemType::GENERAL, ItemSubtype::FISH)) rest.push_back(one->id);
    SailNear(545, 598);
    LookAt(549, 606, {"Give it fish"}, rest);
}

void Story::CatchSquid() {
    GetRod("rod5");
    LookAt(480, 585);
    Fish("spot.squid", 1);
}
