#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace murkwell {

// What fingers find on the screen while one layer of actions is the active one. Layers that need nothing special use
// this class itself.
class ActionLayerImplementation : public Component {
public:
    static inline Event<bool> OnEnableTouchInputUpdated; // of the active layer

    bool enableTouchInput = true; // pointers reach the canvases meanwhile
    bool enableShortcutBar = false;

    virtual void EnableActionLayerImplementation() { object->SetActive(true); }
    virtual void DisableActionLayerImplementation() { object->SetActive(false); }
    virtual void OnGameSceneLoaded() {}
    virtual void OnIntroCutsceneLoaded() {} // the credits have come up, too
    virtual void OnIntroCutsceneFinished() {}

    static void Describe(TypeBuilder<ActionLayerImplementation>& type);

protected:
    static void Show(const Ref<SceneObject>& object, bool show) {
        if (object) object->SetActive(show);
    }
};

} // namespace murkwell
