/*
 * Registers the monster classes with the engine's type table through a single call,
 * AddMonsterTypes. Each class is named by hand, so a new one needs both its header among the
 * includes and an Add line here.
 */
#include "monsters/types.h"

#include "engine/reflection/type_builder.h"
#include "monsters/crocodile.h"
#include "monsters/ds_big_monster.h"
#include "monsters/ds_little_monster_spawner.h"
#include "monsters/ds_monster_manager.h"
#include "monsters/field_of_view.h"
#include "monsters/fog_devil.h"
#include "monsters/gc_monster.h"
#include "monsters/gc_monster_manager.h"
#include "monsters/gc_monster_places.h"
#include "monsters/jellyfish.h"
#include "monsters/marrow_monster.h"
#include "monsters/monster_data.h"
#include "monsters/monster_manager.h"
#include "monsters/range_sensor.h"
#include "monsters/sb_monster.h"
#include "monsters/ts_monster.h"
#include "monsters/ts_monster_trigger_box.h"
#include "monsters/twisted_strand_monster_manager.h"
#include "monsters/twisted_strand_trap_animation_events.h"
#include "monsters/wreck_monster.h"

namespace murkwell {

void AddMonsterTypes() {
    Types::Add<MonsterData>();
    Types::Add<MonsterManager>();
    Types::Add<FieldOfView>();
    Types::Add<RangeSensor>();
    Types::Add<MarrowMonster>();
    Types::Add<FogDevil>();
    // WreckMonster waits for the completion event of an AnimationEvents component;
    // WreckMonsterAnimationEvents is derived from that and adds the sounds, so the pair belongs
    // together.
    Types::Add<WreckMonster>();
    Types::Add<WreckMonsterAnimationEvents>();
    Types::Add<SBMonsterAnimationHelper>();
    Types::Add<SBMonsterAttackAnimationHelper>();
    Types::Add<GCMonsterManager>();
    Types::Add<DSMonsterManager>();
    // Switches a TSMonster on when a TSMonsterTriggerBox reports the player, so it depends on both
    // of those, added further down.
    Types::Add<TwistedStrandMonsterManager>();
    Types::Add<EntityPath>();
    Types::Add<GCMonster>();
    Types::Add<GCMonsterRouteReference>();
    Types::Add<GCMonsterSpawnTrigger>();
    Types::Add<GCMonsterHole>();
    Types::Add<DSBigMonster>();
    Types::Add<DSBigMonsterAnimationEvents>();
    Types::Add<DSLittleMonster>();
    Types::Add<DSLittleMonsterSpawner>();
    Types::Add<TSMonster>();
    Types::Add<TSMonsterAnimationEvents>();
    Types::Add<TSMonsterTriggerBox>();
    // Drives the animators of the bait trap and holds no reference to TSMonster, so trap scenes
    // run without that class.
    Types::Add<TwistedStrandTrapAnimationEvents>();
    Types::Add<CrocodileWorldEvent>();
    Types::Add<CrocodileSpawner>();
    Types::Add<Jellyfish>();
    Types::Add<JellyfishController>();
    Types::Add<JellySporeCollision>();
}

} // namespace murkwell
