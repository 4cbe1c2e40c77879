/*
 * Makes the world's components, conditions, events and their data known to the reflection system
 * in one call.
 */
#include "world/types.h"

#include "engine/reflection/type_builder.h"
#include "world/omens.h"
#include "world/player_sanity.h"
#include "world/sanity_modifier_detector.h"
#include "world/sanity_views.h"
#include "world/world_event_data.h"
#include "world/world_event_manager.h"

namespace murkwell {

// Each type brings its own static Describe, which tells its base and fields. A new world type
// needs that and an entry here to be known by the registry.
void AddWorldTypes() {
    Types::Add<PlayerSanity>();
    Types::Add<SanityModifier>();
    Types::Add<TSMonsterSanityModifier>();
    Types::Add<VariableSanityModifier>();
    Types::Add<SanityModifierDetector>();
    Types::Add<SanityChromaticAberration>();
    Types::Add<SanityUI>();
    Types::Add<NumItemsOfTypeCondition>();
    Types::Add<NumItemsOfSizeAndTypeCondition>();
    Types::Add<WorldEventData>();
    Types::Add<WorldEventManager>();
    Types::Add<DistantSoundWorldEvent>();
    Types::Add<SplashWorldEvent>();
    Types::Add<ParasiteWorldEvent>();
    Types::Add<WhaleSightingWorldEvent>();
    Types::Add<RavenWorldEvent>();
}

} // namespace murkwell
