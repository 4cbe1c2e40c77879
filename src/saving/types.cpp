/*
 * Makes the components for saving known to the reflection in one call, from the labels and slots
 * to the manager; each needs its own line here.
 */
#include "saving/types.h"

#include "engine/reflection/type_builder.h"
#include "saving/last_saved_label.h"
#include "saving/save_disabler.h"
#include "saving/save_manager.h"
#include "saving/save_slot_ui.h"
#include "saving/save_slot_window.h"
#include "saving/saving_icon.h"

namespace murkwell {

void AddSavingTypes() {
    Types::Add<LastSavedLabel>();
    Types::Add<SaveButton>();
    Types::Add<SaveDisabler>();
    Types::Add<SaveManager>();
    Types::Add<SaveSlotUI>();
    Types::Add<SaveSlotWindow>();
    Types::Add<SavingIcon>();
}

} // namespace murkwell
