#pragma once

#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/render/render_texture.h"

namespace engine {

struct View;

// Puts on the screen what cameras see and what canvases show. Runs without a screen do all but the drawing itself,
// until somebody asks for a picture.
class Drawing {
public:
    static void Start(bool isHeadless);
    static void End();
    // Has the device translate some more of the shaders that scenes need. False once it knows all. Runs with a screen
    // also do so by themselves while their first pictures stand still.
    static bool WarmUp();

    // All cameras in their order, then the canvases: the frame's step.
    static void Run();
    // What the screen shows, drawn at this moment.
    static Texture Shot();

    // Into the camera's texture, or the first half of the screen's picture. Like all that follows, it does nothing
    // while nobody looks.
    static void Draw(const View& view);
    // The second half.
    static void EndPicture();
    // Fetches what cameras drew.
    static void ReadBack(RenderTexture& texture);

private:
    static void RunWithScreen();
    static void BeginPicture();
    static void KeepPicture();
    static void Show();

    static inline bool isDrawing = false; // somebody will look at it
    static inline bool isHeadless = true;
};

} // namespace engine
