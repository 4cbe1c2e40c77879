/*
 * Hands the base type and fields of MonsterData to the reflection builder, and has no logic of its
 * own; the spawn and despawn times listed here are what the header's IsOutAt compares the clock
 * with.
 */
#include "monsters/monster_data.h"

#include "engine/assets/object_template.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void MonsterData::Describe(TypeBuilder<MonsterData>& type) {
    type.Base<DataAsset>();
    type.Fields<&MonsterData::prefab, &MonsterData::worldPhaseMin, &MonsterData::spawnTime, &MonsterData::despawnTime,
                &MonsterData::spawnMinDistance, &MonsterData::spawnMaxDistance, &MonsterData::despawnDistanceThreshold,
                &MonsterData::idleDepth, &MonsterData::disappearDepth, &MonsterData::seekDelaySec,
                &MonsterData::playerLostThreshold, &MonsterData::patrolSpeed, &MonsterData::huntSpeed,
                &MonsterData::fleeSpeed>();
}

} // namespace murkwell
