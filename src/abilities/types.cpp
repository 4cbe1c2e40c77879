#include "abilities/types.h"

#include "abilities/ability.h"
#include "abilities/ability_data.h"
#include "abilities/boost_ability.h"
#include "abilities/haste_volume.h"
#include "abilities/player_ability_manager.h"
#include "abilities/trawl_active_tab.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AddAbilityTypes() {
    Types::Add<Ability>();
    Types::Add<AbilityData>();
    Types::Add<BoostAbility>();
    Types::Add<HasteVolume>();
    Types::Add<PlayerAbilityManager>();
    Types::Add<ItemCounterUI>();
    Types::Add<TrawlActiveTab>();
}

} // namespace murkwell
