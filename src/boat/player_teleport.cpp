/*
 * Moves the boat to another place in a timed sequence. Teleport starts the effect, hides the model
 * and launches Jump, which locks input and movement, waits, moves the boat, waits again and then
 * gives everything back. The begin and complete events enclose that locked time, and the jump
 * handle keeps two jumps from overlapping.
 */
#include "boat/player_teleport.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/async/waits.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "sea/buoyant_object.h"
#include "sea/wave_controller.h"
#include "sea/wave_displacement.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"

namespace murkwell {
void PlayerTeleport::Teleport(Vector3 targetPos, float sanityChange, Asset<AbilityData> abilityToUse) {
    if (jump.IsRunning()) return;
    // A finished jump leaves the effect active, so it is switched off first to make it start anew.
    effect->SetActive(false);
    effect->SetActive(true);
    Game().Player->ToggleBoatModel(false);
    Shake(primaryVibration);
    Game().AudioPlayer->PlaySFX(castSFX, AudioLayer::SFX_PLAYER, 1, 1);
    jump = StartRoutine(Jump(targetPos, sanityChange, abilityToUse));
}

// Takes its arguments by value because the coroutine outlives the call in Teleport; references to
// them could dangle after a wait.
Routine PlayerTeleport::Jump(Vector3 target, float sanityChange, Asset<AbilityData> abilityToUse) {
    Player& player = *Game().Player;
    // The earlier state is kept so that a boat that was already immune stays immune after the
    // jump.
    const bool wasImmune = std::exchange(player.IsImmuneModeEnabled, true);
    Events().TriggerTeleportBegin();
    Input().SetActiveActionLayer(ActionLayer::NONE);
    player.Controller->IsMovementAllowed = false;
    teleportVCam->SetEnabled(true);
    co_await Seconds(preHoldTimeSec);

    // The move happens while the model is still hidden.
    MoveTo(OnWater(target));
    player.Sanity->ChangeSanity(sanityChange);
    co_await Seconds(holdTimeSec);

    player.ToggleBoatModel(true);
    Shake(secondaryVibration);
    player.Controller->IsMovementAllowed = true;
    player.IsImmuneModeEnabled = wasImmune;
    if (abilityToUse) Abilities().DeactivateAbility(abilityToUse);
    teleportVCam->SetEnabled(false);
    Input().SetActiveActionLayer(ActionLayer::BASE);
    Events().TriggerTeleportComplete();
}

Vector3 PlayerTeleport::OnWater(Vector3 target) const {
    // A floating boat ignores the target's height: with a depth of 0.5, (10, 3, 20) becomes (10,
    // -0.5, 20). Otherwise the wave displacement at the target is added.
    if (const auto floating = object->Get<BuoyantObject>()) return {target.x, -floating->objectDepth, target.z};
    const WaveController& waves = *Game().WaveController;
    return target + WaveDisplacement::GetWaveDisplacement(target, waves.steepness, waves.wavelength, waves.speed,
                                                          waves.waveDirections);
}

// The camera cuts with the boat in place of sweeping across the world.
void PlayerTeleport::MoveTo(const Vector3& target) {
    // Measured before the move, since afterwards the distance would be 0.
    const Vector3 way = target - Position();
    teleportVCam->TellWarped(*transform, way);
    teleportVCam->SetEnabled(false);
    transform->SetPosition(target);
    teleportVCam->SetEnabled(true);
}

void PlayerTeleport::Describe(TypeBuilder<PlayerTeleport>& type) {
    type.Base<Component>();
    type.Fields<&PlayerTeleport::teleportVCam, &PlayerTeleport::preHoldTimeSec, &PlayerTeleport::holdTimeSec,
                &PlayerTeleport::primaryVibration, &PlayerTeleport::secondaryVibration, &PlayerTeleport::castSFX,
                &PlayerTeleport::effect>();
}

} // namespace murkwell
