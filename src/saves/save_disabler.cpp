/*
 * Switches the one allowSave flag of the game's SaveManager. Calls aren't counted: a single
 * EnableSaving undoes any number of DisableSaving calls before it.
 */
#include "saves/save_disabler.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_manager.h"

namespace murkwell {

void SaveDisabler::DisableSaving() { Game().SaveManager->allowSave = false; }
void SaveDisabler::EnableSaving() { Game().SaveManager->allowSave = true; }

void SaveDisabler::Describe(TypeBuilder<SaveDisabler>& type) {
    type.Base<Component>();
    type.Method<&SaveDisabler::DisableSaving>("DisableSaving");
    type.Method<&SaveDisabler::EnableSaving>("EnableSaving");
}

} // namespace murkwell
