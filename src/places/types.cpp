/*
 * Registers the components and data types of the places, one Types::Add call for each. The types
 * are named as template arguments, so the header that declares each has to be included above, and
 * a new type needs both its include and its line here.
 */
#include "places/types.h"

#include "engine/reflection/type_builder.h"
#include "places/altar_flame.h"
#include "places/ambient_props.h"
#include "places/animation_curve_controller.h"
#include "places/animation_events.h"
#include "places/boundary_enforcer.h"
#include "places/culling_brain.h"
#include "places/exploding_mushrooms.h"
#include "places/falling_rocks.h"
#include "places/followers.h"
#include "places/gives_way_to_boat.h"
#include "places/intermittent_look_at_player.h"
#include "places/lighthouse_beam.h"
#include "places/loaders.h"
#include "places/mesh_generator.h"
#include "places/monitors.h"
#include "places/particle_ends.h"
#include "places/path_followers.h"
#include "places/patrolling_wildlife.h"
#include "places/root_wall.h"
#include "places/scene_tools.h"
#include "places/smoke_column.h"
#include "places/spore_collision.h"
#include "places/switches.h"
#include "places/villager.h"
#include "places/world_state_action.h"
#include "places/world_state_changer.h"

namespace murkwell {

void AddPlaceTypes() {
    Types::Add<DistanceScaler>();
    Types::Add<ConstantlyRotateOnY>();
    Types::Add<Dog>();
    Types::Add<DSAltarFlame>();
    Types::Add<AnimationCurveData>();
    Types::Add<AnimationCurveController>();
    Types::Add<AnimationEvents>();
    Types::Add<BoundaryEnforcer>();
    Types::Add<Cullable>();
    Types::Add<CullingBrain>();
    Types::Add<ExplodingMushrooms>();
    Types::Add<FallingRocks>();
    Types::Add<FollowPlayerInWorld>();
    Types::Add<FollowPlayerOverride>();
    Types::Add<FollowCameraInWorld>();
    Types::Add<AheadOfCamera>();
    Types::Add<TransformFollower>();
    Types::Add<GivesWayToBoat>();
    Types::Add<LookAtTarget>();
    Types::Add<ClampedLookAtTarget>();
    Types::Add<IntermittentLookAtPlayer>();
    Types::Add<TemplateInstantiator>();
    Types::Add<AddressedObjectLoader>();
    Types::Add<AddressedSpriteLoader>();
    Types::Add<GeneratedMeshComponent>();
    Types::Add<MeshGenerator>();
    Types::Add<DepthMonitor>();
    Types::Add<PlayerProximityMonitor>();
    Types::Add<SafeParticleDestroyer>();
    Types::Add<SelfDestructingParticles>();
    Types::Add<SimplePathFollow>();
    Types::Add<TargetFollow>();
    Types::Add<TargetMove>();
    Types::Add<SimplePlayerDetector>();
    Types::Add<PatrollingWildlife>();
    Types::Add<TSRootWall>();
    // Of these three, the first and the last describe a method instead of fields, and the resetter
    // describes the body and the place and rotation to restore.
    Types::Add<ObjectRecenter>();
    Types::Add<RigidBodyVelocityResetter>();
    Types::Add<PoolRoutineRunner>();
    // Only the four settings of the column are described. Its material, speeds and last position
    // are set anew each time it is enabled.
    Types::Add<SmokeColumn>();
    // The delay is its one described field; the time of the last effect belongs to the class and
    // not to an instance.
    Types::Add<SporeCollision>();
    // The four switches follow. BuildEnvironment, which the first of them uses, has no line here,
    // as it is an enum with a table of its own beside its declaration.
    Types::Add<SKUSpecificDisabler>();
    Types::Add<BoolImageSwitcher>();
    Types::Add<BoolObjectEnabler>();
    Types::Add<ToggleObjectByDialogueNodeVisit>();
    Types::Add<GameObjectToggleWorldStateAction>();
    Types::Add<BooleanSetWorldStateAction>();
    Types::Add<WorldStateChangerConfig>();
    Types::Add<WorldStateChanger>();
    Types::Add<LighthouseBeam>();
    Types::Add<Villager>();
}

} // namespace murkwell
