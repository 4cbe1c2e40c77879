#pragma once

#include "engine/objects/shared.h"
#include "input/touch/action_layer_implementation.h"

namespace murkwell {

class MurkwellPlayerActionSet;

// In talks: goes on to the next line.
class ActionLayerDialogue final : public ActionLayerImplementation {
public:
    static void Describe(TypeBuilder<ActionLayerDialogue>& type);

private:
    void OnEnabled() override;
    void OnLateFrame() override;

    void OnInputChanged();
    void OnPlayerActionSetChanged(Shared<MurkwellPlayerActionSet> set);
    void UpdateContinueButton(const MurkwellPlayerActionSet& set);

    Ref<SceneObject> continueButtonCanvas;
    Shared<MurkwellPlayerActionSet> actionSetToUpdateTo; // until the end of the frame
};

} // namespace murkwell
