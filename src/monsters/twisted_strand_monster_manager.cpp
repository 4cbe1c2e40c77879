#include "monsters/twisted_strand_monster_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void TwistedStrandMonsterManager::Describe(TypeBuilder<TwistedStrandMonsterManager>& type) { type.Base<Component>(); }

} // namespace murkwell
