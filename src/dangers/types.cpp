/*
 * Registers the dangers' types with the engine's reflection in one call. Add is given nothing but
 * the type; what a type consists of is told by the class itself, in functions such as
 * GreatWhiteWorldEvent::Describe. Base classes such as WorldEvent and SurfacingWorldEvent have no
 * line in this list and are named through type.Base by the classes that derive from them.
 */
#include "dangers/types.h"

#include "dangers/apparitions.h"
#include "dangers/attacking_tentacle.h"
#include "dangers/banish_machine.h"
#include "dangers/dark_splash_collider.h"
#include "dangers/flicker_lights.h"
#include "dangers/ghost_boat.h"
#include "dangers/ghost_foghorn.h"
#include "dangers/ghost_rocks.h"
#include "dangers/insanity_props.h"
#include "dangers/leviathan.h"
#include "dangers/monster_ray.h"
#include "dangers/omens.h"
#include "dangers/player_sanity.h"
#include "dangers/ravens.h"
#include "dangers/sanity_modifier.h"
#include "dangers/sanity_modifier_detector.h"
#include "dangers/sanity_views.h"
#include "dangers/sharks.h"
#include "dangers/variable_player_damager.h"
#include "dangers/vfx_volume_fader.h"
#include "dangers/waterspout.h"
#include "dangers/whales.h"
#include "dangers/world_event_data.h"
#include "dangers/world_event_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// A new type needs both its header among the includes and a line here, as its Describe does not
// add it.
void AddDangerTypes() {
    Types::Add<PlayerSanity>();
    Types::Add<SanityModifier>();
    Types::Add<TSMonsterSanityModifier>();
    Types::Add<VariableSanityModifier>();
    Types::Add<SanityModifierDetector>();
    Types::Add<SanityChromaticAberration>();
    Types::Add<SanityUI>();
    Types::Add<NumItemsOfTypeCondition>();
    Types::Add<NumItemsOfSizeAndTypeCondition>();
    Types::Add<VariablePlayerDamager>();
    // PhantomSharkWorldEvent refers to one of these and fades it out as it leaves.
    Types::Add<VFXVolumeFader>();
    Types::Add<BanishMachine>();
    Types::Add<GhostFoghorn>();
    Types::Add<DarkSplashCollider>();
    Types::Add<FlickerLightsWorldEvent>();
    Types::Add<GhostRock>();
    Types::Add<GhostRockConfig>();
    Types::Add<GhostRockManager>();
    Types::Add<InsanityStatue>();
    Types::Add<InsanityStatueEyes>();
    Types::Add<InsanitySiren>();
    Types::Add<LoreRockManager>();
    Types::Add<WorldEventData>();
    Types::Add<WorldEventManager>();
    Types::Add<DistantSoundWorldEvent>();
    Types::Add<SplashWorldEvent>();
    Types::Add<ParasiteWorldEvent>();
    Types::Add<WhaleSightingWorldEvent>();
    Types::Add<RavenWorldEvent>();
    Types::Add<AttackingTentacle>();
    Types::Add<AttackingTentacleWorldEvent>();
    Types::Add<VinesWorldEvent>();
    Types::Add<MonsterRayWorldEvent>();
    Types::Add<LeviathanWorldEvent>();
    Types::Add<LeviathanAnimationEvents>();
    Types::Add<LeviathanCircleWorldEvent>();
    Types::Add<PhantomSharkWorldEvent>();
    Types::Add<GreatWhiteWorldEvent>();
    Types::Add<WaterspoutWorldEvent>();
    Types::Add<GhostBoatWorldEvent>();
    Types::Add<EyeParticlesWorldEvent>();
    Types::Add<FogGhost>();
    Types::Add<GhostWindWorldEvent>();
    // The single animal, not an event: CetaceanPodWorldEvent holds several and switches their
    // CanJump.
    Types::Add<Cetacean>();
    // Shares its travelling, calling and diving with BlueWhaleWorldEvent through
    // SurfacingWorldEvent.
    Types::Add<CetaceanPodWorldEvent>();
    Types::Add<BlueWhaleWorldEvent>();
}

} // namespace murkwell
