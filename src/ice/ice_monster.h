/*
 * Declares the component for one ice monster and the states it can be in. The spawner instantiates
 * it, passes the anchor, the range and the feeding place through Init, and only then subscribes to
 * OnDespawnedAction. When that event comes, the spawner uses its flag and cellsOfFishEaten to work
 * out how long the next monster stays away. The clips speak through IceMonsterAnimationHelper,
 * whose events have handlers of the same names here.
 */
#pragma once

#include <vector>

#include "core/countdown.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "engine/reflection/enum_table.h"
#include "items/grid_key.h"
#include "items/serializable_grid.h"

namespace engine {
class Animator;
class AudioSource;
class Collider;
class NavigationAgent;
} // namespace engine

namespace murkwell {

// Forward declarations are enough here, since the class holds these types only through Ref and
// Asset. Code that calls into them needs their headers.
class AbilityData;
class IceMonsterAnimationHelper;
class TargetFollow;
class VariablePlayerDamager;

enum class IceMonsterState { SPAWNING, SENSING, CHASING, DESPAWNING, MOVING_TO_FOOD, TURNING_TO_FOOD, FEEDING };
// The states are listed a second time by hand. One added to the enum and not here would be missing
// from the table.
inline EnumTable Describe(IceMonsterState) {
    using enum IceMonsterState;
    return EnumTable::Of<SPAWNING, SENSING, CHASING, DESPAWNING, MOVING_TO_FOOD, TURNING_TO_FOOD, FEEDING>();
}

// Comes out from under the ice and goes for the boat, over whatever floe is in its way; or for the fish that somebody
// has laid out for it.
class IceMonster final : public Component {
public:
    // The spawner removes its handler while this is being raised and then reads cellsOfFishEaten
    // from the monster passed along, so the monster must still exist and its count must be final
    // by then.
    Event<Ref<IceMonster>, bool> OnDespawnedAction; // true when it really hunted
    int cellsOfFishEaten = 0;

    // Called after Instantiate has returned, so code that runs during instantiation still finds
    // the defaults: no anchor, a range of 0 and no feeding place.
    void Init(Ref<Transform> newSpawnAnchor, float newMaxRangeFromSpawnAnchor, Ref<Transform> newFeedingPosition,
              Ref<Collider> newFeedingStationCollider);

    static void Describe(TypeBuilder<IceMonster>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

    // The helper's event of this name marks the end of coming out and looking around, not the end
    // of a chase.
    void OnHuntComplete();
    void GoAfter(IceMonsterState newState);
    void OnSpawnCall();
    void OnSniff();
    void OnDialogueStarted();
    void OnGameModeChanged();
    void OnBanishToggled(bool isBanished);

    void Travel();
    bool SeesObstacle() const;
    void Jump();
    void OnJumpComplete();
    void DrawNextCall();
    void CheckRange();

    void BeginTurningToFood();
    void TurnToFood();
    void StartFeeding();
    void OnFeedShouldRemoveFish();
    void OnFeedingComplete();

    void OnPlayerHit();
    Routine DelayedDespawn();
    void Despawn();
    void OnDespawnComplete();
    int CellsOfFishLaidOut() const;

    IceMonsterState currentState = IceMonsterState::SPAWNING;
    Ref<TargetFollow> targetFollow;
    Ref<Animator> animator;
    Ref<IceMonsterAnimationHelper> iceMonsterAnimationHelper;
    Ref<NavigationAgent> navMeshAgent;
    LayerMask iceLayerMask, iceAndPlayerLayerMask;
    Ref<Collider> monsterCollider;
    Asset<AbilityData> banishAbilityData;
    Ref<VariablePlayerDamager> variablePlayerDamager;
    Ref<SceneObject> hitVFX;
    float timeBetweenRangeChecks = 0;
    float maxRangeFromPlayer = 0;
    float moveSpeedScalar = 1; // from what engines give a boat to metres a second
    float boatSpeedMin = 0;
    float boatSpeedMax = 0;
    float speedProportionOfPlayer = 1;
    GridKey linkedGridKey = GridKey::NONE; // of what is laid out for it
    float turnToFoodSpeed = 0;
    float foodFacingAngleThreshold = 0; // degrees
    Ref<AudioSource> idleAudioSource, jumpAudioSource, spawnAudioSource, despawnAudioSource, feedAudioSource;
    Ref<AudioSource> callAudioSource, sniffAudioSource;
    Asset<AudioClip> spawnCallAudioClip;
    std::vector<Asset<AudioClip>> callAudioClips;
    float timeBetweenCallsMin = 0;
    float timeBetweenCallsMax = 0;
    float idleAudioVolumeChangeSpeed = 0;
    float timeSpentChasingToCountAsSuccessful = 3; // seconds
    float iceDetectionRange = 0;

    float idleAudioTargetVolume = 0;
    Ref<Transform> feedingPosition;
    Quaternion feedingRotation{1, 0, 0, 0};
    // The spawner hands the same collider to each monster in turn, so whether it is on or off
    // carries over from one to the next.
    Ref<Collider> feedingStationCollider; // off while it eats
    Shared<SerializableGrid> grid;
    Ref<Transform> spawnAnchor;
    float maxRangeFromSpawnAnchor = 0;
    // A point in time, kept as a double: beyond 16384 a float moves only in steps of about 0.002.
    double timeOfLastRangeCheck = 0;
    bool isJumping = false;
    Countdown nextCall;
    float timeSpentChasing = 0;
};

} // namespace murkwell
