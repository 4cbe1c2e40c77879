/*
 * Makes the audio types known to the engine and ties the endings .wav and .ogg to the functions
 * that turn such files into clips.
 */
#include "engine/audio/types.h"

#include "engine/audio/audio_source.h"
#include "engine/audio/clip_reader.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AudioClip::Describe(TypeBuilder<AudioClip>& type) { type.Base<DataAsset>(); }

void AddAudioTypes() {
    Types::Add<AudioClip>();
    Types::Add<AudioGroup>();
    Types::Add<AudioMixer>();
    Types::Add<AudioSnapshot>();
    Types::Add<AudioSource>();
    Assets::AddImporter(".wav", &ReadWaveFile);
    Assets::AddImporter(".ogg", &ReadVorbisFile);
}

} // namespace engine
