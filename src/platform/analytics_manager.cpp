/*
 * Turns game and application events into analytics events. Init hangs the application-wide
 * handlers on the component itself, and those stay through changes of game. The handlers for play
 * are hung on gameListener, which SubscribeToGameEvents makes when a game is loaded and
 * UnsubscribeFromGameEvents drops when it ends. Nearly all handlers end in LogEvent, which puts
 * the current state of the game in front of the event's own parameters; locale and game mode are
 * kept as user properties instead.
 */
#include "platform/analytics_manager.h"

#include <array>
#include <iterator>

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/input/input_action.h"
#include "engine/localisation/localisation.h"
#include "engine/math/number_format.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "settings/settings_enums.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

// Brings integers, enums and booleans to the one integer type used for parameters; true becomes 1
// and false 0.
std::int64_t Number(auto value) { return static_cast<std::int64_t>(value); }

// By the style's number.
constexpr std::array styleNames{"Unknown",      "Touch",        "Xbox360",        "XboxOne", "PlayStation3",
                                "PlayStation4", "PlayStation5", "NintendoSwitch", "Unknown"};

// Gives the place as one text with two decimals for each axis, such as "(12.50, 0.00, -3.25)", so
// it fills a single parameter.
std::string PlaceOf(const Player& player) {
    const Vector3 place = player.Position();
    return "(" + FormatNumber(place.x, "F2") + ", " + FormatNumber(place.y, "F2") + ", " + FormatNumber(place.z, "F2") +
           ")";
}

} // namespace

// Puts the component where the rest of the game can reach it; no event is listened to until Init
// is called.
void AnalyticsManager::OnCreated() { Game().AnalyticsManager = this; }

void AnalyticsManager::Init() {
    CustomDebug::EditorLog("AnalyticsManager.Init()");
    ApplicationEvents& events = *ApplicationEvents::Instance;
    // Loading a game is what starts the second set of handlers, so Init has to run before the
    // first load for that game to be noted.
    events.OnGameLoaded.Add(this, &AnalyticsManager::SubscribeToGameEvents);
    Game().OnGameEnded.Add(this, &AnalyticsManager::UnsubscribeFromGameEvents);
    Input().OnInputChanged.Add(this, &AnalyticsManager::OnInputChanged);
    events.OnSaveFileCreated.Add(this, [this](int slot) { LogEvent("save_created", {{"save_slot", Number(slot)}}); });
    Localisation::onLocaleChanged.Add(this, [](const Asset<Locale>& locale) {
        // A null locale leaves the property at its last value.
        if (locale) Analytics::userProperties["locale"] = locale->identifier;
    });
    events.OnGameModeChanged.Add(this, [](int gameMode) {
        // The event carries the mode as a plain number. Any mode other than PASSIVE is noted as
        // "normal".
        const bool isPassive = gameMode == static_cast<int>(GameMode::PASSIVE);
        Analytics::userProperties["setting_gamemode"] = isPassive ? "passive" : "normal";
    });
    events.OnDropdownSettingChanged.Add(this, [this](const std::string& setting, int value) {
        LogEvent("dropdown_setting_changed", {{"setting_name", setting}, {"setting_value", Number(value)}});
    });
    events.OnControlRebound.Add(this, [this](const Ref<InputAction>& action) {
        LogEvent("control_rebinding", {{"control_name", action->name}});
    });
}

// What the event says comes after what is known of the game.
void AnalyticsManager::LogEvent(const std::string& name, std::vector<AnalyticsParameter> parameters) {
    // The defaults are read at the moment of the call, so state that an event should report must
    // be updated before LogEvent is called.
    auto all = GetDefaultParameters();
    std::ranges::move(parameters, std::back_inserter(all));
    Analytics::LogEvent(name, std::move(all));
    CustomDebug::Log("[ANALYTICS] LogEvent: " + name);
}

std::vector<AnalyticsParameter> AnalyticsManager::GetDefaultParameters() const {
    const GameManager& game = Game();
    // Outside play the list is empty, without even input_type, and the save, the clock and the
    // player are not touched. An event such as save_created can therefore be logged from a menu.
    if (!game.IsPlaying) return {};
    const SaveData& save = Record();
    return {{"day", Number(game.Time->Day)},
            {"hull_tier", Number(save.HullTier())},
            {"sanity", double(game.Player->Sanity->CurrentSanity())},
            {"funds", save.Funds().ToDouble()},
            {"world_phase", Number(save.WorldPhase())},
            {"world_phase_lorn", Number(save.LORNWorldPhase())},
            {"world_phase_vex", Number(save.VEXWorldPhase())},
            {"player_location", PlaceOf(*game.Player)},
            {"input_type", inputType}};
}

void AnalyticsManager::SubscribeToGameEvents() {
    // The listener must exist before the three calls below, as each takes a plain pointer from it.
    // A second load replaces it and so lets go of the earlier one, rather than adding a second set
    // of handlers to the same listener.
    gameListener = MakeShared<Trackable>();
    NoteStory();
    NoteCatches();
    NoteBoat();
}

// Notes progress in the story: tutorial, quests, books, messages, world events and achievements.
// The handlers capture this for logging but are registered under gameListener, which decides how
// long they last.
void AnalyticsManager::NoteStory() {
    Trackable* listener = gameListener.Get();
    GameEvents& events = Events();
    events.OnTutorialStepCompleted.Add(listener, [this](TutorialStepEnum, const std::string& step) {
        LogEvent("tutorial_complete", {{"tutorial_name", step}});
    });
    events.OnQuestStateChanged.Add(listener, [this](const std::string& id, QuestState state) {
        const auto quest = Quests().GetQuestDataById(id);
        // Other state changes pass through here too, but only a start is logged; completion has an
        // event of its own. An id without quest data is skipped.
        if (quest && state == QuestState::STARTED) LogEvent("quest_started", {{"quest_name", quest->name}});
    });
    events.OnQuestCompleted.Add(
        listener, [this](const Asset<QuestData>& quest, int resolution) { OnQuestCompleted(*quest, resolution); });
    events.OnQuestStepCompleted.Add(listener, [this](const Asset<QuestStepData>& step) {
        LogEvent("quest_step_complete", {{"quest_name", step->name}});
    });
    events.OnCabinItemAdded.Add(listener, [this](const std::string& id, bool isBook) {
        LogEvent(isBook ? "book_added" : "message_added", {{"game_item_id", id}});
    });
    events.OnBookReadStarted.Add(listener, [this](const Shared<ResearchableItemInstance>& book) {
        LogEvent("book_read_started", {{"obj_name", book->id}});
    });
    events.OnBookReadCompleted.Add(listener, [this](const Shared<ResearchableItemInstance>& book) {
        LogEvent("book_read_complete", {{"obj_name", book->id}});
    });
    events.OnMessageRead.Add(listener, [this](const std::string& message) {
        LogEvent("message_read", {{"obj_name", message}});
    });
    events.OnWorldEvent.Add(listener, [this](const std::string& worldEvent) {
        LogEvent("world_event_triggered", {{"world_event_name", worldEvent}});
    });
    events.OnAchievementUnlocked.Add(listener, [this](const std::string& achievement) {
        LogEvent("achievement_unlocked", {{"achievement_name", achievement}});
    });
}

// Notes what is caught and how. Single catches go through LogCatch, so they share the same
// parameters; the quick harvest brings a whole list and builds its own.
void AnalyticsManager::NoteCatches() {
    Trackable* listener = gameListener.Get();
    GameEvents& events = Events();
    using Item = Shared<SpatialItemInstance>;
    events.OnHarvestZoneCatch.Add(listener, [this](const Item& item, const std::string& spot) {
        LogCatch("item_harvested", *item, {{"harvest_zone_id", spot}});
    });
    events.OnTrawlNetCatch.Add(listener, [this](const Item& item) { LogCatch("net_caught", *item); });
    events.OnPotCatch.Add(listener, [this](const Item& item) { LogCatch("pot_caught", *item); });
    events.OnWaterspoutCatch.Add(listener, [this](const Item& item) { LogCatch("waterspout_caught", *item); });
    events.OnQuickHarvest.Add(listener, [this](const std::vector<Item>& items, QuickHarvestGridMode mode) {
        // One event is logged for each fish, not one for the harvest: three fish and one other
        // item give three events.
        for (const Item& item : items) {
            const auto fish = item.As<FishItemInstance>();
            if (!fish) continue;
            LogEvent(
                "quick_harvest",
                {{"quick_harvest_mode", NameOf(mode)}, {"game_item_id", fish->id}, {"fish_size", double(fish->size)}});
        }
    });
    events.OnFishingSpotDepletedWithID.Add(listener, [this](const std::string& spot) {
        LogEvent("harvest_spot_depleted", {{"harvest_zone_id", spot}});
    });
}

void AnalyticsManager::NoteBoat() {
    Trackable* listener = gameListener.Get();
    GameEvents& events = Events();
    events.OnPlayerDeath.Add(listener, [this] {
        // GetDefaultParameters leaves the place out once IsPlaying is false; given here, it is
        // part of the event in either case.
        LogEvent("player_death", {{"player_location", PlaceOf(*Game().Player)}});
    });
    events.OnPlayerDamaged.Add(listener, [this] { LogEvent("player_damaged"); });
    events.OnUpgradesChanged.Add(listener, [this](const Asset<UpgradeData>& upgrade) {
        LogEvent("upgrade_changed", {{"upgrade_id", upgrade->id}});
    });
    events.OnResearchCompleted.Add(listener, [this](const Asset<SpatialItemData>& item) {
        // The event may come without an item, and then nothing is logged. Purchases below are
        // treated the same way.
        if (item) LogEvent("research_complete", {{"game_item_id", item->id}});
    });
    events.OnItemPurchased.Add(listener, [this](const Asset<SpatialItemData>& item) {
        if (item) LogEvent("item_bought", {{"game_item_id", item->id}});
    });
    events.OnPlayerAbilityToggled.Add(listener, [this](const Asset<AbilityData>& ability, bool isActive) {
        // Only switching an ability on counts as a use; switching it off is passed over.
        if (isActive) LogEvent("player_ability_used", {{"ability_name", ability->abilityKey}});
    });
    events.OnBoatColorsChanged.Add(listener, [this](int area, int colour) {
        LogEvent("boat_colours_changed", {{"boat_colour_area", Number(area)}, {"boat_colour_value", Number(colour)}});
    });
    events.OnBoatFlagChanged.Add(listener, [this](int flag) {
        LogEvent("boat_flag_changed", {{"boat_flag_value", Number(flag)}});
    });
    events.OnBoatBuntingChanged.Add(listener, [this](bool isUp) {
        LogEvent("boat_bunting_changed", {{"boat_bunting_value", Number(isUp)}});
    });
}

void AnalyticsManager::OnQuestCompleted(const QuestData& quest, int resolutionIndex) {
    std::vector<AnalyticsParameter> parameters{{"quest_name", quest.name}};
    const auto& keys = quest.resolutionKeys;
    // The range is tested before the key is looked up, so the index is not used on the list unless
    // it fits. With two keys, an index of 2 or -1 is unknown, and so is a key without a localised
    // text. The quest is still logged then, only without its resolution.
    const bool isKnown = resolutionIndex >= 0 && resolutionIndex < static_cast<int>(keys.size()) &&
                         Localisation::Find(keys[resolutionIndex]).isFound;
    // The key is sent, not the translated text, so the value is the same in every language.
    if (isKnown) parameters.push_back({"quest_resolution", keys[resolutionIndex].key});
    LogEvent("quest_complete", std::move(parameters));
}

// Builds the parameters in a fixed order: the item's id, its size if it is a fish, then what the
// caller adds, such as the harvest zone.
void AnalyticsManager::LogCatch(const std::string& name, const SpatialItemInstance& item,
                                std::vector<AnalyticsParameter> parameters) {
    std::vector<AnalyticsParameter> all{{"game_item_id", item.id}};
    // The cast gives null for an item that is not a fish, which then has no size in the event.
    if (const auto* fish = dynamic_cast<const FishItemInstance*>(&item)) {
        all.push_back({"fish_size", double(fish->size)});
    }
    std::ranges::move(parameters, std::back_inserter(all));
    LogEvent(name, std::move(all));
}

void AnalyticsManager::OnInputChanged() {
    const auto kind = Input().CurrentBindingSource();
    const auto style = Input().CurrentDeviceStyle();
    // Stays in place for any source that is neither keyboard, mouse nor device.
    inputType = "Unknown";
    if (kind == InputSourceKind::KEY || kind == InputSourceKind::MOUSE) inputType = "Keyboard";
    // The style's number is the index into styleNames, so 4 gives "PlayStation3". A number past
    // the end of the list makes at() throw, so a new style needs a new entry there.
    if (kind == InputSourceKind::DEVICE) inputType = styleNames.at(static_cast<std::size_t>(style));
    // Comes last because the event takes inputType from the defaults, and during play it then
    // names the new input.
    LogEvent("input_changed");
}

// Called directly by whoever handles the rock, not through an event.
void AnalyticsManager::LoreRockActivated(const std::string& id, bool success) {
    LogEvent("lore_rock_activated", {{"poi_id", id}, {"success", Number(success)}});
}

void AnalyticsManager::Describe(TypeBuilder<AnalyticsManager>& type) { type.Base<Component>(); }

} // namespace murkwell
