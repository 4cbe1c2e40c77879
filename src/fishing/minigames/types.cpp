/*
 * Adds the minigame classes, and component types such as SpiralComponent that they work with, to
 * Types in a single call.
 */
#include "fishing/minigames/types.h"

#include "engine/reflection/type_builder.h"
#include "fishing/minigames/ball_catcher_minigame.h"
#include "fishing/minigames/diamond_minigame.h"
#include "fishing/minigames/fish_minigame.h"
#include "fishing/minigames/murkwell_minigame.h"
#include "fishing/minigames/pendulum_minigame.h"
#include "fishing/minigames/spiral_minigame.h"

namespace murkwell {

void AddMinigameTypes() {
    Types::Add<FishMinigame>();
    Types::Add<PendulumMinigame>();
    Types::Add<BallCatcherMinigame>();
    Types::Add<BallCatcherBall>();
    Types::Add<DiamondMinigame>();
    Types::Add<DiamondMinigameTarget>();
    Types::Add<SpiralMinigame>();
    // Listed beside its game, which refers to one such component for the ball and instantiates
    // others as gates.
    Types::Add<SpiralComponent>();
    Types::Add<MurkwellMinigame>();
}

} // namespace murkwell
