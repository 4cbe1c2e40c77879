#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "settings/settings_enums.h"
#include "story/tutorial/tutorial_step_data.h"

namespace engine {
class Image;
class RectTransform;
class Text;
class TransitionEffect;
} // namespace engine

namespace murkwell {

// Shows what a tutorial step says, with the pictures of the controls that the player uses.
class TutorialPopup final : public Component {
public:
    Ref<Text> textField;
    Ref<Image> progressBar;
    Ref<TransitionEffect> transitionEffect;
    Ref<RectTransform> rectTransform;
    Ref<Image> leftBlocker;
    Ref<Image> rightBlocker;
    bool IsShowing = false;
    Asset<TutorialStepData> stepData;

    void SetData(Asset<TutorialStepData> newStepData);
    void Show(Asset<TutorialStepData> placedBy); // none shows it where it is
    void Hide();
    void SetProgress(float progress);
    void RefreshText();

    static void Describe(TypeBuilder<TutorialPopup>& type);

private:
    void OnEnabled() override;
    void OnSettingChanged(SettingType setting);
    static void ToggleBlocker(const Ref<Image>& blocker, bool show, float alpha);

    bool toShowLeft = false;
    bool toShowRight = false;
};

} // namespace murkwell
