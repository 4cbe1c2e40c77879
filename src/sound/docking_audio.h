#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"

namespace engine {
class AudioSource;
}

namespace murkwell {

class Dock;

// The sounds of a boat that moors and leaves.
class DockingAudio final : public Component {
public:
    Ref<AudioSource> loopAudioSource; // while it moves into its place
    AssetReference<AudioClip> undockingSFX;
    AssetReference<AudioClip> dockingCompleteSFX;

    void ToggleDockingLoop(bool play);

    static void Describe(TypeBuilder<DockingAudio>& type);

private:
    void OnEnabled() override;
    void OnPlayerDockedToggled(Ref<Dock> dock);
};

} // namespace murkwell
