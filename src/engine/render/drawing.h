#pragma once

#include "engine/render/render_texture.h"

namespace engine {

class Camera;
struct View;

// Puts on the screen what cameras see and what canvases show. In each frame
// - a View (viewing.h) holds the renderers that a camera sees, far ones in coarser forms,
// - a ScenePass (gl/scene_pass.h) draws them on a surface of its own: shadows, what hides others, clouds, water, and
//   what shines through,
// - a PictureFinish (gl/picture_finish.h) hands it to the screen, with smooth edges and the effects of volumes,
// - a CanvasLayer (gl/canvas_layer.h) lies over it.
//
// Without a graphics card the processor draws: one core prepares a picture while others still draw the one before. So
// that neither waits, the screen shows the world as it was a frame ago, under the canvases of this frame.
//
// Four things spare work that nobody would see:
// - Skyline tells what stands behind hills.
// - StillPicture keeps what stands still, as long as the camera and the light do so too.
// - BusyWater tells where ground, things and shadows show in the sea, which is drawn plainly elsewhere.
// - Cover tells where canvases hide the picture, which needs no finish there.
//
// Runs without a screen do all but the drawing itself, until somebody asks for a picture.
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
    // Into the camera's texture at once, whether or not the camera is enabled.
    static void DrawNow(const Camera& camera);
    // Fetches what cameras drew.
    static void ReadBack(RenderTexture& texture);

private:
    static void RunWithScreen();
    static void RunCameras();
    static void Draw(const View& view);
    static void BeginPicture();
    static void EndPicture();
    static void KeepPicture();
    static void Show();
};

} // namespace engine
