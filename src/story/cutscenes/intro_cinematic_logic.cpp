/*
 * A flag in the save decides how a loaded game begins. Loading sets up the camera and the cutscene
 * mode, and once the game can start, either the timeline plays or the game begins at once. After
 * the timeline, play begins only when its end signal arrives, so the timeline must send it.
 */
#include "story/cutscenes/intro_cinematic_logic.h"

#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/animation/timeline_player.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

// Stored in saves, so with another string the games that have seen the opening would show it
// again.
constexpr const char* playedKey = "played-intro-cinematic";

// A save without the key counts as not played.
bool WasPlayed() { return Record().GetBoolVariable(playedKey, false); }

} // namespace

void IntroCinematicLogic::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnGameLoaded, &IntroCinematicLogic::OnGameLoaded);
    Listen(ApplicationEvents::Instance->OnGameStartable, &IntroCinematicLogic::OnGameStartable);
}

void IntroCinematicLogic::OnGameLoaded() {
    virtualCamera->object->SetActive(!WasPlayed());
    if (!WasPlayed()) Events().TriggerCutsceneToggled(true);
}

void IntroCinematicLogic::OnGameStartable() {
    if (!WasPlayed()) {
        director->timeline = introCinematicAsset;
        return director->Play();
    }
    Game().BeginGame();
    Events().TriggerTopUIToggleRequest(true);
}

void IntroCinematicLogic::OnIntroCutsceneEndSignal() {
    // Written at the end and not at the start, so an opening that was broken off doesn't count as
    // seen.
    Record().SetBoolVariable(playedKey, true);
    Game().BeginGame();
    Events().TriggerCutsceneToggled(false);
    Events().TriggerTopUIToggleRequest(true);
}

void IntroCinematicLogic::Describe(TypeBuilder<IntroCinematicLogic>& type) {
    type.Base<Component>();
    type.Fields<&IntroCinematicLogic::director, &IntroCinematicLogic::introCinematicAsset,
                &IntroCinematicLogic::virtualCamera>();
    type.Method<&IntroCinematicLogic::OnIntroCutsceneEndSignal>("OnIntroCutsceneEndSignal");
}

} // namespace murkwell
