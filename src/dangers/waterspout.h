/*
 * Declares the waterspout event with its tuning values and its three ways of moving. The public
 * fields are filled from data through Describe, while the private ones are worked out as it runs.
 */
#pragma once

#include <vector>

#include "dangers/roaming_event.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/reflection/enum_table.h"

namespace engine {
// Declarations are enough for the references below; the source file includes the full types.
class AudioSource;
class Collider;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class PlayerDetector;
class SpatialItemData;
class VibrationData;

enum class WaterspoutMode { STATIC, MOVING, CHASING };
inline EnumTable Describe(WaterspoutMode) {
    using enum WaterspoutMode;
    return EnumTable::Of<STATIC, MOVING, CHASING>();
}

// A column of spray. It hits the boat once, may throw something aboard, and collapses.
class WaterspoutWorldEvent final : public RoamingWorldEvent {
public:
    std::vector<Ref<ParticleSystem>> particleSystems;
    AssetReference<AudioClip> collisionSFXAsset;
    Asset<VibrationData> hitVibration;
    Ref<AudioSource> audioSource;
    // Compared with a random value after a hit the player survives; 0 gives no item.
    float itemAddChance = 0;
    std::vector<Asset<SpatialItemData>> itemPool;
    Ref<Collider> playerCollider;
    Ref<murkwell::PlayerDetector> playerDetector;
    Asset<ObjectTemplate> impactPrefab;
    murkwell::WaterspoutMode waterspoutMode = murkwell::WaterspoutMode::STATIC;
    // Multiplied with the next factor and the boat's speed, then capped by maxSpeed.
    float moveSpeedScalar = 1;
    float moveSpeedProportionalToPlayer = 1;
    float accelerationFactor = 1;
    float maxSpeed = 0;
    float repathToPlayerInterval = 0.5f; // seconds
    // Lets the pace sink to a tenth of freeSpeed during harvesting.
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
    // The pace before any slowing for harvesting.
    float freeSpeed = 0;
};

} // namespace murkwell
