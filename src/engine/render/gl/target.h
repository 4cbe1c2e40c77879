#pragma once

#include <GLES3/gl3.h>

#include <cstdint>
#include <memory>

#include "engine/math/vectors.h"

namespace engine {

// A surface to draw on: colours, and how far away they are. One with several samples a pixel can't be looked up, only
// copied.
class Target {
public:
    explicit Target(const IntVector2& size, int samples = 1);
    ~Target();
    Target(const Target&) = delete;

    // Makes the target anew where it isn't as wanted.
    static const Target& Sized(std::unique_ptr<Target>& target, const IntVector2& size, int samples = 1);

    // Draws go here from now on.
    void Use() const;
    void CopyDepth(const Target& to) const;
    void CopyColour(GLuint surface, const IntVector2& toSize) const;

    const IntVector2 size;
    const int samples;
    const GLenum order; // of its colours
    GLuint colour = 0;
    GLuint depth = 0;
    GLuint id = 0;

private:
    std::uint32_t session;
};

} // namespace engine
