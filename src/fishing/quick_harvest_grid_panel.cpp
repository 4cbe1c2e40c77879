#include "fishing/quick_harvest_grid_panel.h"

#include <cmath>

#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "fishing/catches.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "hold/grid_ui.h"
#include "items/item_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/slide_panel.h"

namespace murkwell {
namespace {

constexpr int randomTries = 5; // to strew a fish, before it goes to the first free place

void Trace(const char* text) { CustomDebug::EditorLog(std::string("[QuickHarvestGridPanel] ") + text); }

Shared<FishItemInstance> MakeFish(const std::string& id, FishAberrationGenerationMode aberration,
                                  FishSizeGenerationMode size) {
    return Items().CreateFishItem(id, aberration, false, size, 1);
}

} // namespace

void QuickHarvestGridPanel::OnEnabled() {
    Listen(slidePanel->OnHideFinish, &QuickHarvestGridPanel::OnHideFinish);
    Listen(takeAllButton->OnClick, &QuickHarvestGridPanel::OnTakeAllButtonClicked);
}

void QuickHarvestGridPanel::Show(Ref<HarvestPOI> newHarvestPOI, QuickHarvestGridMode newMode) {
    mode = newMode;
    harvestPOI = newHarvestPOI;
    ShowTexts();
    GameEvents& events = Events();
    events.OnItemPlaceComplete.Add(this, &QuickHarvestGridPanel::OnItemPlaceComplete);
    events.OnItemRemovedFromCursor.Add(this, &QuickHarvestGridPanel::RefreshTakeAllButton);

    gridContents = MakeShared<SerializableGrid>();
    gridContents->Init(Config().GetGridConfigForKey(GridKey::ATROPHY), false);
    mode == QuickHarvestGridMode::ATROPHY ? PopulateGridForAtrophy() : PopulateGridForCrabBait();

    gridUI->SetLinkedGrid(gridContents);
    container->SetActive(true);
    slidePanel->Toggle(true, false, false);
    events.TriggerFishCaught();
    events.TriggerQuickHarvest(gridContents->spatialItems, mode);
    RefreshTakeAllButton();
}

void QuickHarvestGridPanel::ShowTexts() {
    const bool isAtrophy = mode == QuickHarvestGridMode::ATROPHY;
    titleTextField->SetReference(isAtrophy ? atrophyTitleText : crabBaitTitleText);
    descriptionTextField->SetReference(isAtrophy ? atrophyDescriptionText : crabBaitDescriptionText);
    gridBackgroundImage->SetSprite(isAtrophy ? atrophyBackgroundImage : crabPotBackgroundImage);
}

void QuickHarvestGridPanel::Hide() {
    GameEvents& events = Events();
    events.OnItemPlaceComplete.Remove(this, &QuickHarvestGridPanel::OnItemPlaceComplete);
    events.OnItemRemovedFromCursor.Remove(this, &QuickHarvestGridPanel::RefreshTakeAllButton);
    slidePanel->Toggle(false, false, false);
}

// A bait ball gives each fish that it holds, any other spot as many of one kind as its stock counts.
std::vector<std::string> QuickHarvestGridPanel::CollectItemIds() {
    std::vector<std::string> ids;
    if (harvestPOI->IsBaitPOI()) {
        const auto stock = harvestPOI->Harvestable();
        while (Config().numFishInBaitBallMax >= 1 && stock->GetStockCount(false) > 0) {
            if (const auto item = stock->GetNextHarvestableItem()) ids.push_back(item->id);
            stock->AddStock(-1, true);
        }
    } else if (const auto item = harvestPOI->Harvestable()->GetNextHarvestableItem()) {
        ids.assign(static_cast<std::size_t>(std::floor(harvestPOI->Stock())), item->id);
    }
    return ids;
}

void QuickHarvestGridPanel::PopulateGridForAtrophy() {
    Trace("PopulateGridForAtrophy()");
    using enum FishAberrationGenerationMode;
    int guaranteed = Config().atrophyGuaranteedAberrationCount;
    const bool hasParasite = Random::Value() < Config().atrophyTotalParasiteChance;
    std::vector<Shared<FishItemInstance>> fish;
    for (const auto& id : CollectItemIds()) {
        const auto caught =
            MakeFish(id, guaranteed-- > 0 ? FORCE : RANDOM_CHANCE, FishSizeGenerationMode::NO_BIG_TROPHY);
        if (!caught) continue;
        caught->freshness = Random::Range(Config().atrophyConditionMin, Config().atrophyConditionMax);
        fish.push_back(caught);
    }
    if (hasParasite && !fish.empty()) Random::Pick(fish)->Infect();
    Scatter(fish);
    EmptySpot();
}

void QuickHarvestGridPanel::PopulateGridForCrabBait() {
    Trace("PopulateGridForCrabBait()");
    std::vector<Shared<FishItemInstance>> fish;
    for (const auto& id : CollectItemIds()) {
        const auto caught = MakeFish(id, FishAberrationGenerationMode::RANDOM_CHANCE, FishSizeGenerationMode::ANY);
        if (caught) fish.push_back(caught);
    }
    Scatter(fish);
    EmptySpot();
}

void QuickHarvestGridPanel::Scatter(const std::vector<Shared<FishItemInstance>>& fish) {
    for (const auto& one : fish) {
        IntVector3 place;
        if (FindPlaceFor(*one->GetItemData<SpatialItemData>(), place)) {
            gridContents->AddObjectToGridData(one, place, false);
        }
    }
}

bool QuickHarvestGridPanel::FindPlaceFor(const SpatialItemData& item, IntVector3& place) {
    const GridConfiguration& layout = *gridContents->GridConfiguration();
    for (int tries = 0; tries < randomTries; ++tries) {
        const int x = Random::Range(0, layout.columns);
        const int y = Random::Range(0, layout.rows);
        if (gridContents->TestPos(item, x, y, Random::Range(0, 4) * 90, place)) return true;
    }
    return gridContents->FindPositionForObject(&item, place);
}

void QuickHarvestGridPanel::EmptySpot() {
    harvestPOI->Harvestable()->AtrophyStock();
    harvestPOI->OnStockUpdated();
}

void QuickHarvestGridPanel::EmptyGridIntoInventory() {
    Trace("EmptyGridIntoInventory()");
    MoveToHold(*gridContents);
}

void QuickHarvestGridPanel::OnTakeAllButtonClicked() {
    Trace("OnTakeAllButtonClicked()");
    EmptyGridIntoInventory();
    RefreshTakeAllButton();
    if (gridContents->spatialItems.empty()) Game().Player->Harvester->RequestExit();
}

void QuickHarvestGridPanel::OnItemPlaceComplete(Ref<GridObject> /*gridObject*/, bool result) {
    if (result) RefreshTakeAllButton();
}

void QuickHarvestGridPanel::RefreshTakeAllButton() {
    takeAllButton->SetInteractable(!gridUI->linkedGrid->spatialItems.empty());
}

void QuickHarvestGridPanel::Describe(TypeBuilder<QuickHarvestGridPanel>& type) {
    using Panel = QuickHarvestGridPanel;
    type.Base<Component>();
    type.Fields<&Panel::container, &Panel::slidePanel, &Panel::gridUI, &Panel::takeAllButton, &Panel::titleTextField,
                &Panel::descriptionTextField, &Panel::atrophyTitleText, &Panel::atrophyDescriptionText,
                &Panel::crabBaitTitleText, &Panel::crabBaitDescriptionText, &Panel::atrophyBackgroundImage,
                &Panel::crabPotBackgroundImage, &Panel::gridBackgroundImage>();
}

} // namespace murkwell
