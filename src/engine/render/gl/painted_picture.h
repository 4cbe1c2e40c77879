#pragma once

#include <GLES3/gl3.h>

#include <cstdint>

#include "engine/math/vectors.h"

namespace engine {

// What a shader paints once, for others to look up whenever they draw.
class PaintedPicture {
public:
    PaintedPicture(const char* shader, const IntVector2& size) : shader(shader), size(size) {}

    // Whole. The bound surface is another one after its first time.
    GLuint Texture();

    // Where the processor draws, a large picture takes longer than a frame.
    static constexpr int strips = 16;
    void PaintStrip();

private:
    void Begin();
    void Fill() const;

    const char* shader;
    IntVector2 size;
    GLuint texture = 0;
    std::uint32_t session = 0;
    int painted = 0; // strips
};

} // namespace engine
