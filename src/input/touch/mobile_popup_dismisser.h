#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class MurkwellPlayerActionBase;
class MurkwellPlayerActionSet;

// Lies around a popup: a tap there leads back, as the action for it does.
class MobilePopupDismisser final : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    void SetPromptName(std::string inPromptName);
    void CheckForAction(Shared<MurkwellPlayerActionSet> set);

    void OnPointerDown(const PointerEvent& /*event*/) override {}
    void OnPointerUp(const PointerEvent& event) override;

    static void Describe(TypeBuilder<MobilePopupDismisser>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void CheckCurrentActionSet();

    std::string _backActionPromptName;
    Shared<MurkwellPlayerActionBase> _backAction; // may be absent
};

} // namespace murkwell
