/*
 * Plays the giant's heartbeat at random intervals, a sound for his reveal and a call for a
 * timeline. The world phase from the save picks the clips for the heartbeat and the call. The
 * heartbeat and the reveal also obey the heartbeat setting, while the call doesn't.
 */
#include "ice/giant_ice_monster.h"

#include "core/game_manager.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "settings/settings_save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

constexpr int lastPhaseWithHeartbeat = 3;

// The setting counts as on at 0, and other values silence both the beats and the reveal.
bool AreHeartbeatsOn() { return Settings().heartbeatSFX == 0; }

} // namespace

void GiantIceMonsterHeartbeat::OnFrame() {
    timeUntilNextBeat -= Time::delta;
    if (timeUntilNextBeat > 0) return;
    TryBeat();
    // Drawn even if no beat was heard, so the timer goes on while the beats are silenced.
    DrawNextBeat();
}

void GiantIceMonsterHeartbeat::DrawNextBeat() {
    timeUntilNextBeat = Random::Range(timeBetweenBeatsMin, timeBetweenBeatsMax);
}

// He also stands behind the title, where there is no story yet.
void GiantIceMonsterHeartbeat::TryBeat() {
    if (!Game().IsPlaying) return;
    const int phase = Record().LORNWorldPhase();
    if (!AreHeartbeatsOn() || phase > lastPhaseWithHeartbeat) return;
    // Phases 2 and 3 are tense, 1 is medium and 0 is normal. Anything above 3 has returned
    // already.
    heartbeatAudioSource->clip =
        Random::Pick(phase >= 2 ? heartbeatsTense : (phase == 1 ? heartbeatsMedium : heartbeatsNormal));
    heartbeatAudioSource->Play();
}

void GiantIceMonsterRevealSFXTrigger::Reveal() {
    if (AreHeartbeatsOn() && !Runner().GetHasVisitedNode("DLC1_DockSouth")) audioSource->Play();
    // Switched off even if the sound was held back, so a later touch doesn't reveal him again.
    object->SetActive(false);
}

void GiantIceMonsterTimelineCall::OnEnabled() {
    // Phase 1 plays callClips[0]. Phase 0 gives -1, which becomes a huge unsigned index and plays
    // nothing.
    const std::size_t index = static_cast<std::size_t>(Record().LORNWorldPhase() - 1);
    if (index < callClips.size()) audioSource->PlayOnce(callClips[index]);
}

void GiantIceMonsterHeartbeat::Describe(TypeBuilder<GiantIceMonsterHeartbeat>& type) {
    using Heart = GiantIceMonsterHeartbeat;
    type.Base<Component>();
    type.Fields<&Heart::heartbeatAudioSource, &Heart::heartbeatsNormal, &Heart::heartbeatsMedium,
                &Heart::heartbeatsTense, &Heart::timeBetweenBeatsMin, &Heart::timeBetweenBeatsMax>();
}
void GiantIceMonsterRevealSFXTrigger::Describe(TypeBuilder<GiantIceMonsterRevealSFXTrigger>& type) {
    type.Base<Component>();
    type.Fields<&GiantIceMonsterRevealSFXTrigger::audioSource>();
}
void GiantIceMonsterTimelineCall::Describe(TypeBuilder<GiantIceMonsterTimelineCall>& type) {
    type.Base<Component>();
    type.Fields<&GiantIceMonsterTimelineCall::audioSource, &GiantIceMonsterTimelineCall::callClips>();
}

} // namespace murkwell
