/*
 * Plays deeds in list order on one player, expecting each achievement to be missing before its
 * deed and earned after it; what one deed leaves behind carries over.
 */
#pragma once

#include "engine/reflection/enum_table.h"
#include "game/captain.h"
#include "platform/achievement_data.h"

// What somebody does for an achievement.
template <class Player>
struct Deed {
    murkwell::MurkwellAchievementId id;
    void (Player::*play)();
};

template <class Player>
void ExpectEachToEarn(Player& player, std::initializer_list<Deed<Player>> deeds) {
    for (const auto& [id, play] : deeds) {
        EXPECT_FALSE(player.HasEarned(id)) << engine::NameOf(id);
        (player.*play)();
        EXPECT_TRUE(player.HasEarned(id)) << engine::NameOf(id);
    }
}
