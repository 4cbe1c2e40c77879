#include "engine/render/sea.h"

#include <cmath>

#include "support/test_game.h"

using namespace engine;

TEST(Sea, AddsFourWavesOfTheirOwnLengthAndSpeed) {
    ShaderValues& global = GlobalShaderValues();
    global.SetFloat("_WaveSteepness", 0.2f);
    global.SetFloat("_WaveSpeed", 0.1f);
    global.SetVector("_WaveDirections", {0.5f, 0.5f, 0.5f, 0.5f});
    global.SetFloat("_GameTime", 3);
    const auto wave = [](double x, double steepness, double wavelength, double speed) {
        const double k = 2 * M_PI / wavelength;
        return steepness / k * std::sin(k * (x - 3 * speed * wavelength));
    };
    global.SetFloat("_WaveLength", 10);
    const double expected =
        wave(7, 0.2, 10, 0.1) + wave(7, 0.2, 20, 0.09) + wave(7, 0.15, 40, 0.08) + wave(7, 0.1, 60, 0.07);
    EXPECT_NEAR(Sea::Height({7, 5, 99}), expected, 1e-4);
    EXPECT_NEAR(Sea::Height({7, 5, 99}, 0.5f), expected / 2, 1e-4);

    // Too short waves are none.
    global.SetFloat("_WaveLength", 4);
    EXPECT_NEAR(Sea::Height({7, 0, 0}), wave(7, 0.2, 8, 0.09) + wave(7, 0.15, 16, 0.08) + wave(7, 0.1, 24, 0.07), 1e-4);
    global.SetFloat("_WaveLength", 1.3f);
    EXPECT_EQ(Sea::Height({7, 0, 0}), 0);
}
