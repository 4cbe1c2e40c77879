#include "world/types.h"

#include "engine/reflection/type_builder.h"
#include "world/player_sanity.h"
#include "world/sanity_modifier_detector.h"
#include "world/sanity_views.h"
#include "world/world_event_data.h"

namespace murkwell {

void AddWorldTypes() {
    Types::Add<PlayerSanity>();
    Types::Add<SanityModifier>();
    Types::Add<TSMonsterSanityModifier>();
    Types::Add<VariableSanityModifier>();
    Types::Add<SanityModifierDetector>();
    Types::Add<SanityChromaticAberration>();
    Types::Add<SanityUI>();
    Types::Add<WorldEventData>();
}

} // namespace murkwell
