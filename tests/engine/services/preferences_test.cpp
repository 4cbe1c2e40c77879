/*
 * Checks that preferences survive a reload, that a damaged file counts as empty and that a failed
 * save is tried again later. A second call of Start stands in for the next run of the game.
 */
#include "engine/services/preferences.h"

#include <fstream>

#include "engine/services/files.h"
#include "support/test_game.h"

using engine::Preferences;

TEST(Preferences, OutliveTheRun) {
    TestEngine engine;
    Preferences::SetInt("frames", 7);
    Preferences::SetText("save \"0\"", "größer\n");
    Preferences::SetInt("gone", 1);
    Preferences::Remove("gone");
    // No test code calls Save here: one frame has to be enough for the changes to be kept.
    engine.RunFrames(1);

    Preferences::Start();
    EXPECT_EQ(Preferences::GetInt("frames"), 7);
    EXPECT_EQ(Preferences::GetText("save \"0\""), "größer\n");
    EXPECT_FALSE(Preferences::Has("gone"));
    EXPECT_EQ(Preferences::GetInt("gone", 5), 5);
    EXPECT_EQ(Preferences::GetText("frames", "no text"), "no text");
}

TEST(Preferences, StartAnewWhenTheirFileIsDamaged) {
    TestEngine engine;
    // An empty file, an object that is cut off, and whole JSON that is an array instead of an
    // object.
    for (const char* damaged : {"", "{\"frames\": 7", "[1]"}) {
        std::ofstream(engine.dataFolder / "preferences.json") << damaged;
        Preferences::Start();
        EXPECT_EQ(Preferences::GetInt("frames", 3), 3);
        Preferences::SetInt("frames", 4);
        Preferences::Save();
        Preferences::Start();
        EXPECT_EQ(Preferences::GetInt("frames"), 4);
    }
}

TEST(Preferences, AreSavedOnceTheDiskHasRoomAgain) {
    TestEngine engine;
    engine::fileTroubles["preferences.json"] = engine::FileTrouble::DISK_FULL;
    Preferences::SetInt("frames", 7);
    engine.RunSeconds(1);
    engine::fileTroubles.clear();
    EXPECT_EQ(engine.TakeErrors().size(), 1u);
    // Nothing is set again, so the value can only come from a retry within these seconds.
    engine.RunSeconds(11);
    Preferences::Start();
    EXPECT_EQ(Preferences::GetInt("frames"), 7);
}
