/*
 * Fits a frame's targets to its size, with images and aurora a quarter as long on each side, and
 * copies several samples down to one.
 */
#include "engine/render/gl/surfaces.h"

namespace engine {

SceneTargets Surfaces::Sized(const IntVector2& size, int samples) {
    return {Target::Sized(drawn, size, samples),   Target::Sized(behind, size),     Target::Sized(images, size / 4),
            Target::Sized(copyOfImages, size / 4), Target::Sized(aurora, size / 4), still};
}

const Target& Surfaces::Resolve() {
    if (drawn->samples == 1) return *drawn;
    const Target& to = Target::Sized(resolved, drawn->size);
    drawn->CopyColour(to.id, to.size);
    return to;
}

} // namespace engine
