#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/routine.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"
#include "engine/tweens/tween.h"

namespace engine {
class AudioSource;
class Material;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class AbilityData;

// Something made of fog that stands ahead of the boat at night, again and again. Lamps make it come.
class FogDevil final : public Component {
public:
    enum class FogDevilState { NOT_SPAWNED, ATTEMPTING_TO_SPAWN, SPAWNED, DESPAWNING };
    friend EnumTable Describe(FogDevilState) {
        using enum FogDevilState;
        return EnumTable::Of<NOT_SPAWNED, ATTEMPTING_TO_SPAWN, SPAWNED, DESPAWNING>();
    }

    bool SuppressSpawns = false; // for good, once the last voyage has begun

    void RefreshAggroState(bool active);
    void DoTrySpawn();

    static void Describe(TypeBuilder<FogDevil>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;

    void OnWorldPhaseChanged(int newWorldPhase) { worldPhase = newWorldPhase; }
    void OnFinaleVoyageStarted();

    bool IsTimeToLeave() const;
    void TrySpawnNowAndThen();
    void AppearAt(const Vector3& point);
    void AdjustPosition();
    void Chase(float distance);
    void TakeChasingShape();
    void DriftBack();
    void Leave();
    Routine Despawn();

    float speed = 0;         // at the boat's side
    float chaseDistance = 0; // of the boat from where it appeared
    float spawnDistance = 0; // ahead of the boat
    float spawnDistanceRandomOffset = 0;
    float spawnArcRadius = 0; // degrees to either side
    Ref<SceneObject> sanityMod;
    Colour idleColor, chaseColor;
    float appearTime = 0; // it is there from then on until disappearTime, over midnight
    float disappearTime = 0;
    Ref<AudioSource> audioSource;
    float audioVolume = 0;
    float minimumDepthSpawn = 0; // least strength of the waves where it appears
    float timeBetweenSpawnAttemptsSec = 0;
    int worldPhaseForThisToSpawn = 0;
    Asset<AbilityData> lightAbilityData;
    Asset<Material> fogDevilMaterial; // a copy of its own
    Ref<ParticleSystem> aggroParticles;
    Ref<ParticleSystem> ps; // its body

    double timeOfLastSpawnAttempt = 0;
    Vector3 spawnPos{0, 0, 0};
    FogDevilState currentState = FogDevilState::NOT_SPAWNED;
    RoutineHandle despawnCoroutine;
    int worldPhase = 0;
    bool isAggro = false;
    Tween colorFadeTween;
};

} // namespace murkwell
