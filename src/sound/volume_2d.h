#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/component.h"

namespace murkwell {

// Makes a sound that is heard from everywhere as loud as its distance says.
class Volume2D final : public Component {
public:
    float closeDist = 50;           // metres up to which it has its close volume
    float attenuationDistance = 50; // from there until it has its far volume
    float closeVolume = 1;

    static void Describe(TypeBuilder<Volume2D>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    float VolumeAt(float distance) const;
    void Toggle(bool shouldBePlaying);

    Ref<AudioSource> audioSource; // none takes the one beside it
    float farVolume = 0;
    bool usePlayerDistance = true; // or else that of the camera
    bool smartToggle = true;       // it stops out of reach, and goes on when it is back
    Ref<Transform> listenerTransform;
    bool hasStoppedAutomatically = false;
};

// Says whether sounds go on while the game is paused.
class AudioPauseConfig final : public Component {
public:
    bool ignorePause = false;
    std::vector<Ref<AudioSource>> audioSource;

    static void Describe(TypeBuilder<AudioPauseConfig>& type);

private:
    void OnFirstFrame() override;
};

} // namespace murkwell
