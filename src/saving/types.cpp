#include "saving/types.h"

#include "engine/reflection/type_builder.h"
#include "saving/save_manager.h"

namespace murkwell {

void AddSavingTypes() { Types::Add<SaveManager>(); }

} // namespace murkwell
