/*
 * Paints a picture with a shader into a texture that serves for one drawing session. PaintStrip
 * does one strip a call, so that the work can be spread over frames, and Texture does all that are
 * left. In a new session Begin starts anew.
 */
#include "engine/render/gl/painted_picture.h"

#include <utility>

#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"

namespace engine {

GLuint PaintedPicture::Texture() {
    while (session != DrawingSession() || painted < strips) PaintStrip();
    return texture;
}

void PaintedPicture::PaintStrip() {
    if (std::exchange(session, DrawingSession()) != DrawingSession()) Begin();
    if (painted == strips) return;
    const bool isCut = glIsEnabled(GL_SCISSOR_TEST); // for the picture that this one is to be shown in
    GLint cut[4];
    glGetIntegerv(GL_SCISSOR_BOX, cut);
    glEnable(GL_SCISSOR_TEST);
    // Strips meet without gap or overlap: of 100 rows the first takes 0 to 5, the second 6 to 11.
    const int first = size.y * painted / strips, end = size.y * ++painted / strips;
    glScissor(0, first, size.x, end - first);
    Fill();
    glScissor(cut[0], cut[1], cut[2], cut[3]);
    if (!isCut) glDisable(GL_SCISSOR_TEST);
    if (painted < strips) return;
    // The smaller levels are made from the whole picture, so they wait for the last strip.
    BindTexture(unit::picture, texture);
    glGenerateMipmap(GL_TEXTURE_2D);
}

void PaintedPicture::Begin() {
    painted = 0;
    glGenTextures(1, &texture);
    BindTexture(unit::picture, texture);
    glTexStorage2D(GL_TEXTURE_2D, 6, GL_RGBA8, size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

void PaintedPicture::Fill() const {
    GLuint surface;
    glGenFramebuffers(1, &surface);
    glBindFramebuffer(GL_FRAMEBUFFER, surface);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glViewport(0, 0, size.x, size.y);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    FillTarget(shader, nullptr);
    // Deleting the bound framebuffer binds 0 instead.
    glDeleteFramebuffers(1, &surface);
}

} // namespace engine
