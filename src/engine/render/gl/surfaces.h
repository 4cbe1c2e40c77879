#pragma once

#include "engine/render/gl/still_picture.h"

namespace engine {

// What a picture of the scene is drawn on.
struct SceneTargets {
    const Target& picture;
    const Target& behind; // for looking up how far away is what the transparent parts are drawn over
    const Target& images; // that the water mirrors
    const Target& copyOfImages;
    const Target& aurora;
    StillPicture& still;
};

// Keeps them from frame to frame.
struct Surfaces {
    std::unique_ptr<Target> drawn, resolved, behind, images, copyOfImages, aurora;
    StillPicture still;

    SceneTargets Sized(const IntVector2& size, int samples = 1);
    // The same picture with one sample a pixel.
    const Target& Resolve();
};

} // namespace engine
