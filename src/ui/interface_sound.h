#pragma once

#include "core/prelude.h"
#include "engine/audio/audio_clip.h"

namespace murkwell {

// Sounds of the interface. Without an audio player there are none.
void PlayInterfaceSound(const Asset<AudioClip>& sound);
void PlayInterfaceSound(const AssetReference<AudioClip>& sound);

} // namespace murkwell
