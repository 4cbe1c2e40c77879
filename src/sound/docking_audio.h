#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class AudioSource;
}

namespace murkwell {

// The sounds of a boat that moors and leaves.
class DockingAudio final : public Component {
public:
    Ref<AudioSource> loopAudioSource; // while it moves into its place

    void ToggleDockingLoop(bool play);

    static void Describe(TypeBuilder<DockingAudio>& type);
};

} // namespace murkwell
