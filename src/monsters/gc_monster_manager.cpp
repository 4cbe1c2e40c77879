#include "monsters/gc_monster_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void GCMonsterManager::Describe(TypeBuilder<GCMonsterManager>& type) { type.Base<Component>(); }

} // namespace murkwell
