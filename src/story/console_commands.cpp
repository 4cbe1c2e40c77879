/*
 * Lets a developer change or inspect the running game from the console. AddTerminalCommands binds
 * each command name to one of the handlers here, which read their arguments by position and pass
 * them on to the dialogue runner, the save record, the item manager or the grids. Handlers that
 * change the record directly raise the matching game event themselves where one is wanted, after
 * the change. The item commands share AddItems, which also sets a fish size on the item manager
 * for the length of one command.
 */
#include <algorithm>

#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/console/console.h"
#include "hold/grid_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "story/item_counts.h"
#include "story/murkwell_dialogue_runner.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"
#include "windows/map_marker_data.h"

// The developer's commands for what talks do.
namespace murkwell {
namespace {

using Arguments = ConsoleArguments;

// Takes the first argument without checking that there is one, so a command whose handler calls
// this must be registered with a minimum of at least 1.
const std::string& Id(const Arguments& arguments) { return arguments[0].Text(); }
// 'catch eel' gives 1 and 'catch eel 3' gives 3. Zero and negative numbers are passed on as they
// are.
int CountOrOne(const Arguments& arguments) { return arguments.size() > 1 ? arguments[1].Int() : 1; }

void DebugAddMarker(const Arguments& arguments) { Runner().SetTemporalMarker(Id(arguments), true); }

void DebugShowMarker(const Arguments& arguments) {
    const std::string& id = Id(arguments);
    const auto marker = Record().GetTemporalMarkerById(id);
    // An unknown id ends here with a message, before the marker is dereferenced and the hours and
    // days are asked for.
    if (!marker) return Console::PrintMissing("temporal marker", arguments[0]);
    CustomDebug::EditorLog("[TemporalMarker] id: " + id + ", set: " + Decimal(marker->timeAndDay).ToText() +
                           ", hours since: " + std::to_string(Runner().GetHoursSinceTemporalMarker(id)) +
                           ", days since: " + std::to_string(Runner().GetDaysSinceTemporalMarker(id)));
}

// The sign is kept, so a negative amount is how money is taken away.
void DebugChangeFunds(const Arguments& arguments) { Runner().ChangeFunds(Decimal(arguments[0].Float())); }

// The size is the third argument, so a quantity has to be given to reach it: 'item.add eel 2 0.9'
// means two eels with 0.9 as the size.
void AddItems(const Arguments& arguments, SerializableGrid& grid) {
    const int quantity = CountOrOne(arguments);
    // This is state on the item manager and not a parameter of the call below, so it must be set
    // before the item is created.
    if (arguments.size() > 2) Items().DebugNextFishSize = arguments[2].Float();
    // This id goes through the grid manager, by a call that takes neither a grid nor a quantity.
    if (Id(arguments) == "dark-splash") {
        Grids().TryAddDarkSplashToInventory();
    } else {
        Runner().AddItemById(Id(arguments), grid, quantity);
    }
    // Puts back the value for no forced size. Without it the size typed here would still be set
    // when later fish are created. Both branches must come through this line, so an early return
    // above would need its own reset.
    Items().DebugNextFishSize = -1;
}

void DebugAddItemInventory(const Arguments& arguments) { AddItems(arguments, Hold()); }
void DebugAddItemStorage(const Arguments& arguments) { AddItems(arguments, Record().Storage()); }
void DebugAddItemOverflowStorage(const Arguments& arguments) { AddItems(arguments, Record().OverflowStorage()); }
void DebugAddItemNet(const Arguments& arguments) {
    // Without an equipped net the command does nothing and prints nothing.
    if (Record().EquippedTrawlNetInstance()) AddItems(arguments, Record().TrawlNet());
}

// Expects the id of a fish: the data is used without a null check, and DebugCatch has looked the
// id up beforehand.
void CatchOne(const std::string& id) {
    const auto fish =
        Items().CreateFishItem(id, FishAberrationGenerationMode::RANDOM_CHANCE, false, FishSizeGenerationMode::ANY, 1);
    const auto data = fish->GetItemData<SpatialItemData>();
    IntVector3 position;
    // The position is filled in by this call and counts only if it returns true. With no room the
    // fish is dropped here, so neither the event nor the notification speaks of a catch that did
    // not happen.
    if (!Hold().FindPositionForObject(data.Get(), position)) return;
    Items().AddObjectToInventory(fish, position, true);
    // Raised after the fish is in the inventory, so that listeners who look there find it.
    Events().TriggerFishCaught();
    Screens().ShowNotificationWithItemName(NotificationType::ITEM_ADDED, "notification.item-added", data->itemNameKey,
                                           ColourOf(MurkwellColorTypeEnum::POSITIVE));
}

void DebugCatch(const Arguments& arguments) {
    const std::string& id = Id(arguments);
    // Checked once before the loop, so a mistyped id gives a single error however large the count
    // is, and CatchOne can rely on the id.
    if (!Items().GetItemDataById<FishItemData>(id)) {
        return CustomDebug::EditorLogError("[ItemManager] CreateItem() invalid itemId '" + id + "'");
    }
    const int count = CountOrOne(arguments);
    // Room is searched anew for each fish. With 'catch eel 3' and space for two, two are added and
    // the third round ends quietly; a count of 0 or less catches nothing.
    for (int caught = 0; caught < count; ++caught) CatchOne(id);
}

// A quantity of -1 is passed on unchanged; by the command's help text it stands for all of them.
void DebugRemoveItem(const Arguments& arguments) { Runner().RemoveItemById(Id(arguments), CountOrOne(arguments)); }

void DebugNumItems(const Arguments& arguments) {
    CustomDebug::EditorLog("Num " + Id(arguments) + ": " + std::to_string(ItemCounts::InInventory(Id(arguments))));
}

void DebugCanFitItem(const Arguments& arguments) {
    CustomDebug::EditorLog("Has space for item id: " + Id(arguments) + "? " +
                           Written(Runner().GetHasSpaceForItem(Id(arguments))));
}

void DebugAddMapMarker(const Arguments& arguments) {
    const auto& markers = Game().DataLoader->allMapMarkers;
    const auto isMeant = [&](const auto& marker) { return marker->name == Id(arguments); };
    // Only names found among the loaded markers get into the save record. Removing has no such
    // test, so a marker can be taken out of the record even if the loaded data no longer has it.
    if (std::ranges::none_of(markers, isMeant)) return Console::PrintMissing("map marker", arguments[0]);
    Record().AddMapMarker(Id(arguments), false);
}
void DebugRemoveMapMarker(const Arguments& arguments) { Record().RemoveMapMarker(Id(arguments)); }

void DebugVisitNode(const Arguments& arguments) {
    // The node is recorded before the event goes out, so listeners already find it among the
    // visited ones.
    Record().visitedNodes.Add(Id(arguments));
    Events().TriggerNodeVisited(Id(arguments));
}

void DebugSetWorldPhase(const Arguments& arguments) {
    Record().SetWorldPhase(arguments[0].Int());
    // The event carries the phase as read back from the record, not the typed number, so listeners
    // get what was really stored. The two commands below raise no event of their own here.
    Events().TriggerWorldPhaseChanged(Record().WorldPhase());
}
void DebugSetLornWorldPhase(const Arguments& arguments) { Record().SetLORNWorldPhase(arguments[0].Int()); }
void DebugSetVexWorldPhase(const Arguments& arguments) { Runner().SetVexWorldPhase(arguments[0].Int()); }

// Reads two arguments unchecked, which is why the table asks for exactly 2: the area, then the
// colour.
void DebugChangeBoatColor(const Arguments& arguments) {
    Runner().ChangeBoatColor(arguments[0].Int(), arguments[1].Int());
}
void DebugChangeBoatFlag(const Arguments& arguments) { Runner().ChangeBoatFlag(arguments[0].Int()); }
void DebugChangeBoatBunting(const Arguments& arguments) { Runner().ChangeBoatBunting(arguments[0].Int()); }
void DebugChangeBoatHorn(const Arguments& arguments) { Runner().ChangeBoatHorn(arguments[0].Int()); }

// The ids are written out by hand, so one that changes in the item data must be changed here as
// well, and new books or messages have to be added. Each is given once.
void DebugAddAllCabinItems(const Arguments&) {
    for (const char* id :
         {"message-1",           "message-2",      "message-3",        "message-4",      "message-5",
          "message-6",           "message-7",      "message-8",        "message-9",      "message-10",
          "message-fisherman-1", "message-lorn-1", "message-lorn-2",   "message-lorn-3", "message-lorn-4",
          "message-lorn-5",      "message-lorn-6", "message-lorn-7",   "message-lorn-8", "message-lorn-9",
          "book-barter-1",       "book-barter-2",  "book-ecology-1",   "book-ecology-2", "book-equip-1",
          "book-equip-2",        "book-fishing-1", "book-fishing-2",   "book-speed-1",   "book-speed-2",
          "book-sanity-1",       "book-sanity-2",  "book-aberration-1"})
        Runner().AddItemById(id, Hold(), 1);
}

} // namespace

// Each row holds the name, the handler, the fewest and the most arguments, and the help text. The
// minimum must cover whatever the handler reads without asking for the size, and the maximum must
// leave room for its optional arguments: item.add takes 1 to 3, for id, quantity and size. The
// handlers are free functions and reach the runner through Runner(), so this is passed only as the
// owner of the commands.
void MurkwellDialogueRunner::AddTerminalCommands() {
    Console::Add(
        this,
        {{"func.addmarker", DebugAddMarker, 1, 1, "Adds a temporal marker with a string id"},
         {"func.showmarker", DebugShowMarker, 1, 1, "Displays info about a temporal marker with a string id"},
         {"money.add", DebugChangeFunds, 1, 1, "Changes money e.g. 'money.add -10' removes $10"},
         {"item.add", DebugAddItemInventory, 1, 3,
          "Adds an item with a string id to player's inventory. Optional quantity param. Optional size param. e.g. "
          "'item.add eel 2 0.9'"},
         {"item.addstore", DebugAddItemStorage, 1, 3,
          "Adds an item with a string id to storage. Optional quantity param. Optional size param. e.g. 'item.addstore "
          "eel 2 0.9'"},
         {"item.addover", DebugAddItemOverflowStorage, 1, 3,
          "Adds an item with a string id to overflow storage. Optional quantity param. Optional size param. e.g. "
          "'item.addstore eel 2 0.9'"},
         {"item.addnet", DebugAddItemNet, 1, 3,
          "Adds an item with a string id to the player's trawl net. Optional size param. e.g. 'item.addnet eel 0.9'"},
         {"catch", DebugCatch, 1, 2,
          "Catches an item as though it was caught from a fishing spot. Optional quantity e.g. 'catch eel 1'"},
         {"item.remove", DebugRemoveItem, 1, 2,
          "Removes a number of items with a string id and quantity (-1 for ALL). e.g. 'item.remove eel 2'"},
         {"func.numitem", DebugNumItems, 1, 1, "Counts owned items with a string id"},
         {"func.canfititem", DebugCanFitItem, 1, 1,
          "Checks to see if an item with a string id can fit in the player's inventory"},
         {"marker.add", DebugAddMapMarker, 1, 1, "Adds a map marker by id e.g. 'marker.add relic1'"},
         {"marker.remove", DebugRemoveMapMarker, 1, 1, "Removes a map marker by id e.g. 'marker.remove relic1'"},
         {"node.visit", DebugVisitNode, 1, 1, "Adds a node id to the list of visited dialogue nodes."},
         {"world.phase", DebugSetWorldPhase, 1, 1, "Sets world phase e.g. 'world.phase 1'"},
         {"world.phase-lorn", DebugSetLornWorldPhase, 1, 1, "Sets LORN world phase e.g. 'world.phase-lorn 1'"},
         {"world.phase-vex", DebugSetVexWorldPhase, 1, 1, "Sets VEX world phase e.g. 'world.phase-vex 1'"},
         {"boat.color", DebugChangeBoatColor, 2, 2, "Changes boat color <area: 0 - 1> <color: 0 - 7>."},
         {"boat.flag", DebugChangeBoatFlag, 1, 1, "Changes boat flag <style: 0 - 7>."},
         {"boat.bunting", DebugChangeBoatBunting, 1, 1, "Changes boat bunting <enabled: 0 - 1> ."},
         {"boat.horn", DebugChangeBoatHorn, 1, 1, "Changes boat horn <pitch: 0 - 2>."},
         {"item.add-all-cabin", DebugAddAllCabinItems, 0, 0, "Adds all books and messages to cabin."}});
}

} // namespace murkwell
