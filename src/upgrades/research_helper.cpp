/*
 * Keeps the counts of the research item up to date and takes one away when research is paid for.
 * The counts are taken afresh on enabling, after a game is loaded and when the inventory event
 * names this item.
 */
#include "upgrades/research_helper.h"

#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "ui/interface_sound.h"

namespace murkwell {

void ResearchHelper::OnEnabled() {
    Game().ResearchHelper = this;
    UpdatePartCount();
    Listen(ApplicationEvents::Instance->OnGameLoaded, &ResearchHelper::UpdatePartCount);
    Listen(Events().OnItemInventoryChanged, &ResearchHelper::OnInventoryItemChanged);
}

void ResearchHelper::OnInventoryItemChanged(Asset<SpatialItemData> spatialItemData) {
    if (spatialItemData == researchItemData) UpdatePartCount();
}

// There may be no game yet when the scene begins.
void ResearchHelper::UpdatePartCount() {
    const auto save = Game().SaveData();
    // Without a save or an item the old counts stay as they are; the load event brings the next
    // count.
    if (!save || !researchItemData) return;
    inventoryPartCount = save->GetNumItemInGridById(researchItemData->id, save->GetGridByKey(GridKey::INVENTORY).Get());
    storagePartCount = save->GetNumItemInGridById(researchItemData->id, save->GetGridByKey(GridKey::STORAGE).Get());
    TotalPartCount = inventoryPartCount + storagePartCount;
}

// Needs a loaded save and researchItemData. Takes at most one item per call and returns as soon as
// it has it.
bool ResearchHelper::SpendResearchItem() {
    const auto save = Game().SaveData();
    // The order decides what is spent first: storage is searched when the cargo yields nothing.
    for (SerializableGrid* grid : {&save->Inventory(), &save->Storage()}) {
        const auto part = save->GetItemInstanceById<SpatialItemInstance>({researchItemData->id}, false, *grid);
        if (!part) continue;
        grid->RemoveObjectFromGridData(part, true);
        --TotalPartCount;
        PlayInterfaceSound(spendResearchSuccessSFX);
        // Comes after the removal, because this event leads back to UpdatePartCount, which counts
        // the grids again and renews the separate counts too.
        Events().TriggerItemInventoryChanged(researchItemData);
        return true;
    }
    PlayInterfaceSound(spendResearchFailureSFX);
    return false;
}

void ResearchHelper::Describe(TypeBuilder<ResearchHelper>& type) {
    type.Base<Component>();
    type.Fields<&ResearchHelper::researchItemData, &ResearchHelper::spendResearchSuccessSFX,
                &ResearchHelper::spendResearchFailureSFX>();
    type.Property<&ResearchHelper::TotalPartCount>("TotalPartCount");
}

} // namespace murkwell
