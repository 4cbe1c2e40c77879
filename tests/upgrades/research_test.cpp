/*
 * Checks what research uses up: parts, which are taken from the hold and then from storage, and
 * days, which move the chosen book forward. Both helpers are components that the tests call
 * directly. Progress counts only for the active book, so a book has to be created, recorded and
 * made active before it can be read.
 */
#include "support/harbour.h"
#include "upgrades/research_coroutine.h"
#include "upgrades/research_helper.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

template <class T>
T& Add(const char* name) {
    return *SceneObject::Make(name)->Add<T>();
}

} // namespace

TEST(ResearchParts, AreSpentFromTheCargoFirstButNotOnDamage) {
    Harbour harbour;
    auto& parts = Add<ResearchHelper>("Research");
    parts.researchItemData = harbour.Kind<SpatialItemData>("shell");
    const auto damaged = harbour.Put("shell", 0, 1);
    harbour.Put("shell", 1, 1);
    auto& storage = Record().Storage();
    storage.FindSpaceAndAddObjectToGridData(parts.researchItemData.Get(), false);
    parts.UpdatePartCount();
    // Three shells are counted: two in the hold and one in storage. Damage on one of them does not
    // lower the count, but it does keep that shell from being spent.
    damaged->SetIsOnDamagedCell(true);
    ASSERT_EQ(parts.TotalPartCount, 3);

    EXPECT_TRUE(parts.SpendResearchItem());
    // The sound shell in the hold went first, so the shell still listed is the damaged one. The
    // next call takes the one in storage, and the third finds nothing to spend.
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "shell"));
    EXPECT_EQ(storage.spatialItems.size(), 1u);
    EXPECT_TRUE(parts.SpendResearchItem());
    EXPECT_THAT(storage.spatialItems, IsEmpty());
    EXPECT_FALSE(parts.SpendResearchItem());
    EXPECT_EQ(parts.TotalPartCount, 1) << "the one on damage is still there";
}

TEST(Books, AreReadToTheirEndOnce) {
    Harbour harbour;
    std::vector<std::string> notices;
    Events().OnBookReadProgressed.Add(&harbour, [&](auto) { notices.push_back("read on"); });
    Events().OnBookReadCompleted.Add(&harbour, [&](auto) { notices.push_back("done"); });
    auto& reading = Add<ResearchCoroutine>("Reading");
    reading.AdjustResearchProgress(1);
    EXPECT_THAT(notices, IsEmpty()) << "no book was chosen";

    const auto book = Items().CreateItem<ResearchableItemInstance>("book-barter-1");
    Record().AddNonSpatialItemInstance(book);
    Items().SetActiveResearchableItem(book);
    // Changes the kind itself and keeps the same number: with 2 days to research, one day gives a
    // progress of 1 / 2.
    const float days = harbour.Kind<ResearchableItemData>("book-barter-1")->daysToResearch = 2;
    reading.AdjustResearchProgress(days / 2);
    EXPECT_FLOAT_EQ(book->progress, 0.5f);
    // The first step would reach 0.5 + 1 = 1.5 and has to stop at 1, which completes the book. The
    // second finds no active book, so it adds no notice.
    for (int step = 0; step < 2; ++step) reading.AdjustResearchProgress(days);
    EXPECT_EQ(book->progress, 1);
    EXPECT_FALSE(book->isActive);
    EXPECT_THAT(notices, ElementsAre("read on", "read on", "done"));
}
