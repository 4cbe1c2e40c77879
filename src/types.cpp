#include "types.h"

#include "boat/types.h"
#include "core/types.h"
#include "docks/types.h"
#include "environment/types.h"
#include "harvest/types.h"
#include "input/types.h"
#include "platform/types.h"
#include "saving/types.h"
#include "screens/types.h"
#include "settings/types.h"
#include "state/types.h"
#include "story/types.h"
#include "ui/types.h"
#include "world/types.h"

namespace murkwell {

void AddGameTypes() {
    AddBoatTypes();
    AddCoreTypes();
    AddDockTypes();
    AddEnvironmentTypes();
    AddHarvestTypes();
    AddInputTypes();
    AddPlatformTypes();
    AddSavingTypes();
    AddScreenTypes();
    AddSettingsTypes();
    AddStateTypes();
    AddStoryTypes();
    AddInterfaceTypes();
    AddWorldTypes();
}

} // namespace murkwell
