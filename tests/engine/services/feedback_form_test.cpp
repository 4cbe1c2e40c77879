/*
 * Takes a feedback form from opening to closing and reads the report it leaves on disk. A witness
 * below the form hears each stage and adds to the report when it is submitted. Submit needs a
 * message, and Write can be repeated after a failure without submitting again.
 */
#include "engine/services/feedback_form.h"

#include "engine/canvas/text_input.h"
#include "engine/reflection/type_builder.h"
#include "support/test_game.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class FormWitness final : public FeedbackFormElement {
public:
    std::vector<std::string> seen;

    void FormOpened() override { seen.push_back("opened"); }
    void FormSubmitted() override {
        seen.push_back("submitted");
        Form().report.categoryName = Form().categoryNames.front();
        // The name tries to climb out of the report's folder; the file must end up inside it as
        // save.txt.
        Form().report.attachments.push_back({"../save.txt", {'1', '2'}});
    }
    void FormClosed() override { seen.push_back("closed"); }

    static void Describe(TypeBuilder<FormWitness>& type) { type.Base<FeedbackFormElement>(); }
};

} // namespace

TEST(FeedbackForm, WritesReportsBesideTheSaves) {
    TestEngine engine;
    Types::Add<FormWitness>();
    // A clock that stands still at zero makes the folder's name known beforehand.
    Time::readUnixSeconds = [] { return std::int64_t{0}; };
    const auto form = SceneObject::Make("form")->Add<FeedbackForm>();
    form->categoryNames = {"Bugs"};
    const auto witness = SceneObject::Make("witness", form->object)->Add<FormWitness>();
    const auto folder = engine.dataFolder / "feedback" / "1970-01-01-00-00-00";
    form->message = SceneObject::Make("message")->Add<TextInput>();
    form->failure = SceneObject::Make("failure");
    form->Show();
    form->Submit();
    EXPECT_THAT(witness->seen, ElementsAre("opened")) << "there is no message";
    form->message->SetValue("The eels are sad.");
    form->Submit();
    EXPECT_FALSE(form->failure->IsActive());
    fileTroubles = {{"report.json", FileTrouble::DISK_FULL}};
    form->Write();
    EXPECT_TRUE(form->failure->IsActive());
    // The player's words stay in the form after a failure, so that writing can be tried again.
    EXPECT_EQ(form->message->Value(), "The eels are sad.");
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("can't be written")));
    fileTroubles.clear();
    form->Write();
    EXPECT_EQ(form->message->Value(), "");
    form->Hide();
    EXPECT_THAT(witness->seen, ElementsAre("opened", "submitted", "closed"));
    // Both attempts fall into the same second, and the failed one has used up the plain name, so
    // the report lands in a folder ending in -2.
    EXPECT_THAT(*ReadFile(folder.string() + "-2/report.json"), HasSubstr("\"category\": \"Bugs\""));
    EXPECT_THAT(*ReadFile(folder.string() + "-2/report.json"), HasSubstr("eels"));
    EXPECT_EQ(ReadFile(folder.string() + "-2/save.txt"), "12");
    Time::readUnixSeconds = nullptr;
}
