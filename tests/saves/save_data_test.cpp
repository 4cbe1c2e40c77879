/*
 * Puts SaveData, the record of one game, through its life: copied from a template, written to a
 * byte stream and read back, repaired by Init(), then queried and changed. The tests that need a
 * running game build a Harbour first, then work on the record that Record() returns. Init() is the
 * step that mends a loaded record, so several tests call it twice: a second pass over its own
 * result must change nothing.
 */
#include "engine/reflection/copying.h"
#include "engine/reflection/json.h"
#include "engine/reflection/stream.h"
#include "engine/reflection/type_builder.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "support/harbour.h"
#include "windows/map_marker_data.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

template <class Record>
Shared<Record> ReadBack(const Record& record) {
    // The same type info goes into the writer and the reader, which is what makes the unchecked
    // static_pointer_cast valid.
    const auto bytes = WriteStream(TypeInfoOf<Record>(), &record);
    return Shared<Record>(std::static_pointer_cast<Record>(ReadStream(TypeInfoOf<Record>(), bytes)));
}

// Has to move every field of SaveData away from its default, because the stream test compares each
// one with a default-built record. A new field therefore needs a line here, or that test names it
// as not tested.
void FillEveryMember(Harbour& harbour) {
    SaveData& save = Record();
    const auto fish = harbour.Put<FishItemInstance>("cod", 0, 1);
    fish->isInfected = true;
    fish->SetIsOnDamagedCell(true);
    harbour.Put("dmg", 0, 2);
    save.ForbidSave = true;
    save.StampSaveTime();
    save.dockSlotIndex = 1;
    save.SetSanity(0.5f);
    save.SetWeather("storm");
    save.eventHistory["whale"] = 2.5f;
    save.visitedNodes.Add("Keeper_Root");
    save.questEntries["lost-cargo"] = MakeShared<SerializedQuestEntry>(
        SerializedQuestEntry{"lost-cargo", QuestState::STARTED, "bring", {"search"}, 1, true});
    save.RecordTemporalMarker("arrival", 1.5f, false);
    save.RecordItemTransaction("cod", true);
    save.RecordShopVisit("market", 3);
    save.RecordShopTransaction("market", 3, *Decimal::Parse("12.50"));
    save.availableDestinations.Add("shipwright");
    save.availableSpeakers.Add("keeper");
    Items().AddItemById("book-barter-1", nullptr, true);
    Items().SetItemSeen(fish);
    save.RecordFishSize(*harbour.Kind<FishItemData>("cod"), 0.75f);
    save.harvestSpotStocks["reef"] = 3;
    save.SetUpgradeOwned(Game().UpgradeManager->GetUpgradeDataById("rear-1"), true);
    save.AdjustResearchProgress(*harbour.Kind<SpatialItemData>("murkwell1"), 2);
    save.abilityHistory["banish"] = 1;
    save.abilityToggleStates["lights"] = true;
    save.mapMarkers.push_back(MakeShared<SerializedMapMarker>(SerializedMapMarker{"wreck", true}));
    // The arrow goes through a pointer that may be null in a SaveData. A Harbour's record has its
    // list of stamps, though the template it starts from has none.
    save.mapStamps->push_back(MakeShared<SerializedMapStamp>(SerializedMapStamp{2, 10, -4}));
    save.AddHarvestPOIMarker("reef");
    save.serializedCrabPotPOIs.push_back(MakeShared<SerializedCrabPotPOIData>());
    save.serializedCrabPotPOIs.back()->deployableItemId = "pot";
    // The nested grid starts as a null pointer that would show nothing of how a grid is stored, so
    // the entry gets one of its own.
    save.serializedCrabPotPOIs.back()->grid = MakeShared<SerializableGrid>();
}

} // namespace

TEST(SaveData, ComesBackFromItsStreamWithEveryMember) {
    Harbour harbour;
    FillEveryMember(harbour);
    // Built by the default constructor and not from the template, so it shows what a field holds
    // when nobody has set it.
    SaveData empty;
    for (const FieldInfo& field : TypeInfoOf<SaveData>().fields) {
        // Comparing JSON text works for any field type, as the field's type info and its address
        // in the record are enough. Equal text means that the field still has its default, and
        // losing it in the stream would go unnoticed.
        EXPECT_NE(WriteJson(field.type(), field.In(&Record())), WriteJson(field.type(), field.In(&empty)))
            << field.name << " isn't tested";
    }
    const auto read = ReadBack(Record());
    std::string difference;
    EXPECT_TRUE(AreEqual(Record(), *read, &difference)) << difference;
    // The fish has to come back as a FishItemInstance, not merely as an item with equal base
    // members, or As() would find no fish to ask.
    EXPECT_TRUE(read->grids[GridKey::INVENTORY]->spatialItems.back().As<FishItemInstance>()->GetIsOnDamagedCell());
}

// Stored games have them under these names, in this order.
TEST(SaveData, KeepsTheNamesOfItsFormat) {
    std::vector<std::string> names;
    for (const FieldInfo& field : TypeInfoOf<SaveData>().fields) names.push_back(field.storedName);
    // ElementsAre checks number and order as well as spelling, so adding, dropping, moving or
    // renaming a stored field fails here. The stored name may differ from the member's, as the
    // first entry does for ForbidSave.
    EXPECT_THAT(names,
                ElementsAre("<ForbidSave>k__BackingField", "lastSavedTime", "version", "dockId", "dockSlotIndex",
                            "grids", "decimalVariables", "intVariables", "floatVariables", "stringVariables",
                            "boolVariables", "eventHistory", "visitedNodes", "ownedNonSpatialItems", "questEntries",
                            "temporalMarkers", "itemTransactions", "shopHistories", "availableDestinations",
                            "availableSpeakers", "historyOfItemsOwned", "harvestSpotStocks", "upgradeIdsOwned",
                            "itemIdsResearched", "unlockedAbilities", "abilityHistory", "abilityToggleStates",
                            "caughtFishCounts", "harvestedItemSizeRecords", "mapMarkers", "serializedCrabPotPOIs",
                            "mapStamps", "harvestPOIMapMarkers", "buildingTierConstructionSuffix"));
}

TEST(SaveData, BeginsAsACopyOfItsTemplate) {
    Harbour harbour;
    // Copies the template alone, without Init(), which explains the missing stamps below: they are
    // there in Record() because Init() makes a list where it finds none.
    const SaveData fresh(*Config().saveDataTemplate);
    EXPECT_EQ(fresh.version, 7);
    EXPECT_EQ(fresh.dockId, "dock.harbour");
    EXPECT_EQ(fresh.Funds(), 100);
    EXPECT_FALSE(fresh.mapStamps);
    EXPECT_TRUE(Record().mapStamps);
    // The copy must own its items. If it shared them with the template, the 3 written here would
    // turn up in the next copy, which has to start at 0. The const record allows the write because
    // the item sits behind a pointer.
    fresh.Inventory().spatialItems.front()->x = 3;
    EXPECT_EQ(SaveData(*Config().saveDataTemplate).Inventory().spatialItems.front()->x, 0);
}

// Init() takes the crane "murkwell1" out of storage in any case, but puts one into the hold only
// if historyOfItemsOwned lists it.
TEST(SaveData, GetsALostCraneBackAndKeepsCranesOutOfStorage) {
    Harbour harbour;
    auto& save = Record();
    const auto stored = Items().CreateItem<SpatialItemInstance>("murkwell1");
    save.Storage().AddObjectToGridData(stored, {0, 0, 0}, false);
    save.Init();
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine")) << "never owned";
    EXPECT_THAT(save.Storage().spatialItems, IsEmpty());
    save.historyOfItemsOwned.Add("murkwell1");
    // The first call adds the crane, and the second has to notice it in the hold, or there would
    // be two.
    save.Init();
    save.Init();
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "murkwell1"));
}

TEST(SaveData, LeavesACraneBehindThatFindsNoSlot) {
    Harbour harbour;
    auto& save = Record();
    save.historyOfItemsOwned.Add("murkwell1");
    // Adds shells until the call reports that no space is left, so that Init() can't place the
    // crane in the hold.
    const auto shell = harbour.Kind<SpatialItemData>("shell");
    while (save.Inventory().FindSpaceAndAddObjectToGridData(shell.Get(), false)) continue;
    save.Init();
    // The crane now waits in overflow storage. This pass must count it there, or each load would
    // add another.
    save.Init();
    ASSERT_EQ(save.OverflowStorage().spatialItems.size(), 1u);
    EXPECT_EQ(save.OverflowStorage().spatialItems.front()->id, "murkwell1");
    // Clearing takes the engine and the shells out too, so the next Init() has room and the hold
    // ends up with the crane alone. It is moved and not copied, which leaves overflow storage
    // empty.
    save.Inventory().Clear(true);
    save.Init();
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("murkwell1"));
    EXPECT_THAT(save.OverflowStorage().spatialItems, IsEmpty());
}

TEST(SaveData, BringsOlderSavesUpToDate) {
    Harbour harbour;
    auto& save = Record();
    EXPECT_THAT(save.unlockedAbilities, ElementsAre("banish")) << "nobody had earned the camera";

    // From here to the reset of the stamps the record gets traces of older games: visited nodes,
    // variables under former names, a dock, an empty marker and a missing list. Init() has to turn
    // them into what the loop checks.
    save.visitedNodes.Add("Photographer_HandInItem");
    save.visitedNodes.Add("HoodedFigure1_Failed");
    save.visitedNodes.Add("Collector_StrangeFish_Proposal_Accepted");
    save.unlockedAbilities = {"camera"};
    save.SetIntVariable("research-progress-rod", 1);
    save.SetFloatVariable("time", 2.5f);
    save.dockId = "dock.lorn-south";
    save.harvestPOIMapMarkers = {"", "reef"};
    save.mapStamps.reset();
    // The second round runs on an already mended record. Counts such as the single non-spatial
    // item and the single ability would grow if a step of Init() didn't check what is there.
    for (int load = 0; load < 2; ++load) {
        save.Init();
        EXPECT_THAT(save.unlockedAbilities, ElementsAre("camera"));
        EXPECT_EQ(save.ownedNonSpatialItems.size(), 1u);
        EXPECT_TRUE(save.availableDestinations.Contains("destination.lm-painter"));
        EXPECT_TRUE(save.GetBoolVariable("has-spent-research", false));
        EXPECT_TRUE(save.GetBoolVariable("has-paint-2", false));
        EXPECT_TRUE(save.GetIsIcebreakerEquipped());
        EXPECT_EQ(save.Time(), *Decimal::Parse("2.5"));
        EXPECT_THAT(save.harvestPOIMapMarkers, ElementsAre("reef"));
        EXPECT_TRUE(save.mapStamps);
    }
    // The old float "time" may only fill in for a missing Time(). If Init() copied it on each
    // load, the clock would fall back from 3 to 2.5.
    save.SetTime(3);
    save.Init();
    EXPECT_EQ(save.Time(), 3);
}

TEST(SaveData, FindsItemsThatCanBeUsed) {
    Harbour harbour;
    auto& save = Record();
    const auto pot = harbour.Put("pot", 0, 1);
    EXPECT_TRUE(save.HasItemsOfSubtypeInInventory(ItemSubtype::ENGINE, false, false));
    // The first item in the hold is the engine that the Harbour starts with. On a damaged cell it
    // counts only if the second argument is true, while the third does the same for items with a
    // durability of 0, like the pot below.
    Hold().spatialItems.front()->SetIsOnDamagedCell(true);
    EXPECT_FALSE(save.HasItemsOfSubtypeInInventory(ItemSubtype::ENGINE, false, false));
    EXPECT_TRUE(save.HasItemsOfSubtypeInInventory(ItemSubtype::ENGINE, true, false));
    pot->durability = 0;
    EXPECT_FALSE(save.HasItemsOfSubtypeInInventory(ItemSubtype::POT, false, false));
    EXPECT_TRUE(save.HasItemsOfSubtypeInInventory(ItemSubtype::POT, false, true));

    // With no net fitted the answer is the plain TRAWL_NET grid. A fitted net names its own, here
    // VEX_NET_1.
    EXPECT_EQ(save.GetCurrentTrawlNetGridKey(), GridKey::TRAWL_NET);
    harbour.Put("net", 2, 1);
    EXPECT_EQ(save.GetCurrentTrawlNetGridKey(), GridKey::VEX_NET_1);

    harbour.Put<FishItemInstance>("cod", 0, 2);
    // The pot comes first both in the hold and in the list of ids, and it is no fish. The result
    // is null even though the cod would fit the requested type.
    EXPECT_FALSE(save.GetItemInstanceById<FishItemInstance>({"pot", "cod"}, true, Hold())) << "the first match decides";
}

TEST(SaveData, MarksTheMapAndTellsOfNews) {
    Harbour harbour;
    auto& save = Record();
    int news = 0;
    Events().OnHasUnseenItemsChanged.Add(&harbour, [&] { ++news; });
    const auto marker = std::make_unique<MapMarkerData>();
    marker->name = "wreck";
    // Adding a known marker stores no second entry but still raises the event, so two calls give
    // two pieces of news. Removing tells of it only if the marker was there: the two removals
    // bring the count from 2 to 3, not 4.
    save.AddMapMarker(*marker, false);
    save.AddMapMarker(*marker, false);
    EXPECT_EQ(news, 2);
    EXPECT_EQ(save.mapMarkers.size(), 1u);
    EXPECT_TRUE(save.GetHasUnseenMapMarkers());
    save.RemoveMapMarker("wreck");
    save.RemoveMapMarker("wreck");
    EXPECT_EQ(news, 3);
    EXPECT_THAT(save.mapMarkers, IsEmpty());
}
