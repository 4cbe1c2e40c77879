#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class TimelinePlayer;
}

namespace murkwell {

class MurkwellPlayerActionHold;

// While the timeline beside it plays, the clock and the controls stand still and the game's screens make room.
class CutsceneHold final : public Component {
public:
    Ref<SceneObject> frame;        // shown meanwhile
    Ref<SceneObject> skipControls; // shown where the player can skip to the end, as only long scenes let him
    bool endsTheGame = false;      // the game's screens stay away afterwards

    static void Describe(TypeBuilder<CutsceneHold>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { LetGo(); }
    void TakeHold();
    void LetGo();
    void Skip();

    Ref<TimelinePlayer> director;
    Shared<MurkwellPlayerActionHold> skipAction;
    bool isHolding = false;
    bool wasTimeFrozen = false;
};

} // namespace murkwell
