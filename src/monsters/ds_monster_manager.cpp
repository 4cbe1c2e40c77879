#include "monsters/ds_monster_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void DSMonsterManager::Describe(TypeBuilder<DSMonsterManager>& type) { type.Base<Component>(); }

} // namespace murkwell
