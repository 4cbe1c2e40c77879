/*
 * Reads the game's real content and checks that its parts fit together: names used in talks, map
 * markers of quest steps, and the grids of quests. For the talks, sets of known names are gathered
 * from the assets and handed to a check that returns its complaints; the other tests go through
 * the assets themselves and name the one at fault. Each test registers the game's types before the
 * engine opens the content.
 */
#include <set>

#include "abilities/ability_data.h"
#include "core/application_events.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/audio/audio_clip.h"
#include "engine/dialogue/dialogue_check.h"
#include "engine/objects/scene_object.h"
#include "game/content_walk.h"
#include "items/grid_configuration.h"
#include "items/item_data.h"
#include "sea/weather_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_data.h"
#include "story/quest_grid_config.h"
#include "story/speaker_data.h"
#include "support/test_game.h"
#include "types.h"
#include "windows/map_marker_data.h"

using namespace murkwell;

namespace {

// Addresses and names are gathered apart because talks use both: clips go by address, items and
// quests by name.
template <class T>
Set<std::string> AddressesOf() {
    Set<std::string> found;
    for (const auto& asset : Assets::GetAll<T>()) found.Add(asset->address);
    return found;
}

template <class T>
Set<std::string> NamesOf() {
    Set<std::string> found;
    for (const auto& asset : Assets::GetAll<T>()) found.Add(asset->name);
    return found;
}

// What talks can visit: nodes, and answers.
Set<std::string> PlacesInTalks() {
    Set<std::string> places;
    for (const auto& script : Assets::GetAll<DialogueScript>()) {
        for (const auto& node : script->nodes) places.Add(node.name);
        for (const auto& line : script->lines) places.Add(line.id);
    }
    return places;
}

// Whatever content names may be a node that a scene, a dock or a sound starts.
Set<std::string> TextsOfContent() {
    Set<std::string> texts;
    ContentWalk([&](const ContentValue& value) {
        // The kind has to be checked before the cast, since the value comes as an untyped pointer.
        // Any string is taken, whatever its field means, so a node counts as started as soon as
        // some text equals its name.
        if (value.type.kind == ValueKind::STRING) texts.Add(*static_cast<const std::string*>(value.value));
    });
    return texts;
}

// Ties each word of the scripts to the things its argument may name. A new word that takes a name
// belongs in the list with the matching set.
void NameThings(DialogueNames& names) {
    names.starts = TextsOfContent();
    const auto add = [&](std::initializer_list<const char*> words, const Set<std::string>& things) {
        // Assigns rather than adds, so a word that stood in two lists would keep only the later
        // set.
        for (const char* word : words) names.things[word] = things;
    };
    add({"AddItemById", "AddItemToGrid", "SellItemById", "RemoveItemById", "RemoveItemByIdInInventoryAndStorage",
         "RemoveFishByIdAndCondition", "GetCanAffordItemById", "GetNumItemInInventoryById",
         "GetNumItemInInventoryAndStorageById", "GetNumItemInInventoryAndNetById", "GetNumItemInStorageById",
         "GetNumItemAnywhereById", "GetNumFishByIdAndCondition", "GetNumItemInGridById", "GetHasSpaceForItem",
         "GetNumItemsSoldById", "GetHasEverOwnedItem"},
        NamesOf<ItemData>());
    add({"GetIsQuestInactive", "GetIsQuestAvailable", "GetIsQuestStarted", "GetIsQuestCompleted",
         "GetIsQuestCanBeStarted", "GetIsQuestInProgress", "SetQuestAvailable", "SetQuestStarted",
         "SetQuestStartedSilent", "SetQuestCompleted", "SetQuestCompletedWithResolution"},
        NamesOf<QuestData>());
    add({"GetIsQuestStepActive", "GetIsQuestStepCompleted", "SetQuestStepCompleted", "SetQuestStepCompletedSilent"},
        NamesOf<QuestStepData>());
    add({"ShowQuestGrid", "ClearQuestGrid", "SellAllItemsInQuestGrid"}, NamesOf<QuestGridConfig>());
    add({"AddMapMarker", "RemoveMapMarker"}, NamesOf<MapMarkerData>());
    add({"UnlockAbility"}, NamesOf<AbilityData>());
    // Visits are asked for by node or by answer, so the set comes from the scripts and not from a
    // kind of asset.
    add({"GetHasVisitedNode"}, PlacesInTalks());
    add({"PlayClip", "PlayLoopingDialogueAudio"}, AddressesOf<AudioClip>());
    add({"ChangeWeather"}, NamesOf<WeatherData>());
}

} // namespace

TEST(Talks, NameOnlyWhatIsThere) {
    AddGameTypes();
    // A relative path: the test has to be run from two levels below the folder that holds the
    // content.
    TestEngine engine("../../content");
    engine.TakeErrors(); // of the game's start, which this test leaves out
    const auto managers = SceneObject::Make("Managers");
    managers->Add<ApplicationEvents>();
    managers->Add<GameManager>();
    const auto runner = managers->Add<MurkwellDialogueRunner>();

    DialogueNames names;
    names.laterOperations = {"ActivateBanishMachine", "EnableBadFinalePOI",     "EnableGoodFinalePOI",
                             "PlayBadFinaleCutscene", "PlayGoodFinaleCutscene", "SetAchievementState",
                             "ToggleDSAltarFlame",    "ToggleLookAtFinaleVCam", "TogglePointToFinalePOI",
                             "TogglePortraitVFX",     "UnlockPlayerMovement"};
    // Speakers are known by the keys of the lookup tables, so these are what a talk may use, not
    // the names of the speaker assets.
    for (const auto& lookup : Assets::GetAll<SpeakerDataLookup>()) {
        for (const auto& [name, speaker] : lookup->lookupTable) names.speakers.Add(name);
    }
    NameThings(names);
    EXPECT_THAT(CheckDialogue(*runner, names), testing::IsEmpty());
}

TEST(QuestSteps, AreOnTheMap) {
    AddGameTypes();
    TestEngine engine("../../content");
    engine.TakeErrors();
    // The comparison works both ways: other steps need a marker, and these three must have none.
    // Whoever gives one of them a marker has to take it off this list.
    const std::set<std::string> markedBySubquests{"white_gate_blade", "white_gate_teeth", "white_gate_parts"};
    for (const auto& step : Assets::GetAll<QuestStepData>()) {
        EXPECT_EQ(step->mapMarkersToAddOnStart.empty(), markedBySubquests.contains(step->name)) << step->name;
    }
}

// Whatever is left in a grid that isn't saved is lost. That may be what the player is warned of; and where only one
// thing fits, it is no loss, since the grid is complete with it.
TEST(QuestGrids, KeepWhatLiesInThem) {
    AddGameTypes();
    TestEngine engine("../../content");
    engine.TakeErrors();
    const auto& layouts = Assets::Get<GameConfigData>("config")->gridConfigs;
    for (const auto& grid : Assets::GetAll<QuestGridConfig>()) {
        EXPECT_TRUE(grid->isSaved || grid->questGridExitMode == QuestGridExitMode::RISK_ITEM_LOSS ||
                    grid->gridConfiguration->mainItemData)
            << grid->address;
        // Null if no layout has this key. That is no fault for a grid that isn't saved; a saved
        // one must find its own configuration there, and the null test comes first so that a
        // missing key fails the test instead of crashing it.
        const auto* layout = layouts.Find(grid->gridKey);
        if (grid->isSaved) {
            EXPECT_TRUE(layout && *layout == grid->gridConfiguration) << grid->address;
        }
    }
}
