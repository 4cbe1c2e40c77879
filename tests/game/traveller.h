/*
 * Gives the long tours their steps: going to a place, mooring, asking, fishing, handing over
 * things and building. The small steps are made of Errand's and Captain's moves and console
 * commands, and the larger ones, such as FitGlass and CatchKind, are made of the small. Quests,
 * gear and distances are cut short by writing to the game's data, while talks and catches still
 * run through the game. Most steps wait at their end until the next can start, so their order and
 * waits belong together.
 */
#pragma once

#include "core/game_config_data.h"
#include "fishing/harvest_difficulty_config_data.h"
#include "fishing/harvest_poi.h"
#include "game/errand.h"
#include "game/voyage.h"
#include "items/item_manager.h"
#include "story/quest_grid_panel.h"

// Sees all waters. Only gear and distances cost him nothing.
class Traveller : public Errand {
public:
    Traveller() {
        // These quests are marked as done, so a tour starts behind them and needn't play them.
        for (const char* quest : {"smokehouse_supper", "sunken_glass", "better_gear", "full_nets"}) {
            Quests().CompleteQuest(quest, 0, true);
        }
        for (const char* command : {"time.set 1.3", "upgrade.add tier-4-hull", "upgrade.add tier-4-fishing-1",
                                    "money.add 2000", "player.immune 1", "item.add murkwell1"}) {
            game("console " + std::string(command));
        }
        const murkwell::GameConfigData& config = murkwell::Config();
        for (const auto* difficulties : {&config.FishingDifficultyConfigs, &config.MurkwellingDifficultyConfigs}) {
            // The config is const, but it holds pointers, so this changes the difficulties that
            // the game itself uses. One second for a catch keeps it well inside the wait in
            // HaulIn.
            for (const auto& [name, difficulty] : *difficulties) difficulty->secondsToPassivelyCatch = 1;
        }
    }

    void GoTo(float x, float z) {
        // Casting off comes first, or the boat would be moved while the game still holds it as
        // docked.
        if (murkwell::Game().Player->IsDocked) CastOff();
        murkwell::Game().Player->transform->SetPosition({x, 0, z});
        game("frames 60");
    }
    void Land(const std::string& dock) {
        const engine::Vector3 berth = Captain::MooringsOf(dock).dockSlots.front()->Position();
        GoTo(berth.x, berth.z - 30);
        // He is set down 30 short of the first berth and sails the rest. With the berth at z = 100
        // he starts at 70 and steers for 92.
        MoorAt({berth.x, berth.z - 30}, {berth.x, berth.z - 8});
        game("frames 60");
        // A landing may start a talk by itself, and "Cast off" can't be clicked until that is
        // heard out.
        if (murkwell::Runner().IsDialogueRunning()) Listen();
        game("until 10 'Cast off'.canBeClicked");
    }
    // For talks that end back at the dock. One that stops to ask for things needs Use, HearOut and
    // Give instead, since this would wait for "Cast off" in vain.
    void Ask(const std::string& person, const std::vector<std::string>& answers) {
        Use("'" + person + "'");
        HearOut(answers);
        game("until 10 'Cast off'.canBeClicked");
    }
    void Catch(const std::string& spot, int count = 1) {
        if (murkwell::Game().Player->IsDocked) CastOff();
        game("console tp " + spot);
        game("frames 60");
        HaulIn(count);
    }
    void HaulIn(int count) {
        // The first press opens the spot and each one in the loop lands a catch. What is caught
        // hangs in hand and must go into the hold before the next press, so the hold needs room
        // for it.
        Press("F");
        game("frames 90");
        while (count-- > 0) {
            Press("F");
            game("until 9 GridManager.currentlyHeldObject");
            EXPECT_TRUE(murkwell::Grids().QuickTransferItemToGrid(murkwell::Grids().currentlyHeldObject,
                                                                  murkwell::GridKey::INVENTORY, false));
            game("frames 30");
        }
        game("press X 0.1");
        game("frames 90");
    }
    void LookAround(float x, float z, const std::vector<std::string>& answers = {}) {
        GoTo(x, z);
        Press("F");
        HearOut(answers);
    }
    // Without the way from the hold, which other tests take.
    void Give(const std::vector<std::string>& ids, murkwell::GridKey from = murkwell::GridKey::INVENTORY) {
        // The talk must already have come to the point where the panel opens.
        game("until 3 QuestGridPanel.slidePanel.isShowing");
        game("frames 60");
        const auto panel = engine::Scenes::FindObject("/Screen/Quest Grid Panel", true);
        const auto& wanted = panel->FindChild("Slide/Content/Grid")->Get<murkwell::GridUI>()->linkedGrid;
        for (const std::string& id : ids) {
            const auto source = murkwell::Record().GetGridByKey(from);
            const auto item = std::ranges::find(source->spatialItems, id, [](const auto& one) { return one->id; });
            // A failed ASSERT leaves Give but not its caller, so the tour goes on and may report
            // further failures.
            ASSERT_NE(item, source->spatialItems.end()) << id;
            // Copied before the removal, which changes the list that the iterator points into.
            const auto given = *item;
            engine::IntVector3 place;
            ASSERT_TRUE(wanted->FindPositionForObject(given->GetItemData<murkwell::SpatialItemData>().Get(), place))
                << id;
            source->RemoveObjectFromGridData(given, true);
            wanted->AddObjectToGridData(given, place, true);
        }
        // The things were moved in the data and not by hand, so the panel is told of it here, once
        // the last one lies in its grid.
        panel->Get<murkwell::QuestGridPanel>()->OnStateChanged();
        Listen();
    }
    // Catches the glass, brings it to the harbour and hands it over. The catch has to be the given
    // id, or Give fails. It ends at the harbour, whatever dock he came from.
    void FitGlass(const std::string& spot, const std::string& id) {
        Catch(spot);
        Land("dock.harbour");
        Use("'Ebbe, harbour keeper'");
        HearOut({"About the lamp's glass …"});
        Give({id});
        WatchScene();
        Listen();
        WaitForHarbour();
    }
    // Its return type is deduced, so it has to stand above the methods that use it.
    static auto CaughtFish() {
        return murkwell::Hold().GetAllItemsOfType(murkwell::ItemType::GENERAL, murkwell::ItemSubtype::FISH);
    }
    // Chance says how much of it there is, and the largest catch needs room.
    void ThrowBackFish() {
        for (const auto& fish : CaughtFish()) murkwell::Hold().RemoveObjectFromGridData(fish, true);
    }
    // Fishes until he owns the wanted number: with one aboard and three wanted, two more. Other
    // kinds go back at once so that they don't fill the hold. After 40 tries it gives up without a
    // word, and the lack shows when the fish is asked for.
    void CatchKind(const std::string& id, const std::string& spot, int wanted = 1) {
        for (int tries = 0; tries < 40 && Owned(id) < wanted; ++tries) {
            // A spot may be fished out, so each try brings its own fish.
            Spot(spot).AddStock(1, false);
            Catch(spot);
            const auto latest = CaughtFish().back();
            if (latest->id != id) murkwell::Hold().RemoveObjectFromGridData(latest, true);
        }
    }
    static murkwell::HarvestPOI& Spot(const std::string& id) {
        for (const auto& spot : engine::Scenes::FindAll<murkwell::HarvestPOI>(true)) {
            if (spot->harvestPOIData && spot->harvestPOIData->id == id) return *spot;
        }
        // The result is a reference and can't be empty, so an unknown id has to throw.
        throw std::invalid_argument("There is no " + id);
    }
    void Build(const std::string& place, murkwell::GridKey key, const std::vector<std::string>& materials) {
        // The materials go straight into the building's grid before its panel is opened, so they
        // needn't be in the hold.
        for (const std::string& id : materials) {
            const auto kind = murkwell::Items().GetItemDataById<murkwell::SpatialItemData>(id);
            murkwell::Record().GetGridByKey(key)->FindSpaceAndAddObjectToGridData(kind.Get(), false);
        }
        Use("'" + place + "'");
        game("frames 90");
        Use("/Screen/Destinations/Construction Panel/Slide/Tabs/Panels/Recipe/Make");
        game("frames 60");
        Listen();
        game("frames 90");
        // The workshop leaves its own view open, which has to be closed before "Cast off" can be
        // clicked.
        if (place == "Workshop") Use(WayBack());
        game("until 10 'Cast off'.canBeClicked");
    }
};
