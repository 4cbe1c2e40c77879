#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Timeline;
class TimelinePlayer;
class VirtualCamera;
} // namespace engine

namespace murkwell {

// Begins the play: at once, or in a new game after its opening scene.
class IntroCinematicLogic final : public Component {
public:
    void OnIntroCutsceneEndSignal(); // from the timeline

    static void Describe(TypeBuilder<IntroCinematicLogic>& type);

private:
    void OnEnabled() override;
    void OnGameLoaded();
    void OnGameStartable();

    Ref<TimelinePlayer> director;
    Asset<Timeline> introCinematicAsset;
    Ref<VirtualCamera> virtualCamera;
};

} // namespace murkwell
