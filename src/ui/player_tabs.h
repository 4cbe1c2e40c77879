#pragma once

namespace murkwell {

// Places of the tabs in the player's panel.
struct PlayerTab {
    static constexpr int CABIN = 0;
    static constexpr int CARGO = 1;
    static constexpr int NET = 2;
    static constexpr int STORAGE = 3;
};

} // namespace murkwell
