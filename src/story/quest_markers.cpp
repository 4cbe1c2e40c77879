// Which marks of quests the chart shows, and when they leave it.
#include <algorithm>

#include "core/data_loader.h"
#include "core/game_manager.h"
#include "items/item_instance.h"
#include "saves/save_data.h"
#include "story/quest_manager.h"
#include "windows/map_marker_data.h"

namespace murkwell {

void QuestManager::AddMarkers(const QuestStepData& step) {
    for (const auto& marker : step.mapMarkersToAddOnStart) {
        if (step.Marks(*marker)) Record().AddMapMarker(*marker, false);
    }
}

// Wanted fish are sold or rot. Earlier builds had no marks for some steps, and left those of items that were found. Of
// what isn't wanted, talks take single ones away.
void QuestManager::RenewMarkers() const {
    const auto isShown = [](const auto& marker) {
        return std::ranges::count(Record().mapMarkers, marker->name, [](const auto& shown) { return shown->id; }) > 0;
    };
    for (const auto& step : GetStepDataForAllActiveQuests()) {
        const auto& markers = step->mapMarkersToAddOnStart;
        for (const auto& marker : markers) {
            if (!step->Marks(*marker)) Record().RemoveMapMarker(*marker);
        }
        if (!step->wantedItems.IsEmpty() || std::ranges::none_of(markers, isShown)) AddMarkers(*step);
    }
}

void QuestManager::RemoveMarkersOfFound(const SpatialItemInstance& item) {
    for (const auto& marker : Game().DataLoader->allMapMarkers) {
        if (marker->soughtItemId == item.id) Record().RemoveMapMarker(*marker);
    }
}

// Another quest may still lead there.
void QuestManager::RemoveMarkers(const std::vector<Asset<MapMarkerData>>& markers, const QuestData& quest) const {
    const auto steps = GetStepDataForAllActiveQuests();
    for (const auto& marker : markers) {
        const bool isWanted = std::ranges::any_of(steps, [&](const auto& step) {
            return std::ranges::count(step->mapMarkersToAddOnStart, marker) > 0 &&
                   GetQuestDataByStepId(step->name).Get() != &quest;
        });
        if (!isWanted) Record().RemoveMapMarker(*marker);
    }
}

} // namespace murkwell
