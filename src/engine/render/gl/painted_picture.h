#pragma once

#include <GLES3/gl3.h>

#include <cstdint>

#include "engine/math/vectors.h"

namespace engine {

// What a shader paints once, for others to look up whenever they draw.
class PaintedPicture {
public:
    PaintedPicture(const char* shader, const IntVector2& size) : shader(shader), size(size) {}

    // The bound surface is another one after its first time.
    GLuint Texture();

private:
    void Paint();

    const char* shader;
    IntVector2 size;
    GLuint texture = 0;
    std::uint32_t session = 0;
};

} // namespace engine
