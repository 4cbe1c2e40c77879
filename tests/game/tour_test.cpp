#include "core/game_config_data.h"
#include "fishing/harvest_difficulty_config_data.h"
#include "fishing/harvest_poi.h"
#include "game/errand.h"
#include "game/voyage.h"
#include "items/item_manager.h"
#include "story/quest_grid_panel.h"

using namespace murkwell;

namespace {

// Sees all waters. Only gear and distances cost him nothing.
class Traveller : public Errand {
public:
    Traveller() {
        for (const char* quest : {"smokehouse_supper", "sunken_glass", "better_gear", "full_nets"}) {
            Quests().CompleteQuest(quest, 0, true);
        }
        for (const char* command : {"time.set 1.3", "upgrade.add tier-4-hull", "upgrade.add tier-4-fishing-1",
                                    "money.add 2000", "player.immune 1", "item.add murkwell1"}) {
            game("console " + std::string(command));
        }
        const GameConfigData& config = *Game().GameConfigData;
        for (const auto* difficulties : {&config.FishingDifficultyConfigs, &config.MurkwellingDifficultyConfigs}) {
            for (const auto& [name, difficulty] : *difficulties) difficulty->secondsToPassivelyCatch = 1;
        }
    }

    void GoTo(float x, float z) {
        if (Game().Player->IsDocked) CastOff();
        Game().Player->transform->SetPosition({x, 0, z});
        game("frames 60");
    }
    void Land(const std::string& dock) {
        const engine::Vector3 berth = Captain::MooringsOf(dock).dockSlots.front()->Position();
        GoTo(berth.x, berth.z - 30);
        MoorAt({berth.x, berth.z - 30}, {berth.x, berth.z - 8});
        game("frames 60");
        if (Game().DialogueRunner->IsDialogueRunning()) Listen();
        game("until 10 'Cast off'.canBeClicked");
    }
    void Ask(const std::string& person, const std::vector<std::string>& answers) {
        Use("'" + person + "'");
        HearOut(answers);
        game("until 10 'Cast off'.canBeClicked");
    }
    void Catch(const std::string& spot, int count = 1) {
        if (Game().Player->IsDocked) CastOff();
        game("console tp " + spot);
        game("frames 60");
        Press("F");
        game("frames 90");
        while (count-- > 0) {
            Press("F");
            game("until 9 GridManager.currentlyHeldObject");
            EXPECT_TRUE(Game().GridManager->QuickTransferItemToGrid(Game().GridManager->currentlyHeldObject,
                                                                    GridKey::INVENTORY, false));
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
    void Give(const std::vector<std::string>& ids, GridKey from = GridKey::INVENTORY) {
        game("until 3 QuestGridPanel.slidePanel.isShowing");
        game("frames 60");
        const auto panel = engine::Scenes::FindObject("/Screen/Quest Grid Panel", true);
        const auto& wanted = panel->FindChild("Slide/Content/Grid")->Get<GridUI>()->linkedGrid;
        for (const std::string& id : ids) {
            const auto source = Save().GetGridByKey(from);
            const auto item = std::ranges::find(source->spatialItems, id, [](const auto& one) { return one->id; });
            ASSERT_NE(item, source->spatialItems.end()) << id;
            const auto given = *item;
            IntVector3 place;
            ASSERT_TRUE(wanted->FindPositionForObject(given->GetItemData<SpatialItemData>().Get(), place)) << id;
            source->RemoveObjectFromGridData(given, true);
            wanted->AddObjectToGridData(given, place, true);
        }
        panel->Get<QuestGridPanel>()->OnStateChanged();
        Listen();
    }
    void FitGlass(const std::string& spot, const std::string& id) {
        Catch(spot);
        Land("dock.harbour");
        Use("'Harbour keeper'");
        HearOut({"About the lamp's glass …"});
        Give({id});
        game("press Escape 1.5"); // enough of the lamp
        Listen();
        WaitForHarbour();
    }
    // Chance says how much of it there is, and the largest catch needs room.
    void ThrowBackFish() {
        for (const auto& fish : Save().Inventory().GetAllItemsOfType(ItemType::GENERAL, ItemSubtype::FISH)) {
            Save().Inventory().RemoveObjectFromGridData(fish, true);
        }
    }
    void CatchKind(const std::string& id, const std::string& spot, int wanted = 1) {
        for (int tries = 0; tries < 12 && Owned(id) < wanted; ++tries) {
            Spot(spot).AddStock(1, false);
            Catch(spot);
        }
    }
    static HarvestPOI& Spot(const std::string& id) {
        for (const auto& spot : engine::Scenes::FindAll<HarvestPOI>(true)) {
            if (spot->harvestPOIData && spot->harvestPOIData->id == id) return *spot;
        }
        throw std::invalid_argument("There is no " + id);
    }
    void Build(const std::string& place, GridKey key, const std::vector<std::string>& materials) {
        for (const std::string& id : materials) {
            const auto kind = Game().ItemManager->GetItemDataById<SpatialItemData>(id);
            Save().GetGridByKey(key)->FindSpaceAndAddObjectToGridData(kind.Get(), false);
        }
        Use("'" + place + "'");
        game("frames 90");
        Use("/Screen/Destinations/Construction Panel/Slide/Tabs/Panels/Recipe/Make");
        game("frames 60");
        Listen();
        game("frames 90");
        if (place == "Workshop") Use(WayBack());
        game("until 10 'Cast off'.canBeClicked");
    }
};

void BlastTheCliffs(Traveller& traveller) {
    traveller.TalkTo("Harbour keeper");
    traveller.Land("dock.cliffs");
    traveller.Ask("Smith", {"I'll let you hammer."});
    traveller("console item.add explosives");
    traveller.LookAround(403, 131, {"Set a charge"});
    traveller("until 9 MurkwellDialogueRunner.IsDialogueRunning = false");
    traveller.FitGlass("spot.glass-2", "relic2");
    EXPECT_EQ(traveller.StepOf("three_lights"), "three_lights_ask");
}

void PutTheMouthToSleep(Traveller& traveller) {
    traveller("console item.add rod3");
    traveller.Land("dock.sound");
    traveller.Ask("Doctor", {"Thank you, Doctor."});
    traveller("console time.set 1.5");
    traveller.CatchKind("glowing-octopus", "spot.sound");
    traveller("console time.set 1.9");
    traveller.CatchKind("aurora-jellyfish", "spot.rim");
    traveller.CatchKind("firefly-squid", "spot.rim");
    traveller.Land("dock.sound");
    traveller.Use("'Doctor'");
    traveller.HearOut({"I've got something that shines."});
    traveller.Give({"glowing-octopus", "firefly-squid", "aurora-jellyfish"});
    traveller.Use("'Start the machine.'");
    traveller.HearOut({"Thank you, Doctor."});
    traveller.FitGlass("spot.glass-3", "relic3");
}

void FireTheMortar(Traveller& traveller) {
    traveller.Land("dock.knotwood");
    traveller.Ask("Soldier", {"Carry on, Private."});
    traveller("console item.add sleeper-shark");
    traveller.LookAround(-593, -7, {"Hang fish on the hook"});
    traveller.Give({"sleeper-shark"});
    traveller("frames 900");
    traveller.FitGlass("spot.glass-4", "relic4");
}

void LightTheAltars(Traveller& traveller) {
    traveller("console item.remove rod3");
    for (const char* thing : {"rod4", "cloth", "lumber", "lumber"}) traveller("console item.add " + std::string(thing));
    traveller.Land("dock.smithies");
    traveller.Ask("Hermit", {"It's getting warm in here."});
    traveller.CatchKind("vent-goby", "spot.vents");
    traveller.LookAround(-411, -563);
    traveller.Give({"cloth"});
    traveller.LookAround(-494, -563);
    traveller.Give({"lumber", "lumber"});
    traveller.LookAround(-349, -643);
    traveller.Give({"vent-goby"});
    traveller.FitGlass("spot.glass-5", "relic5");
    EXPECT_EQ(traveller.Save().WorldPhase(), 4);
}

void StopThePump(Traveller& traveller) {
    traveller.Land("dock.pump");
    traveller.Ask("Foreman", {"I'm clocking out."});
    traveller.Build(
        "Mooring Deck", GridKey::VEX_RIG_BASE,
        {"crate", "lumber", "lumber", "lumber", "lumber", "scrap", "scrap", "scrap", "scrap", "wire", "wire"});
    traveller.Build("Workshop", GridKey::VEX_FACTORY_TIER_1, {"scrap", "scrap", "scrap", "metal", "metal"});
    traveller.Build("Watchtowers", GridKey::VEX_DEFENSES_TIER_1, {"scrap", "scrap", "scrap", "metal", "metal"});
    traveller("console item.add vex-net1");
    traveller.Game().GameConfigData->oozeCollectionCoefficient = 2;
    traveller.GoTo(134, -500);
    traveller.ChooseAbility("Trawl");
    traveller("press Mouse.Right 0.1");
    traveller.SailTo(190, -495, 9);
    traveller.SailTo(140, -490, 9);
    traveller.Land("dock.pump");
    traveller.Use("'Foreman'");
    traveller.HearOut({"About the canisters …"});
    traveller.Give({"canister", "canister", "canister"}, GridKey::VEX_NET_1);
    EXPECT_EQ(traveller.StepOf("pump_nine"), "done");
}

void OpenWhitehollow(Traveller& traveller) {
    traveller.Land("dock.harbour");
    traveller.Land("dock.cliffs");
    traveller.Ask("Smith", {"I'll let you hammer."});
    for (const auto& [x, z] : {std::pair{250, 190}, {-20, 480}, {-645, -10}}) {
        traveller.GoTo(static_cast<float>(x), static_cast<float>(z));
        traveller.Press("F");
        traveller("frames 60");
    }
    traveller.Land("dock.cliffs");
    traveller.Ask("Smith", {"I'll let you hammer."});
    traveller.Land("dock.lorn-south");
    traveller.Ask("Ice walker", {"I can't feel my feet."});
    traveller("console item.remove rod4");
    traveller("console item.add rod5");
    traveller.CatchKind("icefish", "spot.shelf", 3);
    traveller.GoTo(545, 598);
    traveller.SailTo(549, 606, 6);
    traveller.Press("F");
    traveller.HearOut({"Give it fish"});
    traveller.Give({"icefish", "icefish", "icefish"});
    traveller.LookAround(480, 585);
    traveller.Listen(); // after what there is to see
    traveller.ThrowBackFish();
    traveller.Catch("spot.squid");
    traveller.Land("dock.lorn-south");
    traveller.Ask("Ice walker", {});
    EXPECT_EQ(traveller.StepOf("white_gate"), "done");
}

} // namespace

TEST(Tour, LeadsThroughAllWatersToTheLastNight) {
    Traveller traveller;
    BlastTheCliffs(traveller);
    PutTheMouthToSleep(traveller);
    FireTheMortar(traveller);
    LightTheAltars(traveller);
    StopThePump(traveller);
    OpenWhitehollow(traveller);
    traveller.Land("dock.harbour");
    traveller.Use("'Harbour keeper'");
    traveller.HearOut({"Hang the glasses on the buoys."});
    traveller.Listen(); // it is the longest talk of all
    traveller.WaitForHarbour();
    EXPECT_EQ(traveller.StepOf("last_night"), "last_night_door");
}
