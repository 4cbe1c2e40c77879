#pragma once

#include "core/prelude.h"
#include "engine/input/control.h"
#include "engine/input/input_device.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace murkwell {

// Hides something while the game is being played, when it is switched on.
class InGameDisabler final : public Component {
public:
    static void Describe(TypeBuilder<InGameDisabler>& type);

private:
    void OnEnabled() override;

    Ref<SceneObject> _target;
};

// Hides a hint for keys and controllers while fingers are at work, and shows their own control in its place.
class ControlPromptHider final : public Component {
public:
    static void Describe(TypeBuilder<ControlPromptHider>& type);

private:
    void OnEnabled() override;
    void OnInputChanged(InputSourceKind kind, DeviceStyle style);

    void Show(bool forFingers);

    Ref<SceneObject> controlPrompt; // either may be absent
    Ref<SceneObject> touchControl;
};

// Offers the cargo at sea and at docks, but not in their windows and talks.
class PlayerInventoryButtonVisibility final : public Component {
public:
    static void Describe(TypeBuilder<PlayerInventoryButtonVisibility>& type);

private:
    void OnCreated() override;
    void OnInputActionLayerChanged();

    Ref<SceneObject> PlayerInventoryContainer;
};

// Shows what a side panel has in its usual or in its other form.
class BackupChooser final : public Component {
public:
    static void Describe(TypeBuilder<BackupChooser>& type);

private:
    void OnEnabled() override;

    Ref<SceneObject> defaultPanel; // either may be absent
    Ref<SceneObject> backupPanel;
};

// Moves its button away from the right edge where no notch keeps fingers from it.
class SideButtonResizer final : public Component {
public:
    static void Describe(TypeBuilder<SideButtonResizer>& type);

private:
    void OnFirstFrame() override;
};

} // namespace murkwell
