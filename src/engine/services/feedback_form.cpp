/*
 * Leads the player from a message through a review to a folder on the disk. Submit gathers the
 * message and what the elements below the form add into report, and shows it as text; Write then
 * saves that same report, so what was reviewed is what gets written. One page is active at a time,
 * and isOpen keeps Show and Hide from running twice in a row. The elements are told of each step
 * before the form's own events are raised.
 */
#include "engine/services/feedback_form.h"

#include <ctime>

#include "engine/canvas/button.h"
#include "engine/canvas/text_input.h"
#include "engine/canvas/toggle.h"
#include "engine/console/log.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/time.h"
#include "engine/reflection/json.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/application.h"
#include "engine/services/files.h"

namespace engine {
namespace {

// The step is a pointer to a virtual method, so the call lands in the override of the element's
// own class. Each call is wrapped in Guarded, together with the callback's name.
void TellElements(const FeedbackForm& form, const char* callback, void (FeedbackFormElement::*step)()) {
    for (const auto& element : form.object->GetAllInChildren<FeedbackFormElement>(true)) {
        Guarded(*element, callback, [&] { ((*element).*step)(); });
    }
}

std::filesystem::path NewFolder() {
    const std::time_t now = Time::UnixSeconds();
    char name[32];
    // In UTC, and from the largest unit to the smallest, so that sorting by name sorts by time.
    std::strftime(name, sizeof name, "%Y-%m-%d-%H-%M-%S", std::gmtime(&now));
    // A name is good to the second. create_directories returns false for a folder that exists, and
    // then the name grows until it is new: a third report within a second gets the time with
    // "-2-2" behind it. Reports thus don't share a folder.
    std::filesystem::path folder = std::filesystem::path(Application::DataFolder()) / "feedback" / name;
    while (!std::filesystem::create_directories(folder)) folder += "-2";
    return folder;
}

std::string WriteReport(const FeedbackReport& report) {
    const auto folder = NewFolder();
    ReplaceFile(folder / "report.json", "{\n  \"category\": " + QuoteJson(report.categoryName) +
                                            ",\n  \"categoryId\": " + QuoteJson(report.categoryId) +
                                            ",\n  \"message\": " + QuoteJson(report.message) + "\n}\n");
    for (const auto& [name, bytes] : report.attachments) {
        // filename() drops folders from the attachment's name, so "logs/today.txt" lands as
        // "today.txt" beside the report.
        ReplaceFile(folder / std::filesystem::path(name).filename(),
                    {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    }
    return folder;
}

// The review's text. With the category "Bug", the message "It hangs" and an attachment "log.txt",
// it reads "Bug", "It hangs" and "log.txt:" with an empty line between them, and the attachment's
// bytes follow as they are.
std::string TextOf(const FeedbackReport& report) {
    std::string text = report.categoryName + "\n\n" + report.message;
    for (const auto& [name, bytes] : report.attachments) {
        text += "\n\n" + name + ":\n" + std::string(bytes.begin(), bytes.end());
    }
    return text;
}

} // namespace

void FeedbackForm::OnCreated() {
    if (window) window->SetActive(isOpen);
    if (!message) return;
    message->onValueChanged.Add(this, &FeedbackForm::OnMessageChanged);
    // Called once by hand, since the event tells of later changes but the button has to suit the
    // text that is there already.
    OnMessageChanged(message->Value());
    for (const auto& sentence : sentences) {
        sentence->onClick.Add(this, [this, sentence] { Say(sentence->object->GetInChildren<Text>()->GetText()); });
    }
}

void FeedbackForm::Say(const std::string& sentence) {
    // An empty message takes the sentence alone, so that it doesn't begin with a space.
    const std::string& before = message->Value();
    message->SetValue(before.empty() ? sentence : before + " " + sentence);
}

void FeedbackForm::OnMessageChanged(std::string text) {
    if (next) next->SetInteractable(!text.empty());
}

void FeedbackForm::Turn(const Ref<SceneObject>& page) {
    for (const auto& other : {writing, review, thanks}) {
        // Switches the other pages off as well as this one on. Pages that aren't set are passed
        // over.
        if (other) other->SetActive(other == page);
    }
}

void FeedbackForm::Show() {
    if (isOpen) return;
    // Set before anything is told, so that an element that asks IsOpen gets true, and one that
    // calls Show again changes nothing.
    isOpen = true;
    if (window) window->SetActive(true);
    GoBack();
    TellElements(*this, "FormOpened", &FeedbackFormElement::FormOpened);
    onOpened.Raise();
}

void FeedbackForm::TellOfFailure(bool hasFailed) {
    if (failure) failure->SetActive(hasFailed);
}

void FeedbackForm::GoBack() {
    Turn(writing);
    // The selection waits a frame, in a routine, while the page turns at once.
    StartRoutine(SelectMessage());
}

// Whatever was clicked may still put the selection where it wants.
Routine FeedbackForm::SelectMessage() {
    co_await NextFrame();
    if (message) message->Select();
}

void FeedbackForm::Submit() {
    if (!isOpen || message->Value().empty()) return;
    // Starts afresh, because the player may go back and submit again; otherwise the attachments of
    // the first round would be in the report twice.
    report = {};
    // Filled in before the elements are told, so that they can read the message. The category is
    // left to them, as nothing here sets it.
    report.message = message->Value();
    TellElements(*this, "FormSubmitted", &FeedbackFormElement::FormSubmitted);
    // After the elements have added theirs, and before the text is made, so that the review shows
    // no attachment that won't be written. Without a toggle they stay.
    if (takesAttachments && !takesAttachments->IsOn()) report.attachments.clear();
    if (contents) contents->SetText(TextOf(report));
    // Takes away the notice of an earlier attempt to write.
    TellOfFailure(false);
    Turn(review);
}

void FeedbackForm::Write() {
    std::string folder;
    try {
        folder = WriteReport(report);
    } catch (const std::exception& error) {
        // The review stays, and report and message are kept, so that Write can be tried again.
        TellOfFailure(true);
        return Log::Error(std::string("The feedback can't be written: ") + error.what());
    }
    // Emptied once the report is on the disk. Hide leaves the message alone, so closing the form
    // halfway loses nothing that was typed.
    message->SetValue("");
    if (place) place->SetText(folder);
    Turn(thanks);
}

void FeedbackForm::Hide() {
    if (!isOpen) return;
    isOpen = false;
    if (window) window->SetActive(false);
    TellElements(*this, "FormClosed", &FeedbackFormElement::FormClosed);
    onClosed.Raise();
}

void FeedbackForm::Describe(TypeBuilder<FeedbackForm>& type) {
    type.Base<Component>();
    type.Fields<&FeedbackForm::window, &FeedbackForm::writing, &FeedbackForm::review, &FeedbackForm::thanks,
                &FeedbackForm::failure, &FeedbackForm::message, &FeedbackForm::sentences, &FeedbackForm::next,
                &FeedbackForm::takesAttachments, &FeedbackForm::contents, &FeedbackForm::place,
                &FeedbackForm::categoryIds, &FeedbackForm::categoryNames, &FeedbackForm::onOpened,
                &FeedbackForm::onClosed>();
    type.Property<&FeedbackForm::IsOpen>("IsOpen");
    type.Method<&FeedbackForm::Show>("Show");
    type.Method<&FeedbackForm::Submit>("Submit");
    type.Method<&FeedbackForm::GoBack>("GoBack");
    type.Method<&FeedbackForm::Write>("Write");
    type.Method<&FeedbackForm::Hide>("Hide");
}

// The element must lie below a FeedbackForm, as the result is used without a check.
FeedbackForm& FeedbackFormElement::Form() const { return *object->GetInParents<FeedbackForm>(true); }

void FeedbackFormElement::Describe(TypeBuilder<FeedbackFormElement>& type) { type.Base<Component>(); }

} // namespace engine
