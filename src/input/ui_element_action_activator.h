#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/objects/component.h"

namespace murkwell {

class MurkwellPlayerActionBase;

// Binds an element of the screen to the actions that it stands for. Several buttons may work the same control: the one
// under the finger says which action is meant.
class UIElementActionActivator final : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    std::vector<std::string> promptKeys;

    bool MatchesAction(const MurkwellPlayerActionBase& inAction) const;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& /*event*/) override { LetGo(); }

    static void Describe(TypeBuilder<UIElementActionActivator>& type);

private:
    void OnDisabled() override { LetGo(); }
    void LetGo();
};

} // namespace murkwell
