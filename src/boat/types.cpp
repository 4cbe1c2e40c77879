#include "boat/types.h"

#include "boat/ability_data.h"
#include "boat/player.h"
#include "boat/player_stats.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AddBoatTypes() {
    Types::Add<AbilityData>();
    Types::Add<Player>();
    Types::Add<PlayerStats>();
}

} // namespace murkwell
