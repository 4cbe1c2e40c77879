#pragma once

#include <string>

#include "engine/events/callback.h"
#include "engine/render/material.h"

namespace engine {

// A picture that cameras and blits draw into. What cameras draw is in its pixels only after it was read back.
class RenderTexture final : public Texture {
public:
    // It stays until the engine stops; Release gives back its memory. Empty when the size is out of range.
    static Asset<RenderTexture> Make(int width, int height, std::string name);
    static void FreeAll();
    void Release();
    bool IsReleased() const { return width == 0; }

    // Every point takes the source's colour there.
    void CopyFrom(const Texture& source);
    // Draws the source into it through a material: the work of the operation that belongs to the material's shader. It
    // runs on the processor, so that runs without a screen have the same picture. Throws when there is no operation.
    void BlitFrom(const Texture& source, const Material& material);
    using Operation = void (*)(const ShaderValues& values, const Texture& source, Texture& target);
    static void AddOperation(std::string shader, Operation operation);

    void ReadBack();
    // In the next frame; then tells whether it worked. It fails when the texture was released meanwhile.
    void ReadBackLater(Callback<bool> completed);
    // The frame's step.
    static void FinishReadBacks();

    static constexpr int largestSize = 8192;

private:
    friend class Drawing;
    void PrepareForBlit();

    bool wasDrawn = false; // since it was last read back
};

} // namespace engine
