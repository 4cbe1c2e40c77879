#include "monsters/marrow_monster.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void MarrowMonster::Init(const Asset<MonsterData>&, const Ref<Player>&, const std::vector<Ref<Transform>>&) {}
void MarrowMonster::Despawn() {}

void MarrowMonster::Describe(TypeBuilder<MarrowMonster>& type) { type.Base<Component>(); }

} // namespace murkwell
