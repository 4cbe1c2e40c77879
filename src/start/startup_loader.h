#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Prepares what the title and the game need first, and then opens the title, or the last game.
class StartupLoader final : public Component {
public:
    static void Describe(TypeBuilder<StartupLoader>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

    Routine Load();
    Routine LoadUpgrades();
    void RequestTitle();

    Ref<SceneObject> splashContent; // for those who have not played yet
    Ref<SceneObject> controlPromptGroup;
    Ref<SceneObject> attentionGrabber; // may be absent
    float attentionEnableTime = 0;     // seconds until it shows
    bool hasReceivedInput = false;     // the title was requested
    float timeSinceLoad = 0;
};

} // namespace murkwell
