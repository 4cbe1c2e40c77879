#include "monsters/types.h"

#include "engine/reflection/type_builder.h"
#include "monsters/crocodile.h"
#include "monsters/ds_monster_manager.h"
#include "monsters/field_of_view.h"
#include "monsters/fog_devil.h"
#include "monsters/gc_monster_manager.h"
#include "monsters/marrow_monster.h"
#include "monsters/monster_data.h"
#include "monsters/monster_manager.h"
#include "monsters/range_sensor.h"
#include "monsters/sb_monster.h"
#include "monsters/twisted_strand_monster_manager.h"
#include "monsters/wreck_monster.h"

namespace murkwell {

void AddMonsterTypes() {
    Types::Add<MonsterData>();
    Types::Add<MonsterManager>();
    Types::Add<FieldOfView>();
    Types::Add<RangeSensor>();
    Types::Add<MarrowMonster>();
    Types::Add<FogDevil>();
    Types::Add<WreckMonster>();
    Types::Add<WreckMonsterAnimationEvents>();
    Types::Add<SBMonsterAnimationHelper>();
    Types::Add<SBMonsterAttackAnimationHelper>();
    Types::Add<GCMonsterManager>();
    Types::Add<DSMonsterManager>();
    Types::Add<TwistedStrandMonsterManager>();
    Types::Add<CrocodileWorldEvent>();
    Types::Add<CrocodileSpawner>();
}

} // namespace murkwell
