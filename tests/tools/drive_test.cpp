/*
 * Sends written commands to a Drive and compares what it answers. Workshop opens the scene of the
 * same name and waits for its Logbook, so its tests start with a loaded game. A command that must
 * succeed is called as game(line) and gives its answer as text; one that must fail goes through
 * Refusal, which gives the reason. Several tests depend on the state that their earlier commands
 * left behind, so the order of lines matters there. The last test starts the finished program in a
 * shell and looks at its output and exit status instead.
 */
#include "support/drive.h"

#include "engine/render/texture.h"
#include "tools/workshop.h"

using testing::HasSubstr;

namespace {

struct Workshop : testing::Test {
    // The members are built before this body runs, in the order of their declaration: types first,
    // then game. With game declared first, the scene would be read while its classes are still
    // unknown.
    Workshop() { game("until 1 Logbook"); }

    // Known before the content is read.
    struct Types {
        Types() { workshop::AddTypes(); }
    } types;
    Drive game{"workshop"};
};

} // namespace

TEST_F(Workshop, PathsLeadThroughDescriptions) {
    // Answers are written as JSON, so texts and references come in quotes and numbers without. An
    // element is reached by name or by index, as position.y and position[0] show. Brackets also
    // take a key that itself holds a dot, as in "bench 1.5", and the name "Bench No. 1" shows that
    // a dot in an object's name doesn't end it. The visits are 1 because Logbook counts this run
    // when it is created.
    const std::pair<const char*, const char*> cases[] = {
        {"Turntable.degreesPerSecond", "90"},
        {"Sledge.transform.position.y", "0"},
        {"Sledge.transform.position[0]", "0"},
        {"Sledge.isActiveAndEnabled", "true"},
        {"Logbook.sledge", "\"/Bench No. 1\""},
        {"Logbook.sledge.metresPerSecond", "3"},
        {"Logbook.entry.visits[bench 1.5]", "1"},
        {"/Bench No. 1.Sledge.metresPerSecond", "3"},
        {"/Desk.transform.position.x", "0"},
        {"/Bench No. 1/Spare.active", "false"},
        {"/Bench No. 1/Spare.Turntable.enabled", "false"},
        {"/Camera.components[1]", "\"Camera\""},
        {"Camera.backgroundColour.g", "0.2"},
    };
    for (const auto& [path, json] : cases) EXPECT_EQ(game(std::string("get ") + path), json) << path;
}

TEST_F(Workshop, WhatCanNotBeObeyedSaysWhy) {
    // The reason names the part of the path that was still found and then the step that failed.
    // The wait for x > 1 runs out because no key is pressed and the sledge stays at 0, and its
    // reason tells the last value. "pointer 3" lacks its second number, which is therefore read as
    // an empty text.
    const std::pair<const char*, const char*> cases[] = {
        {"get Boat", "there is no Boat"},
        {"get /Bench No. 2.Sledge", "there is no object /Bench No. 2.Sledge"},
        {"get Sledge.transform.depth", "Sledge.transform: there is no depth"},
        {"get /Camera.components[7]", "/Camera.components: it has 2 elements and no 7"},
        {"get Logbook.entry.visits.Moon", "Logbook.entry.visits: there is no Moon"},
        {"until 0.5 Sledge.transform.position.x > 1", "Sledge.transform.position.x is 0"},
        {"press Spacebar", "there is no control \"Spacebar\""},
        {"press Space long", "\"long\" is no number"},
        {"pointer 3", "\"\" is no number"},
        {"frames 1 2", "frames N"},
        {"jump", "there is no command \"jump\""},
        {"shot /no/such/folder/picture.png", "can't write"},
    };
    // The line is printed with a failure, since the cases share this one check.
    for (const auto& [line, reason] : cases) EXPECT_THAT(game.Refusal(line), HasSubstr(reason)) << line;
}

TEST(DriveClick, GoesWhereAPlayersWouldOrSaysWhatIsInTheWay) {
    Drive game("menu");
    game("frames 2");
    const std::pair<const char*, const char*> cases[] = {
        {"click /Menu/Window/Settings/Leave", "is not active"},
        {"click /Menu/Window/Logbook/View/Entries/Day 10", "lies outside of the screen or of its mask"},
        {"tap 'Weigh anchor'", "nothing on the screen says \"Weigh anchor\""},
    };
    for (const auto& [line, reason] : cases) EXPECT_THAT(game.Refusal(line), HasSubstr(reason)) << line;
    // Leave was refused above as inactive. This click brings up the settings, so that the next
    // line can reach it.
    game("click /Menu/Window/Tabs[2]");
    // The tap is aimed at the label inside of the button and still has to work the button, which
    // opens the dialog.
    game("tap /Menu/Window/Settings/Leave/Label");
    // Leave is still active but now covered, so both hands must be refused and told what lies on
    // top.
    for (const char* hand : {"click", "tap"}) {
        const std::string line = std::string(hand) + " /Menu/Window/Settings/Leave";
        EXPECT_THAT(game.Refusal(line), HasSubstr("lies behind /Menu/Dialog"));
    }
    EXPECT_EQ(game("get /Menu/Dialog/Box/Stay.canBeClicked"), "true");
    game("click /Menu/Dialog/Box/Stay");
    EXPECT_EQ(game("get /Menu/Dialog.active"), "false");
}

TEST_F(Workshop, KeysAreHeldForTheirTimeAndConditionsEndTheWait) {
    // The sledge makes 3 metres per second, so 0.5 seconds bring it to 1.5. The 60 frames must
    // last at least as long as the key is held.
    game("press RightArrow 0.5");
    game("frames 60");
    EXPECT_NEAR(std::stof(game("get Sledge.transform.position.x")), 1.5, 1e-4);
    // Without a time the key stays down until it is released. From 1.5 the sledge needs a little
    // more than half a second to pass 3, well within the 2 that the wait allows.
    game("press RightArrow");
    game("until 2 Sledge.transform.position.x > 3");
    game("release RightArrow");
    // One frame lets the release take effect before the place is noted. The ten frames after it
    // would show a key that is still held.
    game("frames 1");
    const std::string place = game("get Sledge.transform.position.x");
    game("frames 10");
    // A wait of 0 leaves no time for a change, so the condition has to hold already. The four
    // lines compare a number, a reference, an inequality and a truth value.
    game("until 0 Sledge.transform.position.x = " + place);
    game("until 0 Logbook.sledge = /Bench No. 1");
    game("until 0 Sledge.transform.position.x != 3");
    game("until 0 /Bench No. 1/Spare.active = false");
}

TEST_F(Workshop, ListsObjectsWithTheirComponents) {
    // Children are indented by two spaces, and what is switched off is marked: objects as
    // inactive, components as disabled.
    EXPECT_EQ(game("tree /Bench No. 1"),
              "Bench No. 1: Sledge\n"
              "  Turntable: MeshRenderer, Turntable\n"
              "  Spare (inactive): Turntable (disabled)");
    EXPECT_THAT(game("tree"), HasSubstr("\n  Desk: Logbook"));
}

TEST_F(Workshop, PicturesShowWhatTurnsAndMoves) {
    // The folder lives only as long as this call, so the picture is read and decoded before it
    // returns.
    const auto shot = [&] {
        const engine::TemporaryFolder folder;
        const std::string file = folder.path / "shot.png";
        game("shot " + file);
        const std::string bytes = engine::ReadFile(file).value();
        engine::Texture picture;
        EXPECT_TRUE(engine::ReadPicture({bytes.begin(), bytes.end()}, picture));
        return picture;
    };
    // Takes the red of one texel in row 410. Two columns are compared: equal brightness at 600 and
    // 680 means that the surface faces the camera evenly, and a difference that it has turned.
    const auto brightness = [](const engine::Texture& picture, int x) { return picture.Texel(x, 410).r; };
    const auto start = shot();
    EXPECT_NEAR(brightness(start, 600), brightness(start, 680), 0.01f);
    game("frames 30");
    const auto turned = shot();
    EXPECT_GT(std::abs(brightness(turned, 600) - brightness(turned, 680)), 0.1f);
    // One second at 3 metres per second takes the bench to the right, so column 600 goes dark and
    // column 880 becomes bright.
    game("press RightArrow 1");
    game("frames 60");
    const auto moved = shot();
    EXPECT_LT(brightness(moved, 600), 0.15f);
    EXPECT_GT(brightness(moved, 880), 0.15f);
}

TEST_F(Workshop, KeepsARecordFromRunToRun) {
    game("press RightArrow 0.5");
    game("frames 60");
    const std::string place = game("get Sledge.transform.position.x");
    // The place and the count survive only through Logbook, which writes its file when the game
    // ends and reads it when it is created again. The first run stored one visit, so the second
    // makes it 2.
    game.Restart();
    game("until 1 Logbook");
    EXPECT_EQ(game("get Sledge.transform.position.x"), place);
    EXPECT_EQ(game("get Logbook.entry.visits[bench 1.5]"), "2");
}

TEST(DriveProgram, AnswersEachLineAndTellsByItsExitWhetherAllWentWell) {
    // Feeds the lines to the program through a pipe and returns what it said and whether it
    // failed. The lines stand in single quotes as the format of printf, so they must hold neither
    // a single quote nor a percent sign. The content's path is relative, so the tests have to run
    // from the folder that holds tests.
    const auto run = [](const std::string& content, const std::string& lines) {
        const std::string command = "printf '" + lines + "' | " DRIVE_PROGRAM " --content tests/content/" + content;
        // The redirection belongs to the last command of the pipe, so the program's errors are
        // read together with its answers. The status that pclose gives is that of the program too,
        // not of printf.
        FILE* program = popen((command + " 2>&1").c_str(), "r");
        std::string said;
        for (int letter = fgetc(program); letter != EOF; letter = fgetc(program)) said += static_cast<char>(letter);
        return std::pair(said, pclose(program) != 0);
    };
    // The line with # gets no answer, so four lines give three: ok, the depth 3, and ok for a log
    // without errors.
    EXPECT_EQ(run("room", "frames 2\n# nothing\nget Camera.depth\nlog\n"),
              std::pair(std::string("ok\n3\nok\n"), false));
    // A refused line doesn't stop the ones after it, but it makes the exit status non-zero.
    EXPECT_EQ(run("room", "get Boat\nframes 1\n"), std::pair(std::string("error: there is no Boat\nok\n"), true));
    // Here are classes that the game doesn't know.
    const auto [said, hasFailed] = run("workshop", "frames 2\n");
    EXPECT_TRUE(hasFailed);
    EXPECT_THAT(said, HasSubstr("in the log: error: "));
}
