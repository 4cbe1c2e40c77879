/*
 * Gets what the steps of the journal need: money, materials, rods, nets, hulls and engines. Money
 * comes from rounds of fishing, which Earn repeats until there is enough, and the other helpers
 * build on it: a rod may need a larger boat, which needs a hull, which needs savings and
 * materials. Fishing rounds end at the harbour with the fish sold, so a caller has to sail to its
 * own place after them and not before.
 */
#include "playthrough/story.h"

#include <map>

using namespace murkwell;

void Story::BuildUp(const std::string& building, GridKey key, std::vector<std::string> materials,
                    const std::string& recipe) {
    // Strikes off one entry for each thing that already lies in the building's grid: with four
    // lumber on the list and two laid in, two are left to gather.
    for (const auto& item : Record().GetGridByKey(key)->spatialItems) {
        const auto laidIn = std::ranges::find(materials, item->id);
        if (laidIn != materials.end()) materials.erase(laidIn);
    }
    Earn(200);
    Gather(materials);
    GoTo("dock.pump");
    Build(building, materials, recipe);
}

void Story::Earn(float funds) {
    // The limit of 20 rounds ends a run that earns too little, so the funds may still fall short
    // afterwards.
    for (int days = 0; days < 20 && Funds() < funds; ++days) FishForMoney();
}

// Where it pays most with what is on board.
void Story::FillHold() {
    struct Ground {
        const char* rod;
        std::vector<std::string> spots;
    };
    // The first ground whose rod is on board wins: with rod1 and rod3 he goes to the pit and the
    // sound, not to the lighthouse.
    static const std::vector<Ground> grounds{
        {"rod3", {"spot.pit", "spot.sound"}},
        {"rod4", {"spot.vents", "spot.maze"}},
        {"rod1", {"spot.lighthouse", "spot.channel", "spot.west-bank", "spot.pine-cove", "spot.jetty"}},
        {"rod5", {"spot.ice", "spot.shelf"}},
    };
    const auto ground = std::ranges::find_if(grounds, [this](const Ground& one) { return Owned(one.rod) > 0; });
    if (ground == grounds.end()) throw std::runtime_error("there is no rod on board");
    for (const auto& spot : ground->spots) {
        // Asked again before each spot, so a full hold or a late hour skips the rest of them.
        if (FreeCells() >= 4 && Hour() < 17) Fish(spot, 9);
    }
}

std::vector<std::string> Story::FishOnBoard() const {
    std::vector<std::string> fish;
    for (const auto& one : Hold().GetAllItemsOfType(ItemType::GENERAL, ItemSubtype::FISH)) fish.push_back(one->id);
    return fish;
}

// With room on board for the next thing.
void Story::ComeHome() {
    GoTo("dock.harbour");
    if (!FishOnBoard().empty()) SellFish(); // Marta pays best
    StoreParts();
}

// Late in the day it ends with a night's sleep.
void Story::FishForMoney() {
    const float before = Funds();
    // Sleeps first when it is late, or FillHold might find the day too far gone to fish.
    if (Game().Player->IsDocked && (Hour() > 15 || Hour() < 5)) Sleep();
    FillHold();
    ComeHome();
    Repair();
    // A round that changed nothing would go the same way at the same hour, so time has to move on.
    if (Hour() > 15 || Funds() == before) Sleep();
}

void Story::Gather(const std::vector<std::string>& things) {
    std::map<std::string, int> wanted;
    // Repeated names are counted: lumber, lumber and scrap become two lumber and one scrap.
    for (const auto& thing : things) ++wanted[thing];
    for (const auto& [id, count] : wanted) {
        while (OwnedAnywhere(id) < count) GetOne(id);
        ComeHome();
        while (Owned(id) > count) Store(id); // the others need the room
        // Brings only the difference: with three wanted and one on board, two come from storage.
        if (Owned(id) < count) Fetch(id, count - Owned(id));
    }
}

// From the shop, or else from the timber wreck.
void Story::GetOne(const std::string& id) {
    Earn(40);
    ComeHome();
    // The wreck is tried only when the shop does not sell it. What came up there is not checked
    // here, as the loop in Gather counts again.
    if (Buy("Shipwright", id) || Fish("spot.timber", 6) > 0) return;
    GoTo("dock.harbour");
    Sleep();
}

void Story::GetFasterEngine() {
    if (Record().HullTier() < 2 || Owned("engine3")) return;
    const bool isFirst = !Owned("engine2");
    const int parts = isFirst ? 1 : 3;
    // The first engine takes 300 and one part, the next 700 and three. Nothing is earned for them
    // here; without the means he goes on as he is.
    if (Funds() < (isFirst ? 300 : 700) || OwnedAnywhere("research-item") < parts) return;
    GoTo("dock.harbour");
    Research("Engines", isFirst ? "Twin Engine" : "Express Engine", parts);
    Store(isFirst ? "engine1" : "engine2");
    Buy("Shipwright", isFirst ? "engine2" : "engine3");
}

void Story::GetRod(const std::string& id) {
    struct Rod {
        const char* idea;
        float price;
    };
    static const std::map<std::string, Rod> rods{{"rod3", {"Abyss Rod", 320}}, {"rod4", {"Copper Rod", 280}}};
    if (Owned(id)) return;
    // This rod needs no research and has no entry in the table, where at() would throw.
    if (id == "rod5") {
        Earn(320); // some of it for repairs on the way
        GoTo("dock.lorn-south");
        MakeRoomForRod(id);
        Buy("Ice rods", id);
        return;
    }
    GetLargerBoat();
    if (!OwnedAnywhere(id)) Earn(rods.at(id).price);
    GoTo("dock.harbour");
    const bool isInStorage = OwnedAnywhere(id) > 0;
    if (!isInStorage) Research("Rods", rods.at(id).idea, 2);
    MakeRoomForRod(id);
    // Both branches have to be void, hence the cast.
    isInStorage ? Fetch(id) : void(Buy("Shipwright", id));
}

void Story::MakeRoomForRod(const std::string& id) {
    if (!HasRoomFor(id)) CloseUpRods();
    for (const char* old : {"rod5", "rod1", "rod4", "rod3"}) {
        // Room is checked before each one, so no more rods go ashore than the new one needs.
        if (!HasRoomFor(id) && Owned(old)) Store(old);
    }
}

// There is one place for them. False when he has none of this kind yet.
bool Story::TakeNet(const std::string& id) {
    for (const char* other : {"net1", "vex-net1"}) {
        if (other != id && Owned(other)) Store(other);
    }
    // When this is false, the caller has to buy or build the net.
    const bool isInStorage = OwnedAnywhere(id) > 0;
    if (isInStorage) Fetch(id);
    return isInStorage;
}

// With room for two rods and the crane.
void Story::GetLargerBoat() {
    if (Record().HullTier() > 1) return;
    GetNextHull();
    Gather({"lumber", "lumber", "scrap", "scrap"});
    Earn(90);
    Upgrade("Coaster", "Rods", {"lumber", "lumber", "scrap", "scrap"});
}

void Story::GetNextHull() {
    struct Hull {
        const char* old;
        float savings; // for the materials too, as there is no room for fish beside them
        std::map<std::string, int> materials;
    };
    static const std::vector<Hull> hulls{
        {"Skiff", 340, {{"lumber", 4}, {"scrap", 3}, {"cloth", 1}}},
        {"Coaster", 650, {{"lumber", 6}, {"scrap", 5}, {"cloth", 3}, {"metal", 2}}},
        {"Cutter", 700, {{"lumber", 6}, {"scrap", 6}, {"cloth", 3}, {"metal", 3}}},
    };
    // Tier 1 is the first row. A boat of tier 4 has no row, and at() throws.
    const Hull& next = hulls.at(static_cast<std::size_t>(Record().HullTier() - 1));
    std::vector<std::string> materials;
    // Four lumber become four entries, the form that Gather and Upgrade take.
    for (const auto& [id, count] : next.materials) materials.insert(materials.end(), count, id);
    Earn(next.savings);
    Gather(materials);
    Upgrade(next.old, "Hull", materials);
}

// On what makes the rest easier.
void Story::SpendSavings() {
    constexpr float reserve = 300;
    GetFasterEngine();
    // Above 1000 the savings for the Cutter's row are there already, so GetNextHull does not go
    // fishing for them first.
    if (Record().HullTier() == 3 && Funds() > 700 + reserve) GetNextHull();
}
