#pragma once

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

// Freezes a group of controls while something in front of them has the player's attention.
class CanvasGroupDisabler final : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    Event<> OnGroupEnabled;
    Event<> OnGroupDisabled;

    void Enable();
    void Disable();
    bool IsGroupEnabled() const { return canvasGroup->IsInteractable(); }

    static void Describe(TypeBuilder<CanvasGroupDisabler>& type);
};

// Freezes another group together with the first.
class CanvasGroupDisablerLink final : public Component {
public:
    Ref<CanvasGroupDisabler> _canvasGroupDisabler;
    Ref<CanvasGroup> _target;

    static void Describe(TypeBuilder<CanvasGroupDisablerLink>& type);

private:
    void OnEnabled() override;
    void OnGroupEnabled() { SetUsable(true); }
    void OnGroupDisabled() { SetUsable(false); }
    void SetUsable(bool usable);
};

} // namespace murkwell
