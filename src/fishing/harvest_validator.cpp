/*
 * Collects the fixed spots of the scene once, on creation, and acts on them in bulk or by id. The
 * start of the finale voyage empties the harvest spots and marks the item spots as harvested.
 * Console commands move the boat to a spot, restock one, or halve the stock of them all; those
 * that take an id go through FindSpot, which logs an unknown one.
 */
#include "fishing/harvest_validator.h"

#include <algorithm>
#include <limits>

#include "boat/player.h"
#include "boat/player_camera.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/item_poi.h"
#include "input/murkwell_input_manager.h"
#include "sea/buoyant_object.h"
#include "sea/wave_controller.h"

namespace murkwell {
namespace {

// Waves only lift what floats; a boat goes to the height at which it lies in still water.
Vector3 PlaceOfBoatAt(const HarvestPOI& spot) {
    Vector3 place = spot.Position();
    const auto& game = Game();
    if (const auto body = game.Player->object->Get<BuoyantObject>()) {
        // Replaces the height of the spot instead of adding to it: with an objectDepth of 0.5 the
        // boat goes to y -0.5, however deep the spot lies.
        place.y = -body->objectDepth;
    } else if (game.WaveController) {
        place.y += game.WaveController->HeightAt(place, 1);
    }
    return place;
}

} // namespace

void HarvestValidator::OnCreated() {
    Game().HarvestPOIManager = this;
    allHarvestPOIs = Scenes::FindAll<HarvestPOI>(true);
    allItemPOIs = Scenes::FindAll<ItemPOI>(true);
    // If two spots share an id, the lookup ends up with the later one, while FindSpot returns the
    // earlier.
    for (const auto& spot : allHarvestPOIs) harvestPOILookup[spot->Harvestable()->GetId()] = spot;
}

void HarvestValidator::OnEnabled() {
    Listen(Events().OnFinaleVoyageStarted, &HarvestValidator::OnFinaleVoyageStarted);
    // The two handlers that take an id read arguments[0] without a test, so they depend on the
    // argument count of 1 given here.
    Console::Add(this, {{"tp", &HarvestValidator::TeleportPlayerToHarvestSpot, 1, 1,
                         "teleports player to harvest spot matching the provided id"},
                        {"restock", &HarvestValidator::RestockHarvestSpot, 1, 1,
                         "fully stocks the harvest spot matching the provided id"},
                        {"deplete", &HarvestValidator::DepleteHarvestSpots, 0, 0,
                         "Depletes ALL harvest spots in the world, halving their current stock."}});
}

std::vector<std::string> HarvestValidator::GetIdsForItem(const std::string& id) const {
    std::vector<std::string> ids;
    for (const auto& spot : allHarvestPOIs) {
        // Compares the first item of a spot alone; one that has the item further down its list is
        // not reported. An id that matches nothing gives an empty list.
        const auto first = spot->Harvestable()->GetFirstHarvestableItem();
        if (first && first->id == id) ids.push_back(spot->Harvestable()->GetId());
    }
    return ids;
}

void HarvestValidator::OnFinaleVoyageStarted() {
    for (const auto& spot : allHarvestPOIs) {
        // Minus infinity outweighs any finite stock, so the current amount need not be known. The
        // null test covers spots that have gone since OnCreated.
        if (spot) spot->AddStock(-std::numeric_limits<float>::infinity(), false);
    }
    for (const auto& spot : allItemPOIs) {
        if (spot) spot->OnHarvested(true);
    }
}

// The operation is the caller's name for the log. An unknown id gives an empty reference, which
// callers must test.
Ref<HarvestPOI> HarvestValidator::FindSpot(const std::string& id, const char* operation) const {
    const auto spot = std::ranges::find_if(
        allHarvestPOIs, [&id](const auto& candidate) { return candidate->Harvestable()->GetId() == id; });
    if (spot != allHarvestPOIs.end()) return *spot;
    CustomDebug::EditorLogError(std::string("[HarvestValidator] ") + operation + "(" + id +
                                ") there is no spot with that ID.");
    return {};
}

void HarvestValidator::TeleportPlayerToHarvestSpot(const ConsoleArguments& arguments) {
    const auto spot = FindSpot(arguments[0].Text(), "TeleportPlayerToHarvestSpot");
    if (!spot) return;
    auto& game = Game();
    Transform& boat = *game.Player->transform;
    const Vector3 target = PlaceOfBoatAt(*spot);
    // Has to precede SetPosition, as the shift is measured from where the boat still is: from x 10
    // to x 110 it is 100, but after the move it would be 0.
    if (game.PlayerCamera) game.PlayerCamera->FreeLookCamera->TellWarped(boat, target - boat.Position());
    boat.SetPosition(target);
    game.Input->SetActiveActionLayer(ActionLayer::BASE);
}

void HarvestValidator::RestockHarvestSpot(const ConsoleArguments& arguments) {
    CustomDebug::EditorLog("[HarvestValidator] RestockHarvestSpot(" + arguments[0].Text() + ")");
    const auto spot = FindSpot(arguments[0].Text(), "RestockHarvestSpot");
    // Adds the whole maximum instead of the difference, which is enough from any level: a spot
    // with 2 of 5 is given 5 where 3 would do.
    if (spot) spot->AddStock(spot->MaxStock(), true);
}

void HarvestValidator::DepleteHarvestSpots() {
    CustomDebug::EditorLog("[HarvestValidator] DepleteHarvestSpots()");
    for (const auto& spot : allHarvestPOIs) {
        // A stock of 4 becomes 2, and 1 becomes 0.5, which HarvestPOIDataModel no longer counts as
        // harvestable. Running the command again halves what is left.
        if (spot) spot->AddStock(spot->Stock() * -0.5f, false);
    }
}

// Registers no fields, since OnCreated builds the lists from the scene.
void HarvestValidator::Describe(TypeBuilder<HarvestValidator>& type) { type.Base<Component>(); }

} // namespace murkwell
