#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace engine {

class Button;
class Selectable;
class TextInput;
class Toggle;

struct FeedbackReport {
    struct Attachment {
        std::string name;
        std::vector<std::uint8_t> bytes;
    };

    std::string message;
    std::string categoryId;
    std::string categoryName;
    std::vector<Attachment> attachments;
};

// Lets players write down what they think of the game. They see all that a report holds before it is written. It
// becomes a folder below "feedback" in the data folder, and is sent nowhere. The parts of the form lie below it.
class FeedbackForm final : public Component {
public:
    Ref<SceneObject> window;  // seen while the form is open, with one of these pages:
    Ref<SceneObject> writing; // for the message
    Ref<SceneObject> review;  // of the whole report
    Ref<SceneObject> thanks;  // says where it lies
    Ref<SceneObject> failure; // on the review, once the report could not be written
    Ref<TextInput> message;
    std::vector<Ref<Button>> sentences; // each adds what it says to the message, for those without a keyboard
    Ref<Selectable> next;               // to the review, once there is a message
    Ref<Toggle> takesAttachments;
    Ref<engine::Text> contents; // on the review
    Ref<engine::Text> place;    // on the thanks
    std::vector<std::string> categoryIds;
    std::vector<std::string> categoryNames;
    Event<> onOpened;
    Event<> onClosed;

    FeedbackReport report; // the one being written

    bool IsOpen() const { return isOpen; }
    void Show();
    void Submit(); // makes the report, unless there is no message
    void GoBack(); // to the message
    void Write();
    void Hide();

    static void Describe(TypeBuilder<FeedbackForm>& type);

private:
    void OnCreated() override;
    void OnMessageChanged(std::string text);
    void Say(const std::string& sentence);
    void Turn(const Ref<SceneObject>& page);
    void TellOfFailure(bool hasFailed);
    Routine SelectMessage();

    bool isOpen = false;
};

// Takes part in a feedback form, such as by adding to its report.
class FeedbackFormElement : public Component {
public:
    virtual void FormOpened() {}
    virtual void FormSubmitted() {} // before the report is written
    virtual void FormClosed() {}

    FeedbackForm& Form() const;

    static void Describe(TypeBuilder<FeedbackFormElement>& type);
};

} // namespace engine
