#pragma once

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

// Stands beside the ice monster's animator, whose clips call it, and passes on how far they are.
class IceMonsterAnimationHelper final : public Component {
public:
    Event<> OnHuntCompleteAction; // it has come out of the ice and looked around
    Event<> OnJumpCompleteAction;
    Event<> OnFeedShouldRemoveFishAction;
    Event<> OnFeedingCompleteAction;
    Event<> OnDespawnCompleteAction;
    Event<> OnSpawnCallAction;
    Event<> OnSniffAction;

    void OnHuntComplete() { OnHuntCompleteAction.Raise(); }
    void OnJumpComplete() { OnJumpCompleteAction.Raise(); }
    void OnFeedShouldRemoveFish() { OnFeedShouldRemoveFishAction.Raise(); }
    void OnFeedingComplete() { OnFeedingCompleteAction.Raise(); }
    void OnDespawnComplete() { OnDespawnCompleteAction.Raise(); }
    void OnSpawnCall() { OnSpawnCallAction.Raise(); }
    void OnSniff() { OnSniffAction.Raise(); }

    static void Describe(TypeBuilder<IceMonsterAnimationHelper>& type);
};

} // namespace murkwell
