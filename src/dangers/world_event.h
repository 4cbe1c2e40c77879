#pragma once

#include <string>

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
    void RequestEventFinish(); // again: nothing
    void EventFinished() { OnEventFinished.Raise(this); }

    static void Describe(TypeBuilder<WorldEvent>& type);

protected:
    // Whoever needs time for it calls Vanish at its end.
    virtual void Leave() { Vanish(); }
    void Vanish();
    void Abort(); // it found no place, and may be tried again soon
    void Log(const std::string& message) const;
};

} // namespace murkwell
