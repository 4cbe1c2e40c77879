#include "dangers/world_event_data.h"
#include "engine/assets/asset.h"
#include "support/drive.h"

// Whatever is wrong in /content is logged as an error when the game starts, and fails this.
TEST(Content, HasNoFaults) { Drive game; }

TEST(Content, LooksForOozeOnlyWhereItLooksForDepth) {
    Drive game;
    for (const auto& event : engine::Assets::GetAll<murkwell::WorldEventData>())
        EXPECT_TRUE(event->hasMinDepth || !event->forbidOoze) << event->name;
}
