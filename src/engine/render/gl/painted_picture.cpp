#include "engine/render/gl/painted_picture.h"

#include <utility>

#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"

namespace engine {

GLuint PaintedPicture::Texture() {
    if (std::exchange(session, DrawingSession()) != DrawingSession()) Paint();
    return texture;
}

void PaintedPicture::Paint() {
    GLuint surface;
    glGenTextures(1, &texture);
    BindTexture(unit::picture, texture);
    glTexStorage2D(GL_TEXTURE_2D, 6, GL_RGBA8, size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glGenFramebuffers(1, &surface);
    glBindFramebuffer(GL_FRAMEBUFFER, surface);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glViewport(0, 0, size.x, size.y);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    const bool isCut = glIsEnabled(GL_SCISSOR_TEST); // for the picture that this one is to be shown in
    glDisable(GL_SCISSOR_TEST);
    FillTarget(shader, nullptr);
    glDeleteFramebuffers(1, &surface);
    glGenerateMipmap(GL_TEXTURE_2D);
    if (isCut) glEnable(GL_SCISSOR_TEST);
}

} // namespace engine
