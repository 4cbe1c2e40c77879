/*
 * Makes the types of the save system known to the reflection in a single call: the components of
 * the screens and the manager as well as the records that a save is made of.
 */
#include "saves/types.h"

#include "engine/reflection/type_builder.h"
#include "saves/last_saved_label.h"
#include "saves/resolve_save_conflict_window.h"
#include "saves/save_data.h"
#include "saves/save_data_template.h"
#include "saves/save_disabler.h"
#include "saves/save_manager.h"
#include "saves/save_slot_ui.h"
#include "saves/save_slot_window.h"
#include "saves/saving_icon.h"

namespace murkwell {

// Takes each type by name, so a new one isn't found by itself and needs its own line and header
// here.
void AddSaveTypes() {
    Types::Add<LastSavedLabel>();
    Types::Add<ResolveSaveConflictWindow>();
    Types::Add<SaveButton>();
    Types::Add<SaveCardUI>();
    Types::Add<SaveDisabler>();
    Types::Add<SaveManager>();
    Types::Add<SaveSlotUI>();
    Types::Add<SaveSlotWindow>();
    Types::Add<SavingIcon>();
    Types::Add<SerializedQuestEntry>();
    Types::Add<SerializedTemporalMarker>();
    Types::Add<SerializedItemTransaction>();
    Types::Add<SerializedShopHistory>();
    Types::Add<SerializedMapMarker>();
    Types::Add<SerializedMapStamp>();
    Types::Add<SaveData>();
    Types::Add<SaveDataTemplate>();
}

} // namespace murkwell
