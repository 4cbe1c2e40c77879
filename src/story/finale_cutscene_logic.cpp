/*
 * Registers one dialogue command with the runner, which clears the player controller's automatic
 * movement and turning targets so that a script can end steering imposed on the boat.
 */
#include "story/finale_cutscene_logic.h"

#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void FinaleCutsceneLogic::OnCreated() {
    // The runner must have put itself into GameManager before this runs, since the pointer is used
    // without a check.
    GameManager::Instance->DialogueRunner->AddCommand("UnlockPlayerMovement", this,
                                                      &FinaleCutsceneLogic::UnlockPlayerMovement);
}

void FinaleCutsceneLogic::UnlockPlayerMovement() {
    CustomDebug::EditorLog("[FinaleCutsceneLogic] UnlockPlayerMovement()");
    PlayerController& controller = *GameManager::Instance->Player->Controller;
    controller.ClearAutoMoveTarget();
    controller.ClearAutoRotateTarget();
}

void FinaleCutsceneLogic::Describe(TypeBuilder<FinaleCutsceneLogic>& type) { type.Base<Component>(); }

} // namespace murkwell
