/*
 * Registers the component and data types of the windows with the reflection system, in one
 * function that holds nothing but the list. A new window type needs its header among the includes
 * and a line here. The order goes by name and not by inheritance.
 */
#include "windows/types.h"
#include "windows/achievements_window.h"

#include "engine/reflection/type_builder.h"
#include "windows/aberration_info_ui.h"
#include "windows/attention_callout.h"
#include "windows/cabin_item_container.h"
#include "windows/constructable_destination_ui.h"
#include "windows/constructable_item_ui.h"
#include "windows/encyclopedia.h"
#include "windows/encyclopedia_config.h"
#include "windows/encyclopedia_page.h"
#include "windows/encyclopedia_window.h"
#include "windows/item_product_panel.h"
#include "windows/journal_window.h"
#include "windows/map_element_scale_maintainer.h"
#include "windows/map_labels.h"
#include "windows/map_marker_data.h"
#include "windows/map_pointers.h"
#include "windows/map_stamp_config.h"
#include "windows/map_stamp_container.h"
#include "windows/map_window.h"
#include "windows/message_detail_window.h"
#include "windows/message_list_entry.h"
#include "windows/messages_window.h"
#include "windows/non_spatial_grid_entry_ui.h"
#include "windows/quest_detail_window.h"
#include "windows/quest_entry_ui.h"
#include "windows/quest_tabbed_panel.h"
#include "windows/recipe_entry.h"
#include "windows/recipe_grid_panel.h"
#include "windows/recipe_list_panel.h"
#include "windows/research_window.h"
#include "windows/researchable_entry.h"
#include "windows/researchable_selectable.h"
#include "windows/selectable_map_marker.h"
#include "windows/station_panel.h"
#include "windows/upgrade_grid_panel.h"
#include "windows/upgrade_node_ui.h"
#include "windows/upgrade_window.h"

namespace murkwell {

// No type is listed twice, and a new one should keep it so. After the two achievement types the
// names run in order, with capitals before small letters, which is why ResearchWindow stands ahead
// of ResearchableEntry.
void AddWindowTypes() {
    Types::Add<AchievementEntryUI>();
    Types::Add<AchievementsWindow>();
    Types::Add<AberrationInfoUI>();
    Types::Add<AttentionCallout>();
    Types::Add<AttentionCalloutCondition>();
    Types::Add<CabinItemContainer>();
    Types::Add<CardEntrance>();
    Types::Add<ConstructableBuildingUI>();
    Types::Add<ConstructableDestinationUI>();
    Types::Add<ConstructableItemUI>();
    Types::Add<ConstructionTierCalloutCondition>();
    Types::Add<DockLabel>();
    Types::Add<Encyclopedia>();
    Types::Add<EncyclopediaConfig>();
    Types::Add<EncyclopediaPage>();
    Types::Add<EncyclopediaWindow>();
    Types::Add<ItemProductPanel>();
    Types::Add<JournalWindow>();
    Types::Add<MapElementScaleMaintainer>();
    // Comes from selectable_map_marker.h, as MapStamp does; a header can bring several types, so
    // the includes and this list do not match line by line.
    Types::Add<MapHarvestPOIMarker>();
    Types::Add<MapMarkerData>();
    Types::Add<MapMarkerLocation>();
    Types::Add<MapStamp>();
    Types::Add<MapStampConfig>();
    Types::Add<MapStampContainer>();
    Types::Add<MapWindow>();
    Types::Add<MessageDetailWindow>();
    Types::Add<MessageListEntry>();
    Types::Add<MessagesTab>();
    Types::Add<MessagesWindow>();
    Types::Add<MobileEncyclopedia>();
    Types::Add<NonSpatialGridEntryUI>();
    Types::Add<PointerEventHandler>();
    Types::Add<QuestDetailWindow>();
    Types::Add<QuestEntryUI>();
    Types::Add<QuestTabbedPanel>();
    Types::Add<RecipeEntry>();
    Types::Add<RecipeEntryCalloutCondition>();
    Types::Add<RecipeGridPanel>();
    Types::Add<RecipeListPanel>();
    // Names StationPanel as its base although that is added only further down.
    Types::Add<ResearchPanel>();
    Types::Add<ResearchWindow>();
    Types::Add<ResearchableEntry>();
    Types::Add<ResearchableGridEntryUI>();
    Types::Add<ResearchableSelectable>();
    // Shares a header with ResearchableSelectable but is a component of its own, and so needs its
    // own line.
    Types::Add<ResearchableSelectableClearer>();
    Types::Add<SimpleDragReceiver>();
    // The common base of ResearchPanel and UpgradePanel. It is added as well as they are, since
    // adding a derived type is a separate call.
    Types::Add<StationPanel>();
    Types::Add<TaskEntryUI>();
    Types::Add<UpgradeGridPanel>();
    Types::Add<UpgradeNodeUI>();
    // Has no fields of its own to describe; the two it uses are described by StationPanel.
    Types::Add<UpgradePanel>();
    Types::Add<UpgradeSelectable>();
    Types::Add<UpgradeWindow>();
    Types::Add<ZoneLabel>();
}

} // namespace murkwell
