#pragma once

#include <GLES3/gl3.h>

#include <cstdint>

namespace engine {

class Texture;

// A picture in the memory of the graphics device.
class DrawnTexture {
public:
    ~DrawnTexture();

    // Uploads what has changed. No picture is white.
    static void Bind(GLint unit, const Texture* texture);
    static DrawnTexture& Of(const Texture& texture);
    // Frees pictures of files that this frame doesn't show. They are uploaded again when one does.
    static void FreeUnseen();

    // To draw on it.
    GLuint Surface();

    std::uint64_t look = 0; // another number whenever it may look different; no two pictures have the same

private:
    void Upload(const Texture& texture);

    GLuint id = 0;
    GLuint surface = 0;
    int width = 0;
    int height = 0;
    std::uint32_t version = 0;
    std::uint32_t session = 0;
    std::uint64_t lastFrame = 0; // that showed it
};

} // namespace engine
