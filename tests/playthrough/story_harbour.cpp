#include "playthrough/story.h"

using namespace murkwell;

void Story::HearMarta() {
    GoTo("dock.harbour");
    TalkTo("Marta, fishmonger", {"You'll have your three mackerel."});
}

void Story::CatchMackerel() { Fish("spot.jetty", 5); }

void Story::BringMackerel() {
    GoTo("dock.harbour");
    if (Owned("mackerel") < 3) return CatchMackerel();
    TalkTo("Marta, fishmonger", {"Here are your three mackerel."});
}

void Story::AskKeeper() {
    GoTo("dock.harbour");
    TalkTo("Ebbe, harbour keeper");
}

void Story::RaiseFirstGlass() { Fish("spot.wreck", 1); }

void Story::FitGlass() {
    GoTo("dock.harbour");
    SellFish();
    TalkTo("Ebbe, harbour keeper", {"About the lamp's glass …"});
    StoreParts();
    GetFasterEngine();
}

void Story::AskShipwright() {
    GoTo("dock.harbour");
    TalkTo("Tove, boat builder");
}

void Story::FindPart() { PickUp(-200, -90); }

void Story::LearnSomething() {
    GoTo("dock.harbour");
    Research("Rods", "Long Rod", 1);
}

void Story::MakeRoomForNet() {
    Gather({"lumber", "scrap"});
    Earn(60);
    Upgrade("Skiff", "Net", {"lumber", "scrap"});
}

void Story::AskMarta() {
    GoTo("dock.harbour");
    TalkTo("Marta, fishmonger", {"Here are your four sprats.", "Here's your crab."});
}

void Story::HaulSprats() {
    if (!Owned("net1")) {
        Earn(140);
        GoTo("dock.harbour");
        Buy("Shipwright", "net1");
    }
    const auto& net = Record().TrawlNet();
    Trawl(-20, -150, 120, [&] { return Record().GetNumItemInGridById("sprat", &net) >= 4; });
    AskMarta();
}

// The pot needs a night.
void Story::CatchCrab() {
    if (Record().serializedCrabPotPOIs.empty()) {
        GoTo("dock.harbour");
        if (!Owned("pot1")) Fetch("pot1");
        DropPot(-30, -80);
        FishForMoney();
    }
    EmptyPots() ? AskMarta() : FishForMoney();
}

void Story::ChooseAnEnd() {
    GoTo("dock.harbour");
    TalkTo("Ebbe, harbour keeper", {"Hang the glasses on the buoys."});
}

void Story::SailToTheDoor() {
    worksAtNight = true;
    SailNear(80, -380, 25);
    Press("F");
    Converse({});
    NoteAchievements();
    game("until 600 /Menu/Buttons");
    game.ReachTitle();
    isOver = true;
}
