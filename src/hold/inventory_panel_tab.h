#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class ControlPromptIcon;
class GridObject;
class MurkwellPlayerActionBase;
class MurkwellPlayerActionPress;

// The tab at the screen's edge, and the control, that open and close the cargo from anywhere.
class InventoryPanelTab : public Component, public PointerClickHandler {
public:
    // Other screens take its control away while they are open.
    void Subscribe();
    void Unsubscribe();

    static void Describe(TypeBuilder<InventoryPanelTab>& type);

protected:
    virtual void OnItemRemovedFromCursor(Ref<GridObject> gridObject);

private:
    using Actions = std::vector<Shared<MurkwellPlayerActionBase>>;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void OnPointerClick(const PointerEvent&) override { OnTogglePressComplete(); }
    void OnTogglePressComplete();
    void Open();
    bool OpenStorageOfDock();
    void Close();
    void OfferToggle();
    void OnItemPickedUp(Ref<GridObject> gridObject);
    void LeaveButtonToCatch();
    void OnInputChanged();
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result);
    void OnSpyglassToggled(bool enabled);
    void OnTeleportBegin() { isTeleporting = true; }
    void OnTeleportComplete() { isTeleporting = false; }
    Actions CloseActions() const;

    Ref<ControlPromptIcon> controlPromptIcon;
    Ref<SceneObject> tabContainer;
    Shared<MurkwellPlayerActionPress> toggleAction;
    Shared<MurkwellPlayerActionPress> altCloseAction;
    Shared<MurkwellPlayerActionPress> altCloseActionSecondary;
    bool isUsingAltAction = false; // the cargo that it opened is still showing
    bool isTeleporting = false;
};

} // namespace murkwell
