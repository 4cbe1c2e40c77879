/*
 * Keeps a list of pooled prompt rows in step with the active action set. A new set rebuilds the
 * list at once, while a change of device only leaves a mark that OnLateFrame acts on, using the
 * last set it was given. A rebuild returns the old rows and picks the actions that suit
 * controlPromptMode; it then adds a row for each, or with touch adds none and leaves the retrieve
 * action to an on-screen button.
 */
#include "input/control_prompt_ui.h"

#include <algorithm>

#include "core/game_manager.h"
#include "engine/assets/object_pool.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/control_prompt_entry_ui.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"

namespace murkwell {

void ControlPromptUI::OnEnabled() {
    auto& input = Input();
    onScreenControlManager = Game().OnScreenControlManager;
    Listen(input.OnPlayerActionSetChanged, &ControlPromptUI::RefreshControlPromptUI);
    Listen(input.OnInputChanged, &ControlPromptUI::OnInputChanged);
    // The event reports later changes only, so the set that is already active is fetched once.
    RefreshControlPromptUI(input.GetActiveActionSet());
}

// The mouse may come with a press of a row, which counts.
void ControlPromptUI::OnLateFrame() {
    // Reading the mark also clears it, so several device changes in one frame cost one rebuild.
    if (std::exchange(isForAnotherDevice, false)) RefreshControlPromptUI(_activeActionSet);
}

void ControlPromptUI::RefreshControlPromptUI(Shared<MurkwellPlayerActionSet> set) {
    _activeActionSet = set;
    ReturnRows();
    // The old rows are already back in the pool, so no set means an empty list.
    if (!set) return;
    std::vector<Shared<MurkwellPlayerActionBase>> wanted;
    std::ranges::copy_if(set->PlayerActions(), std::back_inserter(wanted),
                         [this](const auto& action) { return IsWanted(*action); });
    // Without on-screen controls the rows are shown even for touch, or nothing would list the
    // actions.
    const bool isTouch = onScreenControlManager && Input().IsUsingTouchInput();
    if (!isTouch) std::ranges::for_each(wanted, [this](const auto& action) { AddRow(action); });
    if (!onScreenControlManager) return;
    const bool canRetrieve =
        std::ranges::any_of(wanted, [](const auto& action) { return action->promptString == "prompt.retrieve"; });
    // Called for other devices too, so that leaving touch hides the button.
    onScreenControlManager->SetRetrieveButtonVisibility(isTouch && canRetrieve);
}

// NONE and CUSTOM match no action, so such a list stays empty.
bool ControlPromptUI::IsWanted(const MurkwellPlayerActionBase& action) const {
    if (controlPromptMode == ControlPromptMode::TOOLTIP) return action.showInTooltip;
    return controlPromptMode == ControlPromptMode::BOTTOM_RIGHT && action.showInControlArea;
}

void ControlPromptUI::AddRow(const Shared<MurkwellPlayerActionBase>& action) {
    const bool isLong = controlPromptMode == ControlPromptMode::BOTTOM_RIGHT;
    const auto row =
        ObjectPool::Take(isLong ? controlPromptEntryLongPrefab : controlPromptEntryPrefab, controlPromptEntryContainer);
    const auto entry = row->Get<ControlPromptEntryUI>();
    // A prefab without the row component can't be filled, so the object goes straight back.
    if (!entry) return ObjectPool::Return(row);
    entry->Init(action, controlPromptMode);
    controlPrompts.push_back(entry);
}

void ControlPromptUI::ReturnRows() {
    for (; !controlPrompts.empty(); controlPrompts.pop_back()) {
        // A reference whose row is gone is simply dropped.
        if (controlPrompts.back()) ObjectPool::Return(controlPrompts.back()->object);
    }
}

void ControlPromptUI::Describe(TypeBuilder<ControlPromptUI>& type) {
    type.Base<Component>();
    type.Fields<&ControlPromptUI::controlPromptEntryContainer, &ControlPromptUI::controlPromptEntryPrefab,
                &ControlPromptUI::controlPromptEntryLongPrefab, &ControlPromptUI::controlPromptMode>();
}

} // namespace murkwell
