/*
 * Loads the harbour's small records and checks how assets are found, shared, copied and loaded in
 * later frames, and what is reported when that goes wrong. Get answers at once, while Load and
 * LoadLabelled give their results when frames have run. Failures end up in the engine's list of
 * errors, which TakeErrors hands over. The last test writes broken records into the engine's data
 * folder and expects one complaint for each.
 */
#include <fstream>

#include "engine/assets/harbour_fixture.h"

namespace harbour {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST_F(Harbour, AssetsReferToEachOtherInCircles) {
    const auto cod = Assets::Get<Fish>("items/cod");
    EXPECT_EQ(cod->name, "cod");
    EXPECT_EQ(cod->weight, 2);
    // Following eats twice comes back to cod itself, so a circle of references ends in the same
    // asset and not in a second one.
    EXPECT_EQ(cod->eats->eats, cod);
    EXPECT_EQ(cod->eats->model.address, "templates/lamp");
    // An empty Asset throws when a field is reached through it.
    EXPECT_THROW(Asset<Fish>()->weight, NullReference);
}

TEST_F(Harbour, LabelsListAssetsByAddress) {
    std::vector<std::string> names;
    // Asked for by the base class, the label yields the note as well; asked for as Fish, it leaves
    // the note out and two remain.
    for (const auto& asset : Assets::GetLabelled<DataAsset>("items")) names.push_back(asset->name);
    EXPECT_THAT(names, ElementsAre("cod", "note", "shrimp"));
    EXPECT_EQ(Assets::GetLabelled<Fish>("items").size(), 2u);
    EXPECT_TRUE(Assets::GetLabelled<Fish>("ships").empty());
}

TEST_F(Harbour, AFileBesideAnImportedOneSetsItsFields) {
    const auto note = Assets::Get<Note>("items/note");
    // The text comes from Note::Import and the author from the record beside the text file.
    EXPECT_EQ(note->text, "A bottle with a letter\n");
    EXPECT_EQ(note->author, "Ada");
}

TEST_F(Harbour, ACopyHasItsOwnValuesAndEndsWithItsLastHolder) {
    const auto cod = Assets::Get<Fish>("items/cod");
    // Fish does not describe timesCaught, so the copy starts with the default 0 and not with 3,
    // while name and eats come along.
    cod->timesCaught = 3;
    Asset<Fish> copy = Assets::CopyOf(cod);
    copy->weight = 9;
    EXPECT_EQ(cod->weight, 2);
    EXPECT_EQ(copy->name, "cod");
    EXPECT_EQ(copy->eats, cod->eats);
    EXPECT_EQ(copy->timesCaught, 0);
    // A Ref watches without holding. After copy is emptied, last still holds the Fish, and
    // emptying last ends it, which the Ref shows by turning false.
    const Ref<Fish> watched = copy.Get();
    Asset<DataAsset> last = copy;
    copy = {};
    EXPECT_TRUE(watched);
    last = {};
    EXPECT_FALSE(watched);
}

TEST_F(Harbour, LoadsCompleteInALaterFrame) {
    Component& owner = *SceneObject::Make("Owner")->transform;
    std::vector<std::string> loaded;
    const auto note = [&](Asset<Fish> fish) { loaded.push_back(fish ? fish->name : "none"); };
    Assets::Load<Fish>({"items/cod"}, {&owner, note});
    const auto labelled = Assets::LoadLabelled<Fish>("items");
    Assets::Load<Fish>({"items/note"}, {&owner, note});
    // Load never calls back from within itself, so the list is still empty here. One frame later
    // both callbacks have come in the order of the calls, the second with an empty asset because a
    // Note is no Fish.
    EXPECT_THAT(loaded, ElementsAre());
    engine.RunFrames(1);
    EXPECT_THAT(loaded, ElementsAre("cod", "none"));
    EXPECT_EQ(labelled.Result().size(), 2u);
    EXPECT_THAT(engine.TakeErrors(), ElementsAre("The asset \"items/note\" is of another class"));
}

TEST_F(Harbour, ATestCanMakeLoadsFinishLateOrFail) {
    // A load takes one frame by itself, so two frames late means done after the third: not yet
    // after RunFrames(2), but after one more. A single load that fails has an empty result,
    // whereas a failed load by label throws when its result is asked for.
    Assets::troubles = {
        {"items/cod", {.framesLate = 2}}, {"items/shrimp", {.fails = true}}, {"items", {.fails = true}}};
    const auto cod = Assets::Load<Fish>({"items/cod"});
    const auto shrimp = Assets::Load<Fish>({"items/shrimp"});
    const auto labelled = Assets::LoadLabelled<Fish>("items");
    engine.RunFrames(2);
    EXPECT_FALSE(cod.IsDone());
    EXPECT_FALSE(shrimp.Result());
    EXPECT_THROW(labelled.Result(), std::runtime_error);
    engine.RunFrames(1);
    EXPECT_TRUE(cod.Result());
    EXPECT_EQ(engine.TakeErrors().size(), 2u);
}

TEST_F(Harbour, ReportsWhatIsWrongInContentFiles) {
    const auto folder = engine.dataFolder / "content";
    std::filesystem::create_directory(folder);
    // Pairs a content file with a part of the message it has to cause. A % in the text stands for
    // the name the file is about to get.
    const struct {
        const char* text;
        const char* complaint;
    } cases[]{
        {R"({"type": "Fish", "eats": "items/whale"})", "eats: there is no asset \"items/whale\""},
        {R"({"type": "Fish", "eats": "items/note"})", "eats: the asset \"items/note\" is of a class that does not fit"},
        {R"({"type": "Fish", "model": "items/cod"})", "model: the asset \"items/cod\" is of a class that does not fit"},
        {R"({"type": "Fish", "wait": 1})", "wait: Fish has no such field"},
        {R"({"type": "Lamp"})", "type: Lamp is no DataAsset"},
        {R"({"weight": 1})", "\"type\" has to say which DataAsset it is"},
        {R"({"type": "Fish",})", ":1: syntax error"},
        {R"([])", "a record belongs here, not a list"},
        {R"({"type": "Template"})", "a template needs an \"object\""},
        {R"({"type": "Template", "object": {"template": "%"}})", "template: the template lies within itself"},
        {R"({"type": "Template", "object": {"layer": "Sky"}})", "layer: there is no layer \"Sky\""},
        {R"({"type": "Template", "object": {"size": 1}})", "size: there is no such field"},
        {R"({"type": "Scene", "objects": [{"components": [{"type": "Transform"}]}]})", "the object itself says where"},
        {R"({"type": "Scene", "objects": [{"components": [{"type": "Lamp", "bulb": "Bulb"}]}]})",
         "bulb: there is no object \"Bulb\""},
        {R"({"type": "Scene", "objects": [{"components": [{"type": "Bulb", "lamp": "."}]}]})",
         "lamp: \".\" has no component that fits here"},
        {R"({"type": "Scene", "objects": [{"components": [{"type": "Bulb", "broken": [{"target": ".", "method": "X"}]}]}]})",
         "method: no component of \".\" has the method X"},
        {R"({"type": "Scene", "objects": [{"components": [{"type": "Bulb", "broken":
             [{"target": ".", "method": "Count", "argument": 1}]}]}]})",
         "broken: Count takes no argument"},
    };
    int number = 0;
    for (const auto& [text, complaint] : cases) {
        const std::string name = "case" + std::to_string(++number);
        std::string content = text;
        // The tenth text becomes {"template": "case10"} in case10.json, so that template contains
        // itself. Its name is known only here, since it is counted up in the loop.
        if (const auto mark = content.find('%'); mark != content.npos) content.replace(mark, 1, name);
        std::ofstream(folder / (name + ".json")) << content;
        Assets::ReadAll(folder);
        // ElementsAre with one matcher also demands that there is no second error, so a mistake
        // may not cause further complaints.
        EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr(complaint)));
        // ReadAll reads the whole folder, so a file left behind would add its complaint to the
        // next case.
        std::filesystem::remove(folder / (name + ".json"));
    }
}

} // namespace
} // namespace harbour
