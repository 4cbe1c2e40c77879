#pragma once

#include <string>

#include "engine/events/callback.h"
#include "engine/render/texture.h"

namespace engine {

// A picture that cameras and blits draw into. What cameras draw is in its pixels only after it was read back.
class RenderTexture final : public Texture {
public:
    // It stays until the engine stops; Release gives back its memory. Empty when the size is out of range.
    static Asset<RenderTexture> Make(int width, int height, std::string name);
    static void FreeAll();
    void Release();
    bool IsReleased() const { return width == 0; }

    void ReadBack();
    // In the next frame; then tells whether it worked. It fails when the texture was released meanwhile.
    void ReadBackLater(Callback<bool> completed);
    // The frame's step.
    static void FinishReadBacks();

    static constexpr int largestSize = 8192;

private:
    friend class Drawing;
    bool wasDrawn = false; // since it was last read back
};

} // namespace engine
