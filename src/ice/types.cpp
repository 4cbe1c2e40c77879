/*
 * Registers the ice components with the reflection system through the single call AddIceTypes.
 */
#include "ice/types.h"

#include "engine/reflection/type_builder.h"
#include "ice/dlc1_finale_script.h"
#include "ice/giant_ice_monster.h"
#include "ice/ice_block.h"
#include "ice/ice_monster.h"
#include "ice/ice_monster_animation_helper.h"
#include "ice/ice_monster_spawner.h"
#include "ice/ice_shard_state_controller.h"
#include "ice/icebreaker_indicator_ui.h"
#include "ice/narwhal.h"

namespace murkwell {

// Each class is named as a template argument, so its header is included above. A new component
// needs both the include and a line here; having a Describe of its own does not register it.
void AddIceTypes() {
    Types::Add<IceMonster>();
    Types::Add<IceMonsterAnimationHelper>();
    Types::Add<IceMonsterSpawner>();
    Types::Add<IceBlock>();
    Types::Add<IceBlockController>();
    Types::Add<IceShardStateController>();
    Types::Add<IcebreakerIndicatorUI>();
    Types::Add<GiantIceMonsterHeartbeat>();
    Types::Add<GiantIceMonsterRevealSFXTrigger>();
    Types::Add<GiantIceMonsterTimelineCall>();
    Types::Add<NarwhalIceWallAnimator>();
    Types::Add<NarwhalIceWallBaitState>();
    Types::Add<DLC1FinaleScript>();
}

} // namespace murkwell
