#include <gtest/gtest.h>

#include "engine/render/screen.h"
#include "engine/services/analytics.h"

namespace {

// What outlasts a game would reach the next test of its suite.
struct FreshStart : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        engine::Screen::width = 1280;
        engine::Screen::height = 720;
        engine::Analytics::Take();
    }
};

} // namespace

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
    return RUN_ALL_TESTS();
}
