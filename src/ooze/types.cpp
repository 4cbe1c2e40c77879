/*
 * Registers the ooze components and event data with the engine's type list, after the ooze mask
 * operations.
 */
#include "ooze/types.h"

#include "engine/reflection/type_builder.h"
#include "ooze/ooze_event_data.h"
#include "ooze/ooze_eye.h"
#include "ooze/ooze_mask.h"
#include "ooze/ooze_monster.h"
#include "ooze/ooze_patch.h"
#include "ooze/ooze_patch_events.h"
#include "ooze/ooze_patch_manager.h"
#include "ooze/ooze_sight.h"
#include "ooze/ooze_tentacle.h"
#include "ooze/ooze_tumor.h"
#include "ooze/player_ooze_detector.h"
#include "ooze/vex_phases.h"

namespace murkwell {

// The list holds the concrete event types. OozeEvent and AnimatedOozeEvent, which the tentacle and
// the tumor name as bases in their Describe, are not added here. Each type needs its own line, as
// nothing gathers them by itself.
void AddOozeTypes() {
    AddOozeMaskOperations();
    Types::Add<OozePatch>();
    Types::Add<OozePatchManager>();
    Types::Add<PlayerOozeDetector>();
    Types::Add<OozePatchSceneDarkening>();
    Types::Add<GlobalOozeVisibilityController>();
    Types::Add<OozeEventData>();
    Types::Add<OozePatchEvents>();
    Types::Add<OozeTumor>();
    Types::Add<OozeEye>();
    Types::Add<OozeTentacle>();
    Types::Add<OozeMonster>();
    Types::Add<VexPhaseAudioChanger>();
    Types::Add<VexPhaseSpecificAudio>();
    Types::Add<VexTentacles>();
    Types::Add<VexPhaseStateChanger>();
    Types::Add<VexWorldPhaseObjectEnabler>();
}

} // namespace murkwell
