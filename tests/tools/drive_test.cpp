#include "support/drive.h"
#include "tools/workshop.h"

using testing::HasSubstr;

namespace {

struct Workshop : testing::Test {
    Workshop() { game("until 1 Logbook"); }

    // Known before the content is read.
    struct Types {
        Types() { workshop::AddTypes(); }
    } types;
    Drive game{"workshop"};
};

} // namespace

TEST_F(Workshop, PathsLeadThroughDescriptions) {
    const std::pair<const char*, const char*> cases[] = {
        {"Turntable.degreesPerSecond", "90"},     {"Slider.transform.position.y", "0"},
        {"Slider.transform.position[0]", "0"},    {"Slider.isActiveAndEnabled", "true"},
        {"Logbook.slider", "\"/Bench No. 1\""},   {"Logbook.slider.metresPerSecond", "3"},
        {"Logbook.entry.visits[bench 1.5]", "1"}, {"/Bench No. 1.Slider.metresPerSecond", "3"},
        {"/Bench No. 1/Spare.active", "false"},   {"/Bench No. 1/Spare.Turntable.enabled", "false"},
        {"/Camera.components[1]", "\"Camera\""},  {"Camera.backgroundColour.g", "0.2"},
    };
    for (const auto& [path, json] : cases) EXPECT_EQ(game(std::string("get ") + path), json) << path;
}

TEST_F(Workshop, WhatCanNotBeObeyedSaysWhy) {
    const std::pair<const char*, const char*> cases[] = {
        {"get Boat", "there is no Boat"},
        {"get /Bench No. 2.Slider", "there is no object /Bench No. 2.Slider"},
        {"get Slider.transform.depth", "Slider.transform: there is no depth"},
        {"get /Camera.components[7]", "/Camera.components: it has 2 elements and no 7"},
        {"get Logbook.entry.visits.Moon", "Logbook.entry.visits: there is no Moon"},
        {"until 0.5 Slider.transform.position.x > 1", "Slider.transform.position.x is 0"},
        {"press Spacebar", "there is no control \"Spacebar\""},
        {"press Space long", "\"long\" is no number"},
        {"pointer 3", "\"\" is no number"},
        {"frames 1 2", "frames N"},
        {"jump", "there is no command \"jump\""},
        {"shot /no/such/folder/picture.png", "can't write"},
    };
    for (const auto& [line, reason] : cases) EXPECT_THAT(game.Refusal(line), HasSubstr(reason)) << line;
}

TEST_F(Workshop, KeysAreHeldForTheirTimeAndConditionsEndTheWait) {
    game("press RightArrow 0.5");
    game("frames 60");
    EXPECT_EQ(game("get Slider.transform.position.x").substr(0, 3), "1.5");
    game("press RightArrow");
    game("until 2 Slider.transform.position.x > 3");
    game("release RightArrow");
    game("frames 1");
    const std::string place = game("get Slider.transform.position.x");
    game("frames 10");
    game("until 0 Slider.transform.position.x = " + place);
    game("until 0 Logbook.slider = /Bench No. 1");
    game("until 0 Slider.transform.position.x != 3");
    game("until 0 /Bench No. 1/Spare.active = false");
}

TEST_F(Workshop, ListsObjectsWithTheirComponents) {
    EXPECT_EQ(game("tree /Bench No. 1"),
              "Bench No. 1: Slider\n"
              "  Turntable: MeshRenderer, Turntable\n"
              "  Spare (inactive): Turntable (disabled)");
    EXPECT_THAT(game("tree"), HasSubstr("\n  Desk: Logbook"));
}

TEST_F(Workshop, KeepsARecordFromRunToRun) {
    game("press RightArrow 0.5");
    game("frames 60");
    const std::string place = game("get Slider.transform.position.x");
    game.Restart();
    game("until 1 Logbook");
    EXPECT_EQ(game("get Slider.transform.position.x"), place);
    EXPECT_EQ(game("get Logbook.entry.visits[bench 1.5]"), "2");
}
