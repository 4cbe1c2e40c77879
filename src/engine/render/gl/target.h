#pragma once

#include <GLES3/gl3.h>

#include "engine/math/vectors.h"

namespace engine {

// A surface to draw on: colours, and how far away they are.
class Target {
public:
    explicit Target(const IntVector2& size);
    ~Target();
    Target(const Target&) = delete;

    // Draws go here from now on.
    void Use() const;
    void CopyDepth(const Target& to) const;

    const IntVector2 size;
    GLuint colour = 0;
    GLuint depth = 0;
    GLuint id = 0;

private:
    unsigned session;
};

} // namespace engine
