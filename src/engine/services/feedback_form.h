#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace engine {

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

// Lets players write down what they think of the game. A report becomes a folder below "feedback" in the data folder;
// it is sent nowhere. The parts of the form lie below it.
class FeedbackForm final : public Component {
public:
    Ref<SceneObject> window; // seen while the form is open
    Ref<engine::Text> message;
    std::vector<std::string> categoryIds;
    std::vector<std::string> categoryNames;
    Event<> onOpened;
    Event<> onClosed;

    FeedbackReport report; // the one being written

    bool IsOpen() const { return isOpen; }
    void Show();
    void Submit(); // and closes
    void Hide();

    static void Describe(TypeBuilder<FeedbackForm>& type);

private:
    void OnCreated() override;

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
