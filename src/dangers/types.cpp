#include "dangers/types.h"

#include "dangers/omens.h"
#include "dangers/player_sanity.h"
#include "dangers/sanity_modifier.h"
#include "dangers/sanity_modifier_detector.h"
#include "dangers/sanity_views.h"
#include "dangers/variable_player_damager.h"
#include "dangers/vfx_volume_fader.h"
#include "dangers/world_event_data.h"
#include "dangers/world_event_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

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
    Types::Add<VFXVolumeFader>();
    Types::Add<WorldEventData>();
    Types::Add<WorldEventManager>();
    Types::Add<DistantSoundWorldEvent>();
    Types::Add<SplashWorldEvent>();
    Types::Add<ParasiteWorldEvent>();
    Types::Add<WhaleSightingWorldEvent>();
    Types::Add<RavenWorldEvent>();
}

} // namespace murkwell
