/*
 * Gathers the registration of the game's classes in one function, which calls an Add function for
 * each area of the program. AddTextTypes shows the pattern: it passes each of its classes to
 * Types::Add. Adding a class to an area therefore leaves this list as it is.
 */
#include "types.h"

#include "abilities/types.h"
#include "boat/types.h"
#include "core/types.h"
#include "dangers/types.h"
#include "debug/types.h"
#include "docks/types.h"
#include "fishing/minigames/types.h"
#include "fishing/types.h"
#include "hold/types.h"
#include "ice/types.h"
#include "input/touch/types.h"
#include "input/types.h"
#include "items/types.h"
#include "monsters/types.h"
#include "ooze/types.h"
#include "places/scatter/types.h"
#include "places/types.h"
#include "platform/types.h"
#include "points/types.h"
#include "saves/types.h"
#include "sea/types.h"
#include "settings/types.h"
#include "sound/types.h"
#include "start/types.h"
#include "story/types.h"
#include "texts/types.h"
#include "ui/tooltips/types.h"
#include "ui/types.h"
#include "upgrades/types.h"
#include "windows/types.h"

namespace murkwell {

// A new area needs both its header included above and its call here; without the call its Add
// function does not run from here, and content that names its classes cannot rely on them.
void AddGameTypes() {
    AddAbilityTypes();
    AddBoatTypes();
    AddCoreTypes();
    AddDangerTypes();
    AddDebugTypes();
    AddDockTypes();
    AddFishingTypes();
    AddMinigameTypes();
    AddHoldTypes();
    AddIceTypes();
    AddInputTypes();
    AddItemTypes();
    AddMonsterTypes();
    AddOozeTypes();
    AddPlaceTypes();
    AddPlatformTypes();
    AddPointTypes();
    AddSaveTypes();
    AddScatterTypes();
    AddSeaTypes();
    AddSettingsTypes();
    AddSoundTypes();
    AddStartTypes();
    AddStoryTypes();
    AddTextTypes();
    AddInterfaceTypes();
    AddTooltipTypes();
    AddTouchTypes();
    AddUpgradeTypes();
    AddWindowTypes();
}

} // namespace murkwell
