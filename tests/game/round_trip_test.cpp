#include <cmath>

#include "support/drive.h"

namespace {

// Somebody who plays with keyboard and mouse, without any help from the console.
class Captain {
public:
    Drive game;

    std::string operator()(std::string_view line) { return game(line); }

    void BeginGame() {
        game("until 30 /Menu");
        game("until 5 LoadingScreen.HasAnimatedLoadingScreen");
        game("pointer 200 438 click");
        game("until 20 GameManager.IsPlaying");
        game("until 5 /Screen/Dock Screen/Destinations/Boat Actions");
        game("frames 90");
    }

    // Steers until the boat is so near to a place.
    void SailTo(float x, float z, float near) {
        game("press W");
        for (int i = 0; i < 400; ++i) {
            const auto [east, height, north] = Numbers("get Player.transform.position");
            if (std::hypot(x - east, z - north) < near) break;
            const float wanted = std::atan2(x - east, z - north) * 57.29578f;
            const float turn = std::remainder(wanted - Numbers("get Player.transform.rotation")[1], 360.0f);
            if (std::abs(turn) > 6) game(turn > 0 ? "press D 0.1" : "press A 0.1");
            game("frames 8");
        }
        game("release W");
        game("frames 30");
    }

private:
    std::array<float, 3> Numbers(std::string_view line) {
        std::array<float, 3> numbers{};
        const std::string text = game(line);
        std::sscanf(text.c_str(), "[%f, %f, %f]", &numbers[0], &numbers[1], &numbers[2]);
        return numbers;
    }
};

} // namespace

TEST(RoundTrip, LeadsFromTheHarbourToTheFishAndBack) {
    Captain captain;
    captain.BeginGame();
    captain("press X 0.5");
    captain("frames 60");
    captain.SailTo(26, -76, 9);
    captain("shot /tmp/r1.png");
    captain("press F 0.1");
    captain("frames 120");
    captain("press F 0.1");
    captain("until 40 GridManager.currentlyHeldObject");
    captain("pointer 968 362");
    captain("frames 10");
    captain("pointer 968 362 click");
    captain("frames 20");
    captain("press X 0.1");
    captain("frames 90");
    captain.SailTo(14, -72, 6);
    captain("press F");
    captain("until 20 Player.IsDocked");
    captain("release F");
    captain("frames 120");
    captain("pointer 434 396 click");
    captain("frames 120");
    captain("shot /tmp/r4.png");
    captain("press F 1.5");
    captain("frames 120");
    captain("shot /tmp/r5.png");
    captain("press Escape 0.1");
    captain("frames 150");
    captain("pointer 750 398 click");
    captain("frames 120");
    captain("shot /tmp/r6.png");
    captain("pointer 130 428");
    captain("frames 20");
    captain("press Mouse.Left 0.1");
    captain("frames 30");
    captain("shot /tmp/r7.png");
    captain("pointer 1020 154");
    captain("frames 20");
    captain("shot /tmp/r8.png");
    captain("press Mouse.Left 2");
    captain("frames 130");
    captain("shot /tmp/r9.png");
    captain("until 20 TimeController.IsTimePassingForcefully = false");
    captain("frames 60");
    captain("press R 2");
    captain("frames 150");
    captain("shot /tmp/r10.png");
}
