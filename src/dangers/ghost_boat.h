#pragma once

#include "dangers/roaming_event.h"
#include "engine/audio/audio_clip.h"

namespace engine {
class Animator;
class AudioSource;
} // namespace engine

namespace murkwell {

// Comes out of the fog with its horn sounding, and fades when one comes close.
class GhostBoatWorldEvent final : public RoamingWorldEvent {
public:
    float despawnPlayerProximity = 0; // metres
    float despawnDestinationProximity = 0;
    Ref<Animator> animator;
    Ref<AudioSource> foghornAudioSource;
    Asset<AudioClip> foghornEndClip;
    float foghornDurationMin = 0; // seconds
    float foghornDurationMax = 0;

    static void Describe(TypeBuilder<GhostBoatWorldEvent>& type);

private:
    void OnFrame() override;
    void Begin() override;
    void FadeAway() override;
    void FoghornEnd();

    bool isFoghornSounding = false;
};

} // namespace murkwell
