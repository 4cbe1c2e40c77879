/*
 * Shows a fixed icon for discarding that lights up when the focused item can be thrown away, and
 * discards it after a completed hold. The action is made once in OnCreated, and Refresh then
 * switches icon, colour, action and listener together whenever an item is picked up, placed,
 * hovered or removed from the cursor.
 */
#include "hold/discard_control_prompt.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {
namespace {

// A catch can go whatever its data says, while items in the cargo or storage need the data's
// permission. In other states nothing can be discarded from here.
bool CanBeDiscarded(const GridObject& gridObject) {
    switch (gridObject.state) {
        case GridObjectState::BEING_HARVESTED:
            return true;
        case GridObjectState::IN_INVENTORY:
        case GridObjectState::IN_STORAGE:
            return gridObject.ItemData()->canBeDiscardedByPlayer;
        default:
            return false;
    }
}

} // namespace

void DiscardControlPrompt::OnCreated() {
    const auto& control = Input().Controls->DiscardItem;
    // Has to exist before OnEnabled, which listens to its event. It starts disabled until Refresh
    // finds a fitting item.
    discardMurkwellAction = MakeShared<MurkwellPlayerActionHold>("prompt.discard", control, 0.75f);
    discardMurkwellAction->Disable(false);
    controlPromptIcon->Init(discardMurkwellAction);
}

void DiscardControlPrompt::OnEnabled() {
    Listen(discardMurkwellAction->OnPressComplete, &DiscardControlPrompt::OnDiscardPressComplete);
    GameEvents& events = Events();
    Listen(events.OnItemPickedUp, &DiscardControlPrompt::Refresh);
    Listen(events.OnItemPlaceComplete, &DiscardControlPrompt::Refresh);
    Listen(events.OnItemHoveredChanged, &DiscardControlPrompt::Refresh);
    Listen(events.OnItemRemovedFromCursor, &DiscardControlPrompt::Refresh);
    // Events that came while the component was disabled went unheard, so the current focus is read
    // at once.
    Refresh();
}

// Both branches set everything, so the result doesn't depend on what was shown before.
void DiscardControlPrompt::Refresh() {
    const auto focused = Grids().GetCurrentlyFocusedObject();
    const bool isCatch = focused && focused->state == GridObjectState::BEING_HARVESTED;
    if (focused && !Grids().IsInRepairMode && CanBeDiscarded(*focused)) {
        image->SetColour({1, 1, 1, 1});
        // A catch is released rather than discarded, which the icon tells; the action behind it is
        // the same.
        image->SetSprite(isCatch ? releaseIcon : discardIcon);
        discardMurkwellAction->Enable();
        Input().AddActionListener({discardMurkwellAction}, ActionLayer::UI_WINDOW);
    } else {
        image->SetColour({0.5f, 0.5f, 0.5f, 1});
        image->SetSprite(discardIcon);
        discardMurkwellAction->Disable(true);
        // The listener goes too, so the greyed prompt leaves the control to others.
        Input().RemoveActionListener({discardMurkwellAction}, ActionLayer::UI_WINDOW);
    }
}

void DiscardControlPrompt::OnDiscardPressComplete() {
    // Reset first, so the next item needs a full hold of its own.
    discardMurkwellAction->Reset();
    Grids().DiscardCurrentObject();
}

void DiscardControlPrompt::Describe(TypeBuilder<DiscardControlPrompt>& type) {
    type.Base<Component>();
    type.Fields<&DiscardControlPrompt::controlPromptIcon, &DiscardControlPrompt::image,
                &DiscardControlPrompt::discardIcon, &DiscardControlPrompt::releaseIcon>();
}

} // namespace murkwell
