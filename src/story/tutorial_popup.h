#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "story/tutorial_step_data.h"

namespace engine {
class Text;
class TransitionEffect;
} // namespace engine

namespace murkwell {

// Shows what a tutorial step says.
class TutorialPopup final : public Component {
public:
    Ref<Text> textField;
    Ref<TransitionEffect> transitionEffect;
    bool IsShowing = false;

    void SetData(Asset<TutorialStepData> stepData);
    void Show(Asset<TutorialStepData> stepData); // none shows it where it is
    void Hide();

    static void Describe(TypeBuilder<TutorialPopup>& type);
};

} // namespace murkwell
