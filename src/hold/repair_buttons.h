#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "ui/basic_button.h"

namespace murkwell {

class CustomSelectable;
class GridObject;
class MurkwellPlayerActionBase;
class MurkwellPlayerActionSet;
class TooltipRequester;

// Base of the buttons that do for pointers and fingers what the repair mode's actions do. They rest while the player
// holds an item.
class RepairButton : public Component, public PointerClickHandler, public SubmitHandler {
public:
    Ref<murkwell::TooltipRequester> tooltipRequester; // may be absent
    Ref<Selectable> selectable;
    Ref<BasicButton> basicButton;
    Ref<LocalisedText> localizedButtonText;

    static void Describe(TypeBuilder<RepairButton>& type);

protected:
    void OnEnabled() override;
    bool IsUsable() const { return selectable->IsUsable() && basicButton->IsUsable(); }
    virtual void SetHandsAreFree(bool handsAreFree);
    virtual void CheckForAction(Shared<MurkwellPlayerActionSet> actionSet) = 0;

private:
    void OnItemPickedUp() { SetHandsAreFree(false); }
    void OnItemRemovedFromCursor() { SetHandsAreFree(true); }
    void OnItemPlaceComplete(Ref<GridObject>, bool result);
};

// Switches repair mode on and off, where the market offers that.
class EnterRepairModeButton final : public RepairButton {
public:
    LocalisedString enabledRepairModeTag; // shown while repair mode is off
    LocalisedString disabledRepairModeTag;
    std::string enterRepairModePromptKey = "prompt.enter-repair-mode";
    std::string exitRepairModePromptKey = "prompt.exit-repair-mode";
    std::string repairAllPromptKey = "button.repair-all";
    Ref<BasicButton> repairAllButton;                 // may be absent, like the next
    Ref<murkwell::CustomSelectable> customSelectable; // works when this one does

    static void Describe(TypeBuilder<EnterRepairModeButton>& type);

private:
    void OnEnabled() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;
    void CheckForAction(Shared<MurkwellPlayerActionSet> actionSet) override;
    void OnMaintenanceModeToggled(bool isActive);
    void HandleRepairAllPressed();

    Shared<MurkwellPlayerActionBase> repairAllAction;
};

// Repairs everything, and says what that costs. It rests while nothing is broken or the money is short.
class RepairAllButton final : public RepairButton {
public:
    static void Describe(TypeBuilder<RepairAllButton>& type);

private:
    void OnEnabled() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;
    void SetHandsAreFree(bool handsAreFree) override;
    void CheckForAction(Shared<MurkwellPlayerActionSet> actionSet) override;
    void EvaluateState();

    bool areHandsFree = true;
    Shared<MurkwellPlayerActionBase> action;
};

} // namespace murkwell
