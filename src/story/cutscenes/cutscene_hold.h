#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class TimelinePlayer;
}

namespace murkwell {

class MurkwellPlayerActionHold;

// While the timeline beside it plays, the clock and the controls stand still and the game's screens make room. The
// player can skip to its end.
class CutsceneHold final : public Component {
public:
    Ref<SceneObject> frame;   // shown meanwhile
    bool endsTheGame = false; // the game's screens stay away afterwards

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
