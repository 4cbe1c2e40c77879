#pragma once

#include <vector>

#include "dangers/world_event.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/curve.h"
#include "engine/reflection/enum_table.h"
#include "sound/vibration_data.h"

namespace engine {
class Animator;
class AudioSource;
class Renderer;
} // namespace engine

namespace murkwell {

class AnimationEvents;

// Called by the leviathan's clip while it swallows the boat. Who teleports away in time is spared.
class LeviathanAnimationEvents final : public Component {
public:
    bool HasPlayerTeleportedAway = false;

    void DisableMovement();
    void DisableBoatModel();
    void KillPlayer();

    static void Describe(TypeBuilder<LeviathanAnimationEvents>& type);

private:
    bool IsPlayerSpared() const;
};

enum class LeviathanState { NONE, SPAWNING, HOLDING, DESPAWNING, ATTACKING };
inline EnumTable Describe(LeviathanState) {
    using enum LeviathanState;
    return EnumTable::Of<NONE, SPAWNING, HOLDING, DESPAWNING, ATTACKING>();
}

// The leviathan rises, crosses the boat's way and dives. Then it may come up below the boat and swallow it: only
// shallow water, a harbour, a teleport or banishing it help.
class LeviathanWorldEvent final : public WorldEvent {
public:
    Ref<LeviathanAnimationEvents> animationEvents;
    Ref<Animator> animator;
    Asset<AudioClip> leviathanAppearSFX, leviathanAttackSFX;
    std::vector<Asset<AudioClip>> leviathanCallSFX;
    Ref<AudioSource> rumbleAudioSource, wakeAudioSource, altAudioSource;
    Ref<Renderer> leviathanMeshRenderer;
    Asset<VibrationData> leviathanAppearVibration, leviathanSwallowedVibration;

    // By the progress of each part of its way, from 0 to 1. A visibility of 0 shows all of it.
    Curve spawnYPosCurve, spawnMaterialVisibilityCurve, spawnVolumeCurve, spawnWakeVolumeCurve;
    Curve holdYPosCurve;
    Curve despawnYPosCurve, despawnMaterialVisibilityCurve, despawnVolumeCurve, despawnWakeVolumeCurve;
    float spawnDuration = 0; // seconds
    float holdDuration = 0;
    float despawnDuration = 0;
    float turnSpeed = 0;
    float pathLength = 0; // metres
    float maxVolume = 1;
    bool attackAfterDive = false;
    Vector3 intersectionPointOffset{0, 0, 0}; // where it crosses the boat's way: metres ahead

    void Activate() override;
    bool CheckIsDeepEnough(const Vector3& testPos) const;

    static void Describe(TypeBuilder<LeviathanWorldEvent>& type);

private:
    struct Line {
        Vector3 from, to;
    };
    struct Look {
        const Curve &height, &visibility, &rumble, &wake;
    };

    void OnEnabled() override;
    void OnFrame() override;
    void Leave() override;
    Line CrossingLine(float degrees) const;
    bool IsDeep(const Line& line) const;
    void Begin(const Line& line);
    void Enter(LeviathanState state);
    float Progress(float duration) const;
    void Show(const Look& look, float progress);
    void SetHeight(float height);
    void EndDive();
    bool MayAttack() const;
    void Travel();
    void OnTeleportBegin();

    LeviathanState currentState = LeviathanState::NONE;
    double stateTime = 0; // when it began
    Vector3 direction{0, 0, 0};
    Vector3 worldDestPos{0, 0, 0};
    float moveSpeed = 0;
    bool hasPlayerTeleportedAway = false;
};

// Something huge circles below the boat, and goes.
class LeviathanCircleWorldEvent final : public WorldEvent {
public:
    Ref<AnimationEvents> animationEvents;
    Ref<Animator> animator;
    Ref<AudioSource> audioSource, rumbleAudioSource;
    Asset<AudioClip> leviathanAppearSFX;
    std::vector<Asset<AudioClip>> leviathanCallSFX;
    float delayBeforeDestroying = 0; // seconds
    Asset<VibrationData> CircleVibration;

    void Activate() override;

    static void Describe(TypeBuilder<LeviathanCircleWorldEvent>& type);

private:
    void OnFrame() override;
    void OnAnimationComplete();
    void Leave() override;

    bool animationRunning = false;
};

} // namespace murkwell
