/*
 * Makes the types around abilities known to the engine's type registry, from the abilities
 * themselves to their icons, panels and trawl gear. One call of AddAbilityTypes adds them all, and
 * it keeps no state of its own. The list only names the types; what a type consists of is told by
 * its own Describe, as TrawlNetAbility does with its base and fields.
 */
#include "abilities/types.h"

#include "abilities/ability.h"
#include "abilities/ability_bar_ui.h"
#include "abilities/ability_data.h"
#include "abilities/ability_icon.h"
#include "abilities/ability_radial.h"
#include "abilities/ability_radial_wedge.h"
#include "abilities/active_ability_info_panel.h"
#include "abilities/atrophy_ability.h"
#include "abilities/bait_ability.h"
#include "abilities/banish_ability.h"
#include "abilities/boost_ability.h"
#include "abilities/camera_ability.h"
#include "abilities/deploy_pot_ability.h"
#include "abilities/foghorn_ability.h"
#include "abilities/haste_ability_info_panel.h"
#include "abilities/haste_volume.h"
#include "abilities/light_ability.h"
#include "abilities/player_ability_manager.h"
#include "abilities/spyglass_ability.h"
#include "abilities/spyglass_gyroscope.h"
#include "abilities/spyglass_map_stamp.h"
#include "abilities/spyglass_ui.h"
#include "abilities/teleport_ability.h"
#include "abilities/trawl_active_tab.h"
#include "abilities/trawl_gear.h"
#include "abilities/trawl_net_ability.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// A new type needs both its header above and a line here. The list is in alphabetical order, which
// makes a missing name easy to spot.
void AddAbilityTypes() {
    Types::Add<Ability>();
    Types::Add<AbilityBarUI>();
    Types::Add<AbilityData>();
    Types::Add<AbilityIcon>();
    Types::Add<AbilityRadial>();
    Types::Add<AbilityRadialWedge>();
    Types::Add<ActiveAbilityInfoPanel>();
    Types::Add<AtrophyAbility>();
    Types::Add<BaitAbility>();
    Types::Add<BanishAbility>();
    Types::Add<BoostAbility>();
    Types::Add<CameraAbility>();
    Types::Add<DeployPotAbility>();
    Types::Add<FoghornAbility>();
    Types::Add<HasteAbilityInfoPanel>();
    Types::Add<HasteVolume>();
    // Has no header of its own name above; one of the others declares it.
    Types::Add<ItemCounterUI>();
    Types::Add<LightAbility>();
    Types::Add<PlayerAbilityManager>();
    Types::Add<SpyglassAbility>();
    Types::Add<SpyglassGyroscope>();
    Types::Add<SpyglassMapStamp>();
    Types::Add<SpyglassUI>();
    Types::Add<TeleportAbility>();
    Types::Add<TrawlActiveTab>();
    // Like TrawlResetter below, declared in a header that bears another name.
    Types::Add<TrawlLineUpdater>();
    Types::Add<TrawlNetAbility>();
    Types::Add<TrawlResetter>();
}

} // namespace murkwell
