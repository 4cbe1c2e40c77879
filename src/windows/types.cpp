#include "windows/types.h"

#include "engine/reflection/type_builder.h"
#include "windows/aberration_info_ui.h"
#include "windows/encyclopedia.h"
#include "windows/encyclopedia_config.h"
#include "windows/encyclopedia_page.h"
#include "windows/encyclopedia_window.h"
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
#include "windows/quest_detail_window.h"
#include "windows/quest_entry_ui.h"
#include "windows/quest_tabbed_panel.h"
#include "windows/selectable_map_marker.h"
#include "windows/spyglass_map_stamp.h"

namespace murkwell {

void AddWindowTypes() {
    Types::Add<AberrationInfoUI>();
    Types::Add<DockLabel>();
    Types::Add<Encyclopedia>();
    Types::Add<EncyclopediaConfig>();
    Types::Add<EncyclopediaPage>();
    Types::Add<EncyclopediaWindow>();
    Types::Add<JournalWindow>();
    Types::Add<MapElementScaleMaintainer>();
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
    Types::Add<PointerEventHandler>();
    Types::Add<QuestDetailWindow>();
    Types::Add<QuestEntryUI>();
    Types::Add<QuestTabbedPanel>();
    Types::Add<SimpleDragReceiver>();
    Types::Add<SpyglassMapStamp>();
    Types::Add<TaskEntryUI>();
    Types::Add<ZoneLabel>();
}

} // namespace murkwell
