#include "engine/render/gl/target.h"

#include "engine/render/gl/session.h"

namespace engine {
namespace {

GLuint MakeSurface(const IntVector2& size, GLenum format, GLint filter) {
    GLuint id;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    glTexStorage2D(GL_TEXTURE_2D, 1, format, size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return id;
}

} // namespace

Target::Target(const IntVector2& size) : size(size), session(DrawingSession()) {
    glActiveTexture(GL_TEXTURE0);
    colour = MakeSurface(size, GL_RGBA8, GL_LINEAR);
    depth = MakeSurface(size, GL_DEPTH_COMPONENT24, GL_NEAREST);
    glGenFramebuffers(1, &id);
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colour, 0);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depth, 0);
}

Target::~Target() {
    if (session != DrawingSession()) return;
    glDeleteFramebuffers(1, &id);
    glDeleteTextures(1, &colour);
    glDeleteTextures(1, &depth);
}

void Target::Use() const {
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    glViewport(0, 0, size.x, size.y);
}

void Target::CopyDepth(const Target& to) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, id);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.id);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, id);
}

} // namespace engine
