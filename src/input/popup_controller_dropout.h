#pragma once

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/input/input_device.h"
#include "engine/objects/component.h"
#include "input/action_layer.h"

namespace murkwell {

struct ControllerDropoutParams {
    bool forceGamepad = false;  // another device will do only once it is used
    int delayBeforeTrigger = 0; // real seconds
};

// Stops the game until the player has a device again.
class PopupControllerDropout final : public Component {
public:
    static inline bool Open = false;

    static bool HasDevice(bool mustBeGamepad);
    Task<void> DisplayAsync(ControllerDropoutParams parameters, bool wasBetweenScenes); // done when it has closed

    static void Describe(TypeBuilder<PopupControllerDropout>& type);

private:
    void OnFrame() override;
    void OnDestroyed() override { Open = false; }
    void OnDeviceAttached();
    void Remember();
    void Freeze(bool wasBetweenScenes);
    Task<void> WaitForDevice(bool mustBeGamepad);
    void Hide();
    void RestoreSelection() const;

    bool isOtherDeviceUsed = false;
    bool cachedCanPause = false;
    bool cachedCanUnpause = false;
    ActionLayer cachedActionLayer = ActionLayer::NONE;
    float cachedTimeScale = 1;
    Ref<SceneObject> cachedSelectedUI;
};

} // namespace murkwell
