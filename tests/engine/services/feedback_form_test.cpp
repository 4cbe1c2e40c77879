#include "engine/services/feedback_form.h"

#include "engine/reflection/type_builder.h"
#include "support/test_game.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Witness final : public FeedbackFormElement {
public:
    std::vector<std::string> seen;

    void FormOpened() override { seen.push_back("opened"); }
    void FormSubmitted() override {
        seen.push_back("submitted");
        Form().report.categoryName = Form().categoryNames.front();
        Form().report.attachments.push_back({"../save.txt", {'1', '2'}});
    }
    void FormClosed() override { seen.push_back("closed"); }

    static void Describe(TypeBuilder<Witness>& type) { type.Base<FeedbackFormElement>(); }
};

} // namespace

TEST(FeedbackForm, WritesReportsBesideTheSaves) {
    TestEngine engine;
    Types::Add<Witness>();
    Time::readUnixSeconds = [] { return std::int64_t{0}; };
    const auto form = SceneObject::Make("form")->Add<FeedbackForm>();
    form->categoryNames = {"Bugs"};
    const auto witness = SceneObject::Make("witness", form->object)->Add<Witness>();
    const auto folder = engine.dataFolder / "feedback" / "1970-01-01-00-00-00";
    form->Show();
    fileTroubles = {{"report.json", FileTrouble::DISK_FULL}};
    form->Submit();
    EXPECT_TRUE(form->IsOpen()); // so that nothing is lost
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("can't be written")));
    fileTroubles.clear();
    form->Submit();
    EXPECT_FALSE(form->IsOpen());
    EXPECT_THAT(witness->seen, ElementsAre("opened", "submitted", "submitted", "closed"));
    EXPECT_THAT(*ReadFile(folder.string() + "-2/report.json"), HasSubstr("\"category\": \"Bugs\""));
    EXPECT_EQ(ReadFile(folder.string() + "-2/save.txt"), "12");
    Time::readUnixSeconds = nullptr;
}
