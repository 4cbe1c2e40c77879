#include "sound/types.h"

#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"
#include "sound/boat_audio.h"
#include "sound/dock_audio.h"
#include "sound/docking_audio.h"
#include "sound/stinger_audio.h"
#include "sound/time_of_day_audio.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"
#include "sound/volume_2d.h"

namespace murkwell {

void AddSoundTypes() {
    Types::Add<AudioPauseConfig>();
    Types::Add<AudioPlayer>();
    Types::Add<DockAudio>();
    Types::Add<PlayerEngineAudio>();
    Types::Add<BoatWakeAudio>();
    Types::Add<HeavyWavesAudio>();
    Types::Add<DockingAudio>();
    Types::Add<StingerAudio>();
    Types::Add<TimeOfDayAudioBlender>();
    Types::Add<TimeOfDayAudioSourceFader>();
    Types::Add<VibrationData>();
    Types::Add<VibrationManager>();
    Types::Add<VibrationParams>();
    Types::Add<Volume2D>();
}

} // namespace murkwell
