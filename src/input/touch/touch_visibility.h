#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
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

// Base of what is different while fingers are at work.
class FingerSwitch : public Component {
public:
    static void Describe(TypeBuilder<FingerSwitch>& type);

protected:
    void OnEnabled() override;

private:
    void OnInputChanged();
    virtual void Switch(bool forFingers) = 0;
};

// Hides a hint for keys and controllers, and shows the fingers' own control in its place.
class ControlPromptHider final : public FingerSwitch {
public:
    static void Describe(TypeBuilder<ControlPromptHider>& type);

private:
    void Switch(bool forFingers) override;

    Ref<SceneObject> controlPrompt; // either may be absent
    Ref<SceneObject> touchControl;
};

// Lies elsewhere, out of the way of the thumbs or near to them.
class FingerPlace final : public FingerSwitch {
public:
    static void Describe(TypeBuilder<FingerPlace>& type);

private:
    void OnCreated() override;
    void Switch(bool forFingers) override;

    Vector2 anchor{0, 0}; // as a share of the parent
    Vector2 position{0, 0};
    Vector2 usualAnchor{0, 0};
    Vector2 usualPosition{0, 0};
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
