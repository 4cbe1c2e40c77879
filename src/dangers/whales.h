#pragma once

#include <vector>

#include "core/countdown.h"
#include "dangers/bodies.h"
#include "dangers/world_event.h"
#include "engine/audio/audio_clip.h"
#include "engine/reflection/enum_table.h"
#include "engine/tweens/tween.h"

namespace engine {
class Animator;
class AudioSource;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class AnimationEvents;

enum class SurfacingState { NONE, ENTERING, IDLING, EXITING };
inline EnumTable Describe(SurfacingState) {
    using enum SurfacingState;
    return EnumTable::Of<NONE, ENTERING, IDLING, EXITING>();
}

// Harmless animals that come up, pass the boat in a straight line and call now and then.
class SurfacingWorldEvent : public WorldEvent {
public:
    Ref<AudioSource> swimAudio, callAudio;
    std::vector<Asset<AudioClip>> callClips;
    Ref<Transform> podContainer; // carries them; its height is driven
    Ducking ducking;
    float downY = 0;
    float horizontalSpeed = 0; // metres a second
    float exitVerticalSpeed = 0;
    float destinationProximityThreshold = 0; // metres
    float timeBetweenCallsMin = 0;           // seconds
    float timeBetweenCallsMax = 0;

    static void Describe(TypeBuilder<SurfacingWorldEvent>& type);

protected:
    void OnCreated() override;
    void OnFrame() override;
    void TravelTo(const Vector3& end, float seconds);
    void DrawNextCall();
    virtual void OnDuckedChanged() {}
    virtual void OnExit() {}

    SurfacingState currentState = SurfacingState::NONE;
    bool isDucked = false;
    Tween podHeightTween;

private:
    void Leave() override;
    void Duck();
    void PlayCallSFX();

    Vector3 endPos{0, 0, 0};
    Countdown nextCall;
};

// One animal of a pod. It leaps now and then.
class Cetacean final : public Component {
public:
    Ref<AnimationEvents> animationEvents; // its signal is the moment in which it breaks the surface
    Ref<ParticleSystem> jumpParticles;
    Ref<AudioSource> jumpAudio;
    std::vector<Asset<AudioClip>> jumpClips;
    float jumpAudioDelaySec = 0;
    Ref<engine::Animator> Animator;
    float timeBetweenJumpsMin = 0; // seconds
    float timeBetweenJumpsMax = 0;
    float animatorSpeed = 1;
    bool isAllowedToJump = true;
    bool CanJump = false; // says the pod

    static void Describe(TypeBuilder<Cetacean>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnLeap();
    void PlayJumpSound();

    Countdown nextJump;
};

// Rises beside the boat and goes along with it, leaping.
class CetaceanPodWorldEvent final : public SurfacingWorldEvent {
public:
    Ref<AudioSource> submergeAudio;
    std::vector<Ref<Cetacean>> cetaceans;
    float rotationSpeed = 0;
    float enterVerticalSpeed = 0;
    float pathLength = 0; // metres

    void Activate() override;
    void SetAllCanJump(bool canJump);

    static void Describe(TypeBuilder<CetaceanPodWorldEvent>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnDuckedChanged() override { SetAllCanJump(!isDucked); }
    void OnExit() override;

    Vector3 prevPos{0, 0, 0};
};

// Crosses the boat's way, from the first point of its event to the last.
class BlueWhaleWorldEvent final : public SurfacingWorldEvent {
public:
    Ref<AudioSource> emergeAudio;
    float emergeSoundDelay = 0; // seconds

    void Activate() override;

    static void Describe(TypeBuilder<BlueWhaleWorldEvent>& type);

private:
    void PlayEmergeCall();
};

// A whale comes up and goes down again. Nothing drives it away.
class WhaleSightingWorldEvent final : public WorldEvent {
public:
    float finishDelaySec = 0; // how long it is there

    void Activate() override;

    static void Describe(TypeBuilder<WhaleSightingWorldEvent>& type);

private:
    void OnCreated() override;
    void Leave() override { EventFinished(); }
    void Dive();
};

} // namespace murkwell
