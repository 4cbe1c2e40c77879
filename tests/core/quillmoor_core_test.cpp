/*
 * Checks numbers kept in the preferences, and small helpers for texts and vectors.
 */
#include "core/quillmoor_core.h"

#include "engine/services/preferences.h"
#include "support/test_game.h"

using namespace quillmoor;

TEST(QuillmoorCore, RemembersNumbersAndWritesOnlyChanges) {
    TestEngine engine;
    PreferenceInt count("count", 3);
    EXPECT_EQ(count.Value(), 3);
    count.SetValue(3);
    EXPECT_EQ(engine::Preferences::GetInt("count", 0), 0) << "nothing was written";
    count.SetValueAsBool(true);
    // A new object with a default of 3 reads 1, so the value was stored.
    EXPECT_EQ(PreferenceInt("count", 3).Value(), 1);
}

TEST(QuillmoorCore, TakesTextsAndPlacesApart) {
    EXPECT_EQ(RemoveWhitespace(" a\tb\n c "), "abc");
    EXPECT_EQ(With({1, 2, 3}, {}, 5), engine::Vector3(1, 5, 3));
    // Exactly 5 away, as 3 and 4 give 5, still counts as in range.
    EXPECT_TRUE(InRangeOf({0, 0, 0}, {3, 4, 0}, 5));
    EXPECT_FALSE(InRangeOf({0, 0, 0}, {3, 4, 0.1f}, 5));
}
