#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

class WorldEventData;

// Something that happens around the boat. It ends by itself, or soon after it was asked to; then it says so once, and
// removes its object if it was made for this one time.
class WorldEvent : public Component {
public:
    Asset<WorldEventData> worldEventData; // set before Activate
    Event<Ref<WorldEvent>> OnEventFinished;
    bool finishRequested = false;

    virtual void Activate() { finishRequested = false; }
    virtual void RequestEventFinish() { finishRequested = true; }
    virtual void EventFinished() { OnEventFinished.Raise(this); }

    static void Describe(TypeBuilder<WorldEvent>& type);
};

} // namespace murkwell
