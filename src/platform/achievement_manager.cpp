/*
 * Decides when achievements are earned and passes that on to a strategy, which is also asked for
 * their states. Init() has to load the assets and make the strategy first; a loaded game then has
 * Subscribe() bind the handlers to the game's events. A handler evaluates a fixed set of ids, or
 * tests the hold and the catches in code, and what is met ends in SetAchievementState(). That one
 * skips states that already hold, and looks at ALL_ACHIEVEMENTS after another is earned. Commands
 * from dialogue and console come in the same way.
 */
#include "platform/achievement_manager.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/async/timed_calls.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "items/item_manager.h"
#include "items/serializable_grid.h"
#include "platform/achievement_data.h"
#include "platform/achievement_strategy.h"
#include "platform/sign_in_manager.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

namespace {

// Call("SetAchievementState", "HULL_2") gives "[AchievementManager] SetAchievementState(HULL_2)".
std::string Call(const std::string& operation, const std::string& id) {
    return "[AchievementManager] " + operation + "(" + id + ")";
}

// Fish that name no pack come with the game.
bool ComesWith(const FishItemData& fish, ContentPack pack) {
    if (fish.contentPacks.empty()) return pack == ContentPack::NONE;
    return std::ranges::find(fish.contentPacks, pack) != fish.contentPacks.end();
}

bool IsCaught(const Asset<FishItemData>& fish) { return Record().GetCaughtCountById(fish->id) > 0; }

// Counts items and not cells: one that covers four cells is still one.
template <class Test>
std::ptrdiff_t CountInHold(Test test) {
    return std::ranges::count_if(Hold().spatialItems, [&](const auto& item) { return test(item->id); });
}

// The crane counts as well: nobody can put it ashore.
bool IsHoldFull() { return Hold().GetFillProportional(ItemSubtype::ALL) >= 1; }

bool IsFullyEquipped() {
    int filled = 0;
    for (const auto kind :
         {ItemSubtype::ENGINE, ItemSubtype::ROD, ItemSubtype::NET, ItemSubtype::LIGHT, ItemSubtype::MURKWELL}) {
        // Adds up cells and not items. With eight equipment cells, 3 under an engine, 2 under
        // rods, 2 under nets and 1 under a light make 8 and pass; without the light, 7 do not.
        filled += Hold().GetFilledCells(kind);
    }
    return filled >= Hold().GetCountCellsAcceptingType(ItemType::EQUIPMENT);
}

} // namespace

void AchievementManager::OnCreated() {
    // AchievementEarnedCondition finds the manager through this.
    Game().AchievementManager = this;
    AddTerminalCommands();
}

void AchievementManager::OnEnabled() {
    // The game's own events are left to Subscribe(), which waits for a loaded game.
    Listen(ApplicationEvents::Instance->OnGameLoaded, &AchievementManager::Subscribe);
    Listen(SignInManager::OnSignInChanged, &AchievementManager::OnSignInChanged);
}

Task<void> AchievementManager::Init() {
    CustomDebug::Log("[AchievementManager] Init()");
    const auto loading = Assets::LoadLabelled<AchievementData>(achievementDataAssetLabelReference);
    allAchievements = co_await loading;
    // Ordered as text, so an id ending in 10 comes before the same one ending in 2. The console's
    // list comes out in this order.
    std::ranges::sort(allAchievements, {}, [](const auto& achievement) { return achievement->steamId; });
    // Made after the load, since its Init() takes the list. Until this line has run for the first
    // time, GetAchievementState() answers false for all.
    achievementStrategy = MakeShared<AndroidAchievementStrategy>();
    const auto starting = achievementStrategy->Init(allAchievements);
    co_await starting;
    CustomDebug::Log("[AchievementManager] Init() complete");
}

// Null if no loaded asset has the id, which is so for all of them until Init() has loaded the
// list. Callers have to test for it.
Asset<AchievementData> AchievementManager::GetAchievementData(MurkwellAchievementId id) const {
    const auto found = std::ranges::find_if(allAchievements, [&](const auto& known) { return known->id == id; });
    return found == allAchievements.end() ? nullptr : *found;
}

bool AchievementManager::GetAchievementState(MurkwellAchievementId id) const {
    return GetAchievementState(GetAchievementData(id));
}

// A null achievement or a missing strategy reads as not earned, so false can also mean that the
// state isn't known yet.
bool AchievementManager::GetAchievementState(const Asset<AchievementData>& achievement) const {
    return achievement && achievementStrategy && achievementStrategy->GetAchievement(*achievement);
}

// Takes the id as text, for dialogue and console. A name that isn't in the enum is logged and
// changes nothing.
void AchievementManager::SetAchievementState(const std::string& id, bool isEarned) {
    if (const auto known = ParseEnum<MurkwellAchievementId>(id)) return SetAchievementState(*known, isEarned);
    CustomDebug::Log(Call("SetAchievementState", id) + " failed: no achievement has that id.");
}

void AchievementManager::SetAchievementState(MurkwellAchievementId id, bool isEarned) {
    if (const auto achievement = GetAchievementData(id)) return SetAchievementState(achievement, isEarned);
    CustomDebug::Log(Call("SetAchievementState", NameOf(id)) + " failed: could not find matching achievement.");
}

void AchievementManager::SetAchievementState(const Asset<AchievementData>& achievement, bool isEarned) {
    // A state that already holds goes no further, so handlers may ask for the same one again and
    // again. To earn something, the achievement must not be null and Init() must have made the
    // strategy.
    if (GetAchievementState(achievement) == isEarned) return;
    CustomDebug::Log(Call("SetAchievementState", NameOf(achievement->id) + ", " + Written(isEarned)));
    achievementStrategy->SetAchievement(*achievement, isEarned);
    // Without a running game there is no GameEvents instance to tell; the state is set all the
    // same.
    if (GameEvents::Instance) Events().TriggerAchievementUnlocked(achievement->name);
    // Earning one may complete the set. HULL_2, say, leads to a look at ALL_ACHIEVEMENTS, and if
    // that is earned too, the test on the id ends the chain there.
    if (isEarned && achievement->id != ALL_ACHIEVEMENTS) EvaluateAchievement(ALL_ACHIEVEMENTS);
}

void AchievementManager::EvaluateAchievement(MurkwellAchievementId id) {
    if (const auto achievement = GetAchievementData(id)) EvaluateAchievement(achievement);
}

void AchievementManager::EvaluateAchievement(const Asset<AchievementData>& achievement) {
    // The state is asked first, which spares the conditions of what is already earned. An
    // achievement without conditions evaluates to false, so it can't be earned from here.
    if (!GetAchievementState(achievement) && achievement->Evaluate()) SetAchievementState(achievement, true);
}

void AchievementManager::Evaluate(std::initializer_list<MurkwellAchievementId> ids) {
    for (const auto id : ids) EvaluateAchievement(id);
}

void AchievementManager::Subscribe() {
    GameEvents& events = Events();
    events.OnUpgradesChanged.Add(this, &AchievementManager::OnUpgradesChanged);
    events.OnResearchCompleted.Add(this, &AchievementManager::OnResearchCompleted);
    events.OnPlayerStatsChanged.Add(this, &AchievementManager::OnPlayerStatsChanged);
    events.OnItemInventoryChanged.Add(this, &AchievementManager::OnItemInventoryChanged);
    events.OnQuestCompleted.Add(this, &AchievementManager::OnQuestCompleted);
    events.OnQuestStepCompleted.Add(this, &AchievementManager::OnQuestStepCompleted);
    events.OnPlayerDockedToggled.Add(this, &AchievementManager::OnPlayerDockedToggled);
    events.OnItemSold.Add(this, &AchievementManager::OnItemSold);
    events.OnItemDestroyed.Add(this, &AchievementManager::OnItemDestroyed);
    events.OnFishingSpotDepleted.Add(this, &AchievementManager::OnFishingSpotDepleted);
    events.OnFishCaught.Add(this, &AchievementManager::OnFishCaught);
    events.OnTrawlNetCatch.Add(this, &AchievementManager::OnTrawlNetCatch);
    events.OnNodeVisited.Add(this, &AchievementManager::OnNodeVisited);
    events.OnThreatBanished.Add(this, &AchievementManager::OnThreatBanished);
    events.OnPlayerAbilitiesChanged.Add(this, &AchievementManager::OnPlayerAbilitiesChanged);
    // Lets the story award achievements that have no conditions.
    Runner().AddCommand("SetAchievementState", this,
                        [this](const std::string& id, bool isEarned) { SetAchievementState(id, isEarned); });
    GroupFish();
    // A loaded save may already meet conditions whose event won't come again, so all are looked at
    // once.
    for (const auto& achievement : allAchievements) EvaluateAchievement(achievement);
}

void AchievementManager::GroupFish() {
    std::vector<Asset<FishItemData>> all;
    for (const auto& item : Items().GetSpatialItemDataBySubtype(ItemSubtype::FISH)) {
        // As() gives null for an item that isn't FishItemData, and such an item is left out.
        if (const auto fish = item.As<FishItemData>()) all.push_back(fish);
    }
    // Copies out the fish that pass a test, so the groups below differ only in their tests.
    const auto those = [&](auto test) {
        std::vector<Asset<FishItemData>> chosen;
        std::ranges::copy_if(all, std::back_inserter(chosen), [&](const auto& fish) { return test(*fish); });
        return chosen;
    };
    const auto regular = [&](ContentPack pack) {
        return those([=](const FishItemData& fish) { return !fish.isAberration && ComesWith(fish, pack); });
    };
    // Assigned whole, so loading another game replaces the groups and doesn't add to them. A
    // regular fish that names both packs counts for DLC_3_1 and for DLC_4_1.
    fishGroups = {
        {CATCH_ALL_REGULAR_FISH, regular(ContentPack::NONE)},
        {CATCH_ALL_ABERRATIONS,
         those([](const FishItemData& fish) { return fish.isAberration && ComesWith(fish, ContentPack::NONE); })},
        {DLC_3_1, regular(ContentPack::DLC_1)},
        {DLC_3_2, those([](const FishItemData& fish) {
             // An aberration that names both packs is left out here, and can count for DLC_4_2
             // below.
             return fish.isAberration && ComesWith(fish, ContentPack::DLC_1) && !ComesWith(fish, ContentPack::DLC_2);
         })},
        {DLC_4_1, regular(ContentPack::DLC_2)},
        {DLC_4_2, those([](const FishItemData& fish) {
             // Those with a hidden location go to allExoticAberrations, and those without a
             // nonAberrationParent are left out as well.
             return fish.isAberration && ComesWith(fish, ContentPack::DLC_2) && !fish.locationHiddenUntilCaught &&
                    fish.nonAberrationParent;
         })}};
    // Taken from all packs. One catch out of these is enough for DLC_4_9, whereas the groups above
    // have to be complete.
    allExoticAberrations =
        those([](const FishItemData& fish) { return fish.isAberration && fish.locationHiddenUntilCaught; });
}

void AchievementManager::OnSignInChanged(bool isSignedIn) {
    // Before Init() has made the strategy there is nothing to reload.
    if (isSignedIn && achievementStrategy) Reload();
}

Task<void> AchievementManager::Reload() {
    const auto loading = achievementStrategy->ReloadAchievements(allAchievements);
    co_await loading;
    // The reloaded states may complete the set. The other achievements wait for their own events.
    EvaluateAchievement(ALL_ACHIEVEMENTS);
}

// The handlers from here on name the ids to look at after their event. A new achievement with
// conditions has to be added to the fitting one, or it is evaluated only when a game loads.
void AchievementManager::OnUpgradesChanged() { Evaluate({HULL_2, HULL_3, HULL_4, DLC_4_8}); }
void AchievementManager::OnResearchCompleted() {
    Evaluate({RESEARCH_ENGINES, RESEARCH_RODS, RESEARCH_NETS, RESEARCH_POTS});
}
void AchievementManager::OnQuestCompleted() {
    Evaluate({INTRODUCTIONS, COMPLETE_ALL_SIDE_QUESTS, COMPLETE_CHAPTER_1, COMPLETE_CHAPTER_2, COMPLETE_CHAPTER_3,
              COMPLETE_CHAPTER_4, COMPLETE_CHAPTER_5, DLC_3_3, DLC_3_4, DLC_3_5, DLC_3_6, DLC_4_4, DLC_4_5});
}
// DLC_3_3, DLC_3_4, DLC_3_5 and DLC_4_4 are also looked at when a quest is completed, so either
// event can bring them in.
void AchievementManager::OnQuestStepCompleted() { Evaluate({DLC_3_3, DLC_3_4, DLC_3_5, DLC_4_3, DLC_4_4, DLC_4_6}); }
void AchievementManager::OnPlayerDockedToggled() { Evaluate({DISCOVER_ALL_DOCKS}); }
void AchievementManager::OnItemSold() { Evaluate({SELL_FISH_VALUE_1, SELL_TRINKETS_VALUE_1}); }
void AchievementManager::OnItemDestroyed() { Evaluate({DISCARD_FISH}); }
void AchievementManager::OnFishingSpotDepleted() { Evaluate({DEPLETE_FISH_SPOTS}); }
void AchievementManager::OnNodeVisited() { Evaluate({SOLVE_ALL_SHRINES}); }
void AchievementManager::OnPlayerAbilitiesChanged() { Evaluate({DLC_4_10}); }

void AchievementManager::OnPlayerStatsChanged() {
    Evaluate({STAT_ENGINE_SPEED, STAT_FISHING_SPEED, STAT_LIGHT_STRENGTH});
    // Tested in code, as no condition class looks at the cells of the hold. Asking for the state
    // first spares the counting once it is earned.
    if (!GetAchievementState(FULL_EQUIPMENT) && IsFullyEquipped()) SetAchievementState(FULL_EQUIPMENT, true);
}

void AchievementManager::OnItemInventoryChanged() {
    constexpr std::ptrdiff_t enough = 5;
    if (!GetAchievementState(FULL_CARGO) && IsHoldFull()) SetAchievementState(FULL_CARGO, true);
    // Matches wherever the words stand in the id, so variants count together: three of one and two
    // of another make the 5 that are enough.
    const auto isIce = [](const std::string& id) { return id.find("ice-block") != id.npos; };
    if (!GetAchievementState(DLC_3_7) && CountInHold(isIce) >= enough) SetAchievementState(DLC_3_7, true);
    // Here the whole id has to match.
    const auto isSplash = [](const std::string& id) { return id == "dark-splash"; };
    if (!GetAchievementState(DLC_4_11) && CountInHold(isSplash) >= enough) SetAchievementState(DLC_4_11, true);
}

void AchievementManager::OnFishCaught() {
    Evaluate({CATCH_CRABS_POT_1, CATCH_FISH_NET_1, CATCH_FISH_ROD_1});
    for (const auto& [id, fish] : fishGroups) {
        // One fish not yet caught holds its group back. all_of is true for an empty group, so this
        // relies on GroupFish() having found fish for each id. Groups already earned stop in
        // SetAchievementState().
        if (std::ranges::all_of(fish, IsCaught)) SetAchievementState(id, true);
    }
    if (Record().GetCaughtCountById("colossal-squid") > 0) SetAchievementState(DLC_3_8, true);
    if (std::ranges::any_of(allExoticAberrations, IsCaught)) SetAchievementState(DLC_4_9, true);
}

// The net counts its catch once it has told of it.
void AchievementManager::OnTrawlNetCatch() {
    // Called directly, the evaluation would be one catch behind.
    TimedCalls::Once({this, [this] { Evaluate({CATCH_FISH_NET_1}); }}, 0);
}

void AchievementManager::OnThreatBanished(bool countsForAchievement) {
    if (!countsForAchievement) return;
    // Raised before the evaluation, so that a condition on the count sees this one too: 4 in the
    // save becomes 5 first.
    Record().SetThreatsBanishedCount(Record().ThreatsBanishedCount() + 1);
    Evaluate({ABILITY_BANISH});
}

void AchievementManager::AddTerminalCommands() {
    // Get() reads one argument and Set() two without counting them, so the numbers given here have
    // to fit.
    Console::Add(this, {{"ach.list", &AchievementManager::List, 0, 0, "Lists the ids of all achievements."},
                        {"ach.test", &AchievementManager::Test, 0, 0, "Prints the current state of all achievements."},
                        {"ach.get", &AchievementManager::Get, 1, 1, "Gets the earn state of an achievement by id."},
                        {"ach.set", &AchievementManager::Set, 2, 2, "Sets the earn state of an achievement by id."},
                        {"ach.clear", &AchievementManager::ClearAll, 0, 0, "Sets all achievements to unearned."},
                        {"ach.final", [this](const ConsoleArguments&) { TestFinalAchievementAsync(); }, 0, 0,
                         "Unlock all achievement excuding final unlock 'From the Depths'"}});
}

void AchievementManager::List() const {
    std::string ids;
    for (const auto& achievement : allAchievements) ids += achievement->steamId + ", ";
    CustomDebug::Log("[AchievementManager] ListAchievements(): " + ids);
}

void AchievementManager::Test() const {
    if (!GameEvents::Instance) return; // the conditions ask a running game
    for (const auto& achievement : allAchievements) achievement->Print();
}

void AchievementManager::Get(const ConsoleArguments& arguments) const {
    // The text is the name of a MurkwellAchievementId, the same that SetAchievementState() parses.
    const std::string& id = arguments.front().Text();
    if (const auto known = ParseEnum<MurkwellAchievementId>(id)) {
        CustomDebug::Log("[AchievementManager] GetAchievementStateDebug() " + NameOf(*known) + ": " +
                         Written(GetAchievementState(*known)));
    } else {
        CustomDebug::Log(Call("GetAchievementStateDebug", id) + " failed: no achievement has that id.");
    }
}

void AchievementManager::Set(const ConsoleArguments& arguments) {
    // 1 and above earn it; 0 and below take it back.
    SetAchievementState(arguments[0].Text(), arguments[1].Int() > 0);
}

void AchievementManager::ClearAll() {
    // Those not earned are passed over in SetAchievementState(), and taking one back doesn't lead
    // to a look at ALL_ACHIEVEMENTS.
    for (const auto& achievement : allAchievements) SetAchievementState(achievement, false);
}

Task<void> AchievementManager::TestFinalAchievementAsync() {
    // Goes over a copy, since allAchievements could be filled anew while the task waits between
    // two of them.
    for (const auto& achievement : std::vector(allAchievements)) {
        // Left for SetAchievementState() to earn through its own conditions, which is what this
        // command tries out.
        if (achievement->id == ALL_ACHIEVEMENTS) continue;
        SetAchievementState(achievement->id, true);
        co_await Seconds(1);
    }
}

void AchievementManager::Describe(TypeBuilder<AchievementManager>& type) {
    type.Base<Component>();
    // Only the label is described; the achievements and the strategy come from Init().
    type.Fields<&AchievementManager::achievementDataAssetLabelReference>();
}

} // namespace murkwell
