/*
 * Runs the authoring program as a separate process on a copy of the islet content, and checks the
 * files that it writes, its messages and its exit codes. Make is for commands that must succeed,
 * Run for those whose message or failure matters. Chart and Content then read the results from the
 * copy.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "engine/render/texture.h"
#include "engine/services/files.h"

using namespace engine;
using testing::HasSubstr;

namespace {

// An island at -100,0 in a sea of 400 m and a shallow bay at 100,100.
struct Author : testing::Test {
    TemporaryFolder folder;

    // The program writes into its content folder, so each test works on its own copy and leaves
    // the source as it was.
    Author() { std::filesystem::copy("tests/content/islet", folder.path, std::filesystem::copy_options::recursive); }

    // What it says, and its exit code.
    std::pair<std::string, int> Run(const std::string& words) {
        // Error output is joined to the normal output, so that one string holds messages from
        // both.
        FILE* program =
            popen((AUTHOR_PROGRAM " --content " + folder.path.string() + " " + words + " 2>&1").c_str(), "r");
        std::string said;
        // Reads to the end before pclose waits for the program, which could otherwise stall on a
        // full pipe.
        for (int letter = fgetc(program); letter != EOF; letter = fgetc(program)) said += static_cast<char>(letter);
        return {said, WEXITSTATUS(pclose(program))};
    }
    void Make(const std::string& words) {
        const auto [said, code] = Run(words);
        EXPECT_EQ(code, 0) << words << ": " << said;
    }

    // A missing file reads as empty text, so comparing two results alone does not prove that the
    // file exists.
    std::string Content(const std::string& file) { return ReadFile(folder.path / file).value_or(""); }
    // Green is the depth in hundreds of metres.
    Colour Chart(const std::string& file, float x, float z) {
        // x and z run from 0 to 1 across the picture. With 400 m of sea around the origin, a place
        // in metres is (x - 0.5) * 400.
        const std::string bytes = Content(file);
        Texture picture;
        EXPECT_TRUE(ReadPicture({bytes.begin(), bytes.end()}, picture));
        return picture.Sample({x, z});
    }
};

} // namespace

TEST_F(Author, ChartsShowTheLandsAndFloorsOfTheScene) {
    struct Place {
        const char* name;
        // The green channel must lie from least to most; waves is the lower limit for alpha.
        float x, z, least, most, waves;
    };
    // The island at -100,0 is found at 0.25,0.5 and the bay at 100,100 at 0.75,0.75. The bay's
    // green of about 0.2 means 20 m of water, the open sea's 0.5 means 50 m.
    const Place places[] = {{"island", 0.25f, 0.5f, 0, 0, 0},
                            {"beside it", 0.4f, 0.5f, 0.05f, 0.25f, 0.03f},
                            {"bay", 0.75f, 0.75f, 0.18f, 0.22f, 0.1f},
                            {"below a bridge", 0.5f, 0.125f, 0.45f, 0.55f, 0.1f},
                            {"open sea", 0.95f, 0.3f, 0.45f, 0.55f, 0.1f}};
    // Draws the depth alone, so the alpha of 0.2 that the copied chart came with must survive. The
    // full chart below replaces it.
    Make("wave-mask --only-depth");
    for (const Place& place : places) {
        EXPECT_NEAR(Chart("chart.png", place.x, place.z).a, 0.2f, 0.01f) << "painted waves stay: " << place.name;
    }
    Make("chart");
    Make("check");
    for (const Place& place : places) {
        const Colour colour = Chart("chart.png", place.x, place.z);
        EXPECT_THAT(colour.g, testing::AllOf(testing::Ge(place.least), testing::Le(place.most))) << place.name;
        EXPECT_GE(colour.a, place.waves) << place.name;
    }
    EXPECT_EQ(Chart("chart.png", 0.25f, 0.5f).a, 0) << "the sea is calm on land";
    EXPECT_NE(Content("map_chart.png"), "");
}

TEST_F(Author, SaysWhenTheChartNoLongerFitsTheLands) {
    EXPECT_THAT(Run("check").first, HasSubstr("draw it anew"));
    // Run has already named the copy, so this second --content must win. It checks the game's own
    // content, whose chart has to be up to date.
    const auto [said, code] = Run("--content content check");
    EXPECT_EQ(code, 0) << said;
}

TEST_F(Author, AFinerChartLiesAroundItsMask) {
    Make("wave-mask /Bay/Buoy");
    EXPECT_NEAR(Chart("bay_chart.png", 0.1f, 0.1f).g, 0.2f, 0.02f);
    EXPECT_THAT(Run("wave-mask /Sea").first, HasSubstr("no AdditionalWaveMask at /Sea"));
    // An object that is not found ends with 1, an unknown command with 2.
    EXPECT_EQ(Run("wave-mask /Nowhere").second, 1);
    EXPECT_EQ(Run("paint").second, 2);
}

// The patch turns its back on the island, which it sees mirrored in its picture.
TEST_F(Author, OozeKeepsClearOfTheLand) {
    Make("ooze-mask");
    EXPECT_EQ(Chart("slick.png", 0.5f, 0.1f).r, 0) << "the island";
    EXPECT_GT(Chart("slick.png", 0.5f, 0.7f).r, 0.2f) << "open water";
    EXPECT_EQ(Chart("slick.png", 0.99f, 0.99f).r, 0) << "beyond its outline";
    // Without a path the command draws the patches it finds; naming the single one must give the
    // same bytes.
    const std::string all = Content("slick.png");
    Make("ooze-mask /Slick");
    EXPECT_EQ(Content("slick.png"), all);
    EXPECT_THAT(Run("ooze-mask /Sea").first, HasSubstr("no OozePatch at /Sea"));
}

TEST_F(Author, WhatIsStrewnAndMergedIsContentAgain) {
    Make("scatter gardens");
    const std::string strewn = Content("gardens_strewn.json");
    EXPECT_THAT(strewn, HasSubstr("\"template\": \"props/bush\"")) << "woods";
    EXPECT_THAT(strewn, HasSubstr("\"mesh\": \"gardens_strewn_meshes/part1\"")) << "a hedge of one mesh";
    Make("scatter gardens");
    EXPECT_EQ(Content("gardens_strewn.json"), strewn) << "a seed says where things lie";

    Make("merge gardens_strewn");
    // Merging what is already merged adds another "_merged" to the name but must leave the meshes
    // the same, byte for byte.
    Make("merge gardens_strewn_merged");
    EXPECT_EQ(Content("gardens_strewn_merged_merged_meshes.glb"), Content("gardens_strewn_merged_meshes.glb"));
    EXPECT_THAT(Run("scatter land").first, HasSubstr("land strews nothing"));
    EXPECT_EQ(Run("merge nothing").second, 1);
}
