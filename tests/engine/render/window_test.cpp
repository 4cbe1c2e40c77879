/*
 * Draws into a hidden window and reads a pixel back, then checks which window size is restored
 * from the preferences.
 */
#include "engine/render/window.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <array>

#include "engine/render/screen.h"
#include "engine/services/preferences.h"

using engine::Window;

TEST(Window, DrawsWithoutAScreenAndOpensAgain) {
    // The second round clears to another red, so a pixel left over from the first window can't
    // pass.
    for (const float red : {1.0f, 0.0f}) {
        Window::Open("test", Window::Kind::HIDDEN);
        glClearColor(red, 1, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        std::array<GLubyte, 4> pixel{};
        // This is the last pixel of a 1280 by 720 surface.
        glReadPixels(1279, 719, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel.data());
        EXPECT_EQ(pixel, (std::array<GLubyte, 4>{static_cast<GLubyte>(red * 255), 255, 0, 255}));
        Window::Close();
        EXPECT_FALSE(Window::IsOpen());
    }
}

TEST(Window, ComesBackInASizeThatFitsTheDisplay) {
    using engine::IntVector2, engine::Preferences, engine::Screen;
    Screen::displaySize = {1366, 768};
    // Kept size, then restored size: one that fits stays, a larger one shrinks to the display, and
    // a height of -5 becomes 360.
    const std::pair<IntVector2, IntVector2> cases[] = {
        {{1000, 700}, {1000, 700}}, {{3840, 2160}, {1366, 768}}, {{2'000'000'000, -5}, {1366, 360}}};
    for (const char* mode : {"WINDOWED", "FULL_SCREEN"}) {
        // Each mode keeps its size under its own keys.
        const std::string side = mode == std::string("WINDOWED") ? "screen." : "screen.full-";
        for (const auto& [kept, size] : cases) {
            Preferences::SetText("screen.mode", mode);
            Preferences::SetInt(side + "width", kept.x);
            Preferences::SetInt(side + "height", kept.y);
            Screen::Restore();
            EXPECT_EQ(IntVector2(Screen::width, Screen::height), size) << mode << " " << kept.x;
        }
    }
}
