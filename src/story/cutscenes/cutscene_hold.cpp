/*
 * Takes the clock, pausing, input and the game's screens away while a timeline plays, and gives
 * them back afterwards. The timeline's started signal leads to TakeHold; its completed signal, or
 * the component being disabled, leads to LetGo. isHolding pairs the two, so that each takes effect
 * once per hold.
 */
#include "story/cutscenes/cutscene_hold.h"

#include "core/game_manager.h"
#include "engine/animation/timeline_player.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "sea/time_controller.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float secondsToHold = 1;

}

void CutsceneHold::OnCreated() {
    director = object->Get<TimelinePlayer>();
    director->started.Add(this, &CutsceneHold::TakeHold);
    director->completed.Add(this, &CutsceneHold::LetGo);
    skipAction = MakeShared<MurkwellPlayerActionHold>("prompt.skip", Input().Controls->Skip, secondsToHold);
    skipAction->showInControlArea = true;
    skipAction->OnPressComplete.Add(this, &CutsceneHold::Skip);
}

void CutsceneHold::TakeHold() {
    // A second start during a hold must not get further, or wasTimeFrozen would record the freeze
    // made here and time would stay frozen afterwards.
    if (std::exchange(isHolding, true)) return;
    wasTimeFrozen = Clock().IsTimeFrozen();
    Clock().ToggleFreezeTime(true);
    Game().CanPause = false;
    Screens().ToggleGameCanvasShow(false);
    Screens().DisableGameCanvas();
    frame->SetActive(true);
    Input().HidePointerFor(this);
    if (!skipControls) return;
    skipControls->SetActive(true);
    Input().AddActionListener({skipAction}, ActionLayer::SYSTEM);
}

// Whoever started the scene remembers the layer of before, and may set one after that.
void CutsceneHold::OnFrame() {
    if (!isHolding || Input().GetActiveActionLayer() == ActionLayer::SYSTEM) return;
    Input().SetActiveActionLayer(ActionLayer::SYSTEM);
}

void CutsceneHold::LetGo() {
    // Being disabled after the timeline has completed calls this again; the second call ends here.
    if (!std::exchange(isHolding, false)) return;
    Input().RemoveActionListener({skipAction}, ActionLayer::SYSTEM);
    Input().ShowPointerAfter(this);
    if (frame) frame->SetActive(false);
    if (skipControls) skipControls->SetActive(false);
    // A clock that was already frozen before the scene stays frozen.
    if (Game().Time) Clock().ToggleFreezeTime(wasTimeFrozen);
    // The clock and the pointer are released in any case, but after a scene that ends the game,
    // pausing and the screens stay off.
    if (!Game().UI || endsTheGame) return;
    Game().CanPause = Game().IsPlaying;
    Screens().EnableGameCanvas(false);
    Screens().ToggleGameCanvasShow(true);
}

// Gives nothing back itself; that is left to LetGo.
void CutsceneHold::Skip() { director->Finish(); }

void CutsceneHold::Describe(TypeBuilder<CutsceneHold>& type) {
    type.Base<Component>();
    type.Fields<&CutsceneHold::frame, &CutsceneHold::skipControls, &CutsceneHold::endsTheGame>();
}

} // namespace murkwell
