/*
 * Shows or hides the touch button that continues a talk. A change of device or of the dialogue
 * options updates it at once from the active action set, while a new action set is kept until the
 * late frame and then used once. UpdateContinueButton makes the decision for both paths.
 */
#include "input/touch/action_layer_dialogue.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/murkwell_dialogue_view.h"
#include "ui/ui_controller.h"

namespace murkwell {

void ActionLayerDialogue::OnEnabled() {
    MurkwellInputManager& input = Input();
    if (GameEvents::Instance) {
        Listen(Events().OnDialogueOptionsToggled, &ActionLayerDialogue::OnInputChanged);
    }
    Listen(input.OnInputChanged, &ActionLayerDialogue::OnInputChanged);
    Listen(input.OnPlayerActionSetChanged, &ActionLayerDialogue::OnPlayerActionSetChanged);
    OnInputChanged();
    // The button is up to date now, and a set left from before must not override it later in the
    // frame.
    actionSetToUpdateTo = {};
}

void ActionLayerDialogue::OnInputChanged() { UpdateContinueButton(*Input().GetActiveActionSet()); }

void ActionLayerDialogue::OnPlayerActionSetChanged(Shared<MurkwellPlayerActionSet> set) {
    // Several changes in one frame leave only the last set.
    actionSetToUpdateTo = std::move(set);
}

void ActionLayerDialogue::OnLateFrame() {
    if (const auto set = std::exchange(actionSetToUpdateTo, {})) UpdateContinueButton(*set);
}

void ActionLayerDialogue::UpdateContinueButton(const MurkwellPlayerActionSet& set) {
    const auto runner = Game().DialogueRunner;
    const auto view = Game().UI ? Screens().dialogueView : nullptr;
    if (!runner || !view) return;
    const bool canContinue = std::ranges::any_of(
        set.PlayerActions(), [](const auto& action) { return action->promptString == "prompt.continue"; });
    // A line that resolves without the player needs no button.
    const bool goesOnAlone = runner->ShouldAutoResolveNextLine || runner->ShouldImmediatelyResolveNextLine;
    Show(continueButtonCanvas, canContinue && !view->IsShowingOptions() && !goesOnAlone && Input().IsUsingTouchInput());
}

void ActionLayerDialogue::Describe(TypeBuilder<ActionLayerDialogue>& type) {
    type.Base<ActionLayerImplementation>();
    type.Fields<&ActionLayerDialogue::continueButtonCanvas>();
}

} // namespace murkwell
