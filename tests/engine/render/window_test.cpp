#include "engine/render/window.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <array>

using engine::Window;

TEST(Window, DrawsWithoutAScreenAndOpensAgain) {
    for (const float red : {1.0f, 0.0f}) {
        Window::Open("test", Window::Kind::HIDDEN);
        glClearColor(red, 1, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        std::array<GLubyte, 4> pixel{};
        glReadPixels(1279, 719, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel.data());
        EXPECT_EQ(pixel, (std::array<GLubyte, 4>{static_cast<GLubyte>(red * 255), 255, 0, 255}));
        Window::Close();
        EXPECT_FALSE(Window::IsOpen());
    }
}
