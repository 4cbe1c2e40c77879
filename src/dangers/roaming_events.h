#pragma once

#include <vector>

#include "dangers/world_event.h"
#include "engine/assets/object_template.h"
#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/layers.h"
#include "engine/reflection/enum_table.h"
#include "sound/vibration_data.h"

namespace engine {
class Animator;
class AudioSource;
class Collider;
class NavigationAgent;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class PlayerDetector;
class SpatialItemData;

// What roams the open water, and comes only where it finds some.
class RoamingWorldEvent : public WorldEvent {
public:
    Ref<NavigationAgent> navMeshAgent;
    float maxTravelDistance = 0; // metres
    float finishDelaySec = 0;
    LayerMask forbiddenSpawnLayers;

    void Activate() override; // calls Begin where there is open water

    static void Describe(TypeBuilder<RoamingWorldEvent>& type);

protected:
    virtual void Begin() = 0;
    virtual void FadeAway() = 0;
    // At least half of its distance away, where that can be found.
    void PickDestination();
    bool IsTimeOver() const;

    Vector3 destination{0, 0, 0};

private:
    void Leave() override;
    bool PlaceOnOpenWater();
    Vector3 RandomNavMeshLocation() const;

    double spawnTime = 0;
};

enum class WaterspoutMode { STATIC, MOVING, CHASING };
inline EnumTable Describe(WaterspoutMode) {
    using enum WaterspoutMode;
    return {"WaterspoutMode", {{"STATIC", STATIC}, {"MOVING", MOVING}, {"CHASING", CHASING}}};
}

// A column of spray. It hits the boat once, may throw something aboard, and collapses.
class WaterspoutWorldEvent final : public RoamingWorldEvent {
public:
    std::vector<Ref<ParticleSystem>> particleSystems;
    AssetReference<AudioClip> collisionSFXAsset;
    Asset<VibrationData> hitVibration;
    Ref<AudioSource> audioSource;
    float itemAddChance = 0;
    std::vector<Asset<SpatialItemData>> itemPool;
    Ref<Collider> playerCollider;
    Ref<murkwell::PlayerDetector> playerDetector;
    Asset<ObjectTemplate> impactPrefab;
    murkwell::WaterspoutMode waterspoutMode = murkwell::WaterspoutMode::STATIC;
    float moveSpeedScalar = 1;
    float moveSpeedProportionalToPlayer = 1;
    float accelerationFactor = 1;
    float maxSpeed = 0;
    float repathToPlayerInterval = 0.5f; // seconds
    bool capSpeedWhenHarvesting = false;

    static void Describe(TypeBuilder<WaterspoutWorldEvent>& type);

private:
    void OnFrame() override;
    void Begin() override;
    void FadeAway() override;
    void SetPace();
    void SeekPlayer();
    void OnPlayerHit();
    void StrikeBoat() const;
    void GiveItem() const;

    double timeOfLastRepathToPlayer = 0;
    float freeSpeed = 0;
};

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
