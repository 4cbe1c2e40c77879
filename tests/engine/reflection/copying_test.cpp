/*
 * Checks that a deep copy equals its source without sharing a record with it, and that a
 * comparison can name the place where two records part. Most of it starts from TwoFriends, whose
 * zoo holds one spider twice; the table of differences then changes a fresh copy in one place per
 * case.
 */
#include "engine/reflection/copying.h"

#include <gtest/gtest.h>

#include "engine/reflection/zoo.h"

namespace {

using namespace engine;
using zoo::Spider;
using zoo::Zoo;

Zoo TwoFriends() {
    zoo::AddTypes();
    Zoo zoo;
    const auto spider = MakeShared<Spider>();
    // One spider stands in both places, so a copy that made two of it would be caught by comparing
    // animals[0] with animals[1].
    zoo.animals = {spider, spider};
    zoo.sizes.resize(2);
    zoo.byColour[zoo::Colour::RED] = {1, 2};
    zoo.price = *Decimal::Parse("1.50");
    zoo.cachedCount = 5;
    return zoo;
}

TEST(DeepCopy, SharesNothingAndKeepsWhatWasShared) {
    const Zoo zoo = TwoFriends();
    const auto copy = DeepCopy(zoo);
    EXPECT_TRUE(AreEqual(zoo, *copy));
    EXPECT_NE(copy->animals[0], zoo.animals[0]);
    EXPECT_EQ(copy->animals[0], copy->animals[1]);
    EXPECT_EQ(copy->cachedCount, 0);
}

TEST(DeepCopy, CopiesRecordsThatLieWithinThemselves) {
    zoo::AddTypes();
    const auto spider = MakeShared<Spider>();
    spider->friendOf = spider;
    const Shared<zoo::Animal> copy = DeepCopy<zoo::Animal>(*spider);
    EXPECT_EQ(copy->friendOf, copy);
    EXPECT_TRUE(AreEqual<zoo::Animal>(*spider, *copy));
    // Breaks both circles, so that neither spider goes on holding itself.
    spider->friendOf = {};
    copy->friendOf = {};
}

TEST(AreEqual, SaysWhereRecordsDiffer) {
    const struct {
        void (*change)(Zoo&);
        const char* difference;
    } cases[]{
        {[](Zoo& zoo) { zoo.sizes[1].weight = 3; }, "sizes[1].weight: 2 and 3"},
        {[](Zoo& zoo) { zoo.animals[0]->name = "x"; }, "animals[0].name: \"\" and \"x\""},
        {[](Zoo& zoo) { zoo.byColour[zoo::Colour::RED][0] = 9; }, "byColour[\"RED\"][0]: 1 and 9"},
        {[](Zoo& zoo) { zoo.price = *Decimal::Parse("1.5"); }, "price: 1.50 and 1.5"},
        {[](Zoo& zoo) { zoo.plans.emplace(); }, "plans: null and []"},
        {[](Zoo& zoo) { zoo.motto = ""; }, "motto: null and \"\""},
        {[](Zoo& zoo) { zoo.cachedCount = 7; }, ""},
    };
    for (const auto& [change, expected] : cases) {
        const Zoo zoo = TwoFriends();
        const auto other = DeepCopy(zoo);
        change(*other);
        std::string difference;
        // An empty expectation means that the records count as equal, as for cachedCount, which is
        // marked NotSaved.
        EXPECT_EQ(AreEqual(zoo, *other, &difference), std::string(expected).empty());
        EXPECT_EQ(difference, expected);
    }
}

} // namespace
