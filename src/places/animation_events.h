#pragma once

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

// Stands beside an animator, whose clips call it, and tells others how far they are.
class AnimationEvents : public Component {
public:
    Event<> OnComplete;
    Event<> OnSignalFired;

    void AnimationComplete() { OnComplete.Raise(); }
    void FireSignal() { OnSignalFired.Raise(); }
    void DestroySelf();

    static void Describe(TypeBuilder<AnimationEvents>& type);
};

} // namespace murkwell
