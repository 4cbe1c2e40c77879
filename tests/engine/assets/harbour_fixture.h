/*
 * Registers the types once for the suite, and gives each test its own engine with the harbour
 * content and an empty diary.
 */
#pragma once

#include "engine/assets/harbour.h"
#include "support/test_game.h"

namespace harbour {

// The engine with the harbour's content.
class Harbour : public testing::Test {
protected:
    static void SetUpTestSuite() { AddTypes(); }
    void SetUp() override { diary.clear(); }

    TestEngine engine{"harbour"};

    static Asset<ObjectTemplate> Template(const std::string& name) {
        return Assets::Get<ObjectTemplate>("templates/" + name);
    }
};

} // namespace harbour
