/*
 * Plays the errands around the harbour, from the first talk with Marta to the choice of an end and
 * the last trip. A step docks, gets what the talk calls for and then picks the line to say. Money,
 * nets and materials come from the helpers in story_needs.cpp, which themselves sail out and come
 * back. Where the goods are still lacking, a step may end without its talk.
 */
#include "engine/math/random.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "playthrough/story.h"

using namespace murkwell;

void Story::HearMarta() {
    GoTo("dock.harbour");
    TalkTo("Marta, fishmonger", {"You'll have your three mackerel."});
}

void Story::CatchMackerel() { Fish("spot.jetty", 5); }

void Story::BringMackerel() {
    GoTo("dock.harbour");
    // With fewer than three he only goes fishing, and the talk is left for another run of this
    // step.
    if (Owned("mackerel") < 3) return CatchMackerel();
    TalkTo("Marta, fishmonger", {"Here are your three mackerel."});
}

void Story::AskKeeper() {
    GoTo("dock.harbour");
    TalkTo("Ebbe, harbour keeper");
}

void Story::RaiseFirstGlass() { Fish("spot.wreck", 1); }

void Story::FitGlass() {
    ComeHome();
    TalkTo("Ebbe, harbour keeper", {"About the lamp's glass …"});
    StoreParts();
}

void Story::AskShipwright() {
    GoTo("dock.harbour");
    TalkTo("Tove, boat builder");
}

void Story::FindPart() { PickUp(-200, -90); }

void Story::LearnSomething() {
    GoTo("dock.harbour");
    Research("Rods", "Long Rod", 1);
    AskShipwright();
}

void Story::MakeRoomForNet() {
    Gather({"lumber", "scrap"});
    Earn(60);
    Upgrade("Skiff", "Net", {"lumber", "scrap"});
    AskShipwright();
}

void Story::AskMarta() {
    GoTo("dock.harbour");
    TalkTo("Marta, fishmonger", {"Here are your sprats.", "Here's your crab."});
}

void Story::HaulSprats() {
    if (!Owned("net1")) {
        Earn(140);
        GoTo("dock.harbour");
        // A net in storage is taken first; the shop is for when there is none.
        if (!TakeNet("net1")) Buy("Shipwright", "net1");
    }
    const auto& net = Record().TrawlNet();
    // Ends with four sprats or after 19 o'clock, and Marta is asked in both cases.
    Trawl(-20, -150, 120, [&] { return Record().GetNumItemInGridById("sprat", &net) >= 4 || Hour() > 19; });
    AskMarta();
}

void Story::CatchCrab() {
    if (EmptyPot()) AskMarta();
}

// It needs a night.
bool Story::EmptyPot() {
    // A pot worn down to 0 does not count, and without any pots none_of is true, so the first one
    // is laid here too. The fishing afterwards lets time pass for the catch. False means that no
    // crab came up, and the caller has to try again later.
    const auto isWhole = [](const auto& pot) { return pot->GetDurability() > 0; };
    if (std::ranges::none_of(Record().serializedCrabPotPOIs, isWhole)) {
        ComeHome();
        if (!OwnedAnywhere("pot1")) Buy("Shipwright", "pot1");
        if (!Owned("pot1")) Fetch("pot1");
        DropPot(-30, -80);
        FishForMoney();
    }
    const bool hasCrab = EmptyPots();
    if (!hasCrab) FishForMoney();
    return hasCrab;
}

void Story::DeliverCrate() {
    GoTo("dock.harbour");
    TalkTo("Ebbe, harbour keeper", {"A crate from Private Lind."});
}

// One of four on their buoys, who all want a crab.
void Story::SeeStranger(float x, float z) {
    const bool isExpected = quest.starts_with("crab_");
    // The result is not looked at: he goes to the buoy even without a crab.
    if (isExpected && !Owned("shore-crab")) EmptyPot();
    LookAt(x, z, {"Here, a shore crab."});
}

void Story::ChooseAnEnd() {
    GoTo("dock.harbour");
    // A draw of 0.3 hangs the glasses, one of 0.7 lets the lamp burn.
    const bool isGood = engine::Random::Value() < 0.5f;
    TalkTo("Ebbe, harbour keeper", {isGood ? "Hang the glasses on the buoys." : "Let the lamp burn."});
}

void Story::SailToTheDoor() {
    // This stays on, as no step follows.
    worksAtNight = true;
    SailNear(80, -380, 25);
    Press("F");
    Converse({});
    NoteAchievements();
    game("until 600 /Menu/Buttons");
    game.ReachTitle();
    isOver = true;
}
