#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class RectTransform;
}

namespace murkwell {

// The one frame that shows where the focus is. It lies over whatever is selected or pointed at, and follows it.
class UIFocusObject final : public Component {
public:
    Ref<RectTransform> container; // the frame itself

    void SetFocusObject(const Ref<SceneObject>& target, bool delayForOneFrame);
    // Does nothing when another object has the frame, unless forced.
    void ClearFocusObject(const Ref<SceneObject>& target, bool force);
    bool IsTargetObject(const Ref<SceneObject>& target) const { return hasTargetObject && targetObject == target; }

    static void Describe(TypeBuilder<UIFocusObject>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void PlaceOn(const RectTransform& target);

    Ref<SceneObject> targetObject;
    bool hasTargetObject = false;
    bool delayForOneFrame = false;
};

} // namespace murkwell
