#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/services/feedback_form.h"

namespace murkwell {

class SaveData;

// Adds the game being played to a report, as a text.
class SaveStateCollector final : public FeedbackFormElement {
public:
    void FormSubmitted() override;
    static std::string TextOf(const SaveData& save);

    static void Describe(TypeBuilder<SaveStateCollector>& type);
};

// All reports are of the first kind.
class FakedFeedbackFormValues final : public FeedbackFormElement {
public:
    void FormSubmitted() override;

    static void Describe(TypeBuilder<FakedFeedbackFormValues>& type);
};

// Stops the game while the form is open.
class FeedbackFormHandler final : public Component {
public:
    void OnFormOpened();
    void OnFormClosed();

    static void Describe(TypeBuilder<FeedbackFormHandler>& type);

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDestroyed() override;
    void OnSceneUnloaded() { feedbackForm->Hide(); }

    Ref<FeedbackForm> feedbackForm;
    Ref<SceneObject> scrim;
    Ref<SceneObject> selectedBehind;
};

// A line over the game that asks for feedback.
class FeedbackWatermarkText final : public Component {
public:
    static void Describe(TypeBuilder<FeedbackWatermarkText>& type);

private:
    void OnFirstFrame() override;
    void ToggleWatermark(const ConsoleArguments& arguments);

    Ref<Text> text;
};

} // namespace murkwell
