#include "saving/types.h"

#include "engine/reflection/type_builder.h"
#include "saving/save_disabler.h"
#include "saving/save_manager.h"

namespace murkwell {

void AddSavingTypes() {
    Types::Add<SaveDisabler>();
    Types::Add<SaveManager>();
}

} // namespace murkwell
