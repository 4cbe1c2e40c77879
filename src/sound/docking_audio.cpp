#include "sound/docking_audio.h"

#include "engine/audio/audio_source.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void DockingAudio::ToggleDockingLoop(bool play) {
    if (play == loopAudioSource->IsPlaying()) return;
    play ? loopAudioSource->Play() : loopAudioSource->Stop();
}

void DockingAudio::Describe(TypeBuilder<DockingAudio>& type) {
    type.Base<Component>();
    type.Fields<&DockingAudio::loopAudioSource>();
}

} // namespace murkwell
