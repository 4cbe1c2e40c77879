/*
 * Registers the core's reflected types with the engine. A type that is to be found through this
 * registration needs its own line here.
 */
#include "core/types.h"

#include "core/application_events.h"
#include "core/build_info.h"
#include "core/data_loader.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/quillmoor_core.h"
#include "core/unique_id.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AddCoreTypes() {
    Types::Add<ApplicationEvents>();
    Types::Add<BuildInfo>();
    Types::Add<StringValueAsset>();
    // The plain BuildInfo above resolves to this namespace's own, so this one must be qualified.
    Types::Add<quillmoor::BuildInfo>();
    Types::Add<DataLoader>();
    Types::Add<GameConfigData>();
    Types::Add<GameEvents>();
    Types::Add<GameManager>();
    Types::Add<UniqueId>();
}

} // namespace murkwell
