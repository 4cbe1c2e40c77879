#include "world/types.h"

#include "engine/reflection/type_builder.h"
#include "world/ooze_patch_manager.h"
#include "world/player_sanity.h"
#include "world/world_event_data.h"

namespace murkwell {

void AddWorldTypes() {
    Types::Add<PlayerSanity>();
    Types::Add<OozePatchManager>();
    Types::Add<WorldEventData>();
}

} // namespace murkwell
