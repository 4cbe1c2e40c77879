#pragma once

#include <utility>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/objects/shared.h"
#include "hold/grid_enums.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

class GridCell;
class GridObject;
class MurkwellControlBindings;
class SpatialItemData;

// What the player can do with items while grids are shown in one mode: move, buy, store, repair and so on. After each
// change a handler lists exactly those of its actions that suit the focused item. The grid manager makes it, wires the
// callbacks to its own operations, and shuts it down.
class BaseGridModeActionHandler : public Trackable {
public:
    const GridMode mode;
    Event<> OnPickUpPressedCallback;
    Event<> OnPlacePressedCallback;
    Event<float> OnRotatePressedCallback; // the value of the rotate axis

    // What the game tells of its grids. An object can be none.
    virtual void OnItemPickedUp(Ref<GridObject>) {}
    virtual void OnItemPlaceComplete(Ref<GridObject>, bool /*result*/) {}
    virtual void OnItemRemovedFromCursor(Ref<GridObject>) {}
    virtual void OnItemHoveredChanged(Ref<GridObject>) {}
    virtual void OnFocusedGridCellChanged(Ref<GridCell>) {}
    virtual void OnItemInventoryChanged(Asset<SpatialItemData>) {}

    // The last call: its actions do nothing any more, and it hears nothing, even if somebody still holds it.
    virtual void Shutdown();

protected:
    using Actions = std::vector<Shared<MurkwellPlayerActionBase>>;

    struct Prompt {
        bool showInTooltip = false;
        bool showInControlArea = false;
        bool requireAccurateTouchInput = false;
        int priority = 0;
    };

    explicit BaseGridModeActionHandler(GridMode mode);

    template <class Action, class... Arguments>
    Shared<Action> MakeAction(const Prompt& prompt, Arguments&&... arguments) {
        auto action = MakeShared<Action>(std::forward<Arguments>(arguments)...);
        action->showInTooltip = prompt.showInTooltip;
        action->showInControlArea = prompt.showInControlArea;
        action->requireAccurateTouchInput = prompt.requireAccurateTouchInput;
        action->priority = prompt.priority;
        ownActions.push_back(action);
        return action;
    }
    // Until the shutdown.
    template <class... Args, class Me, class Result, class... Taken>
    void Listen(Event<Args...>& event, Result (Me::*method)(Taken...)) {
        subscriptions.Add(event, static_cast<Me*>(this), method);
    }
    static MurkwellControlBindings& Controls();
    static void List(const Actions& actions);
    static void Unlist(const Actions& actions);
    static void SetListed(const Shared<MurkwellPlayerActionBase>& action, bool listed);
    static void SetPromptArgument(MurkwellPlayerActionBase& action, TextArgument argument);

private:
    Actions ownActions;
    Subscriptions subscriptions;
};

} // namespace murkwell
