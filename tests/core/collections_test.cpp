/*
 * Checks a queue that drops its oldest elements when full, and a component that makes up an id if
 * it wakes without one.
 */
#include <gmock/gmock.h>

#include "core/fixed_sized_queue.h"
#include "core/unique_id.h"
#include "support/test_game.h"
#include "types.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(FixedSizedQueue, KeepsTheNewest) {
    FixedSizedQueue<int> queue(3);
    for (int element = 1; element <= 5; ++element) queue.Enqueue(element);
    EXPECT_THAT(queue.ToArray(), ElementsAre(3, 4, 5));
    // The new size drops nothing by itself, so 3 can still be taken. The next Enqueue trims the
    // queue to nothing, the new 6 included.
    queue.SetSize(-1);
    EXPECT_EQ(queue.TryDequeue(), 3);
    queue.Enqueue(6);
    EXPECT_THAT(queue.ToArray(), IsEmpty());
}

TEST(UniqueId, IsMadeUpOnlyWhereContentGivesNone) {
    AddGameTypes();
    TestEngine engine;
    const auto make = [](const std::string& id) {
        const auto object = SceneObject::Make("spot");
        // Inactive until the id is set, so that UniqueId wakes with it.
        object->SetActive(false);
        object->Add<UniqueId>()->Id = id;
        object->SetActive(true);
        return object->Get<UniqueId>()->Id;
    };
    EXPECT_EQ(make("spot-1"), "spot-1");
    EXPECT_THAT(make(""), testing::MatchesRegex("[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}"));
    EXPECT_NE(make(""), make(""));
}
