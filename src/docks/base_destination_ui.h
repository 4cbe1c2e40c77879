#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "ui/ui_enums.h"

namespace murkwell {

class BaseDestination;
class GridObject;
class MurkwellPlayerActionBase;
class MurkwellPlayerActionPress;

// The screen of a destination. It begins with the words of whoever is there, then shows what can be done, and the dock
// shows again when the player leaves.
// Who overrides OnEnabled or OnDisabled calls the base's too.
class BaseDestinationUI : public Component {
public:
    UIWindowType windowType = UIWindowType::NONE;
    bool hasInput = true;            // otherwise it ends by itself
    bool hasFinishedLoading = false; // it is open and takes input

    void Show(Ref<BaseDestination> newDestination);
    void Hide();
    virtual void OnLeavePressComplete();

    static void Describe(TypeBuilder<BaseDestinationUI>& type);

protected:
    void OnCreated() override;
    void OnEnabled() override;

    virtual void OnMaintenanceModeToggled(bool isActive);
    virtual void ConfigureActionHandlers() {}
    virtual void OnItemPickedUp(Ref<GridObject>) { RefreshShowLeaveAction(); }
    virtual void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result);
    virtual void OnItemRemovedFromCursor(Ref<GridObject>) { RefreshShowLeaveAction(); }
    virtual void RefreshShowLeaveAction();
    virtual void ShowMainUI();
    void Open(); // after the words

    Ref<BaseDestination> destination;
    bool isOpen = false; // from Show to Hide
    float inputDelaySec = 0.5f;
    Shared<MurkwellPlayerActionPress> leaveAction;
    Shared<MurkwellPlayerActionPress> leaveActionSecondary;

private:
    void OnQuestGridViewChange() { RefreshShowLeaveAction(); }
    std::string NodeToPlay() const;
    // None before the screen was first open.
    std::vector<Shared<MurkwellPlayerActionBase>> LeaveActions() const;
    void OnDialogueComplete();
    Routine AcceptInput();
};

} // namespace murkwell
