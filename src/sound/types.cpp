/*
 * Registers the sound types with the engine's type registry in a single function. Each is named by
 * hand, so a new type needs both its header above and a line below.
 */
#include "sound/types.h"

#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"
#include "sound/boat_audio.h"
#include "sound/destination_audio.h"
#include "sound/dock_audio.h"
#include "sound/docking_audio.h"
#include "sound/fade_audio.h"
#include "sound/grid_object_audio.h"
#include "sound/hit_audio.h"
#include "sound/insanity_ambience.h"
#include "sound/news_audio.h"
#include "sound/stinger_audio.h"
#include "sound/time_of_day_audio.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"
#include "sound/volume_2d.h"
#include "sound/world_sfx.h"

namespace murkwell {

void AddSoundTypes() {
    // The list is sorted by name, with capitals before small letters, which is why
    // TimePassingAudio stands before TimelineVibrationTriggerer. Keeping to that makes a missing
    // or doubled entry easy to spot.
    Types::Add<AttachedMonsterAudio>();
    Types::Add<AudioPauseConfig>();
    Types::Add<AudioPlayer>();
    Types::Add<AudioPlayerOnCollision>();
    Types::Add<AudioSnapshotTimelineExtension>();
    Types::Add<BoatWakeAudio>();
    Types::Add<DestinationAudio>();
    Types::Add<DockAudio>();
    Types::Add<DockingAudio>();
    Types::Add<DolphinAudio>();
    Types::Add<FadeAudio>();
    Types::Add<FundsChangeAudio>();
    Types::Add<GridObjectAudio>();
    // Not a component, but the element type of a list that GridObjectAudio describes as a field,
    // so it has a description of its own.
    Types::Add<GridObjectAudioOverride>();
    Types::Add<HeavyWavesAudio>();
    Types::Add<InsanityAmbience>();
    Types::Add<IntermittentSFXPlayer>();
    Types::Add<PlayerCollisionAudio>();
    Types::Add<PlayerEngineAudio>();
    Types::Add<RandomizeAudioPlayback>();
    Types::Add<StingerAudio>();
    Types::Add<TimeOfDayAudioBlender>();
    Types::Add<TimeOfDayAudioSourceFader>();
    Types::Add<TimePassingAudio>();
    Types::Add<TimelineVibrationTriggerer>();
    Types::Add<VibrationData>();
    Types::Add<VibrationManager>();
    Types::Add<VibrationParams>();
    Types::Add<Volume2D>();
}

} // namespace murkwell
