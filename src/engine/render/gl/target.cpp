/*
 * Makes, reuses and copies the surfaces that pictures are drawn on. Sized keeps a target while its
 * size, samples, order of colours and session still fit, and otherwise puts a new one in its
 * place. Making, using or copying a target changes which framebuffer is bound, so Use has to come
 * before the draws that are meant for it.
 */
#include "engine/render/gl/target.h"

#include <GLES2/gl2ext.h>

#include "engine/render/gl/session.h"
#include "engine/render/quality.h"
#include "engine/render/window.h"

namespace engine {
namespace {

// Software shows pictures quickest when they have the window's order. Several samples a pixel come only in the usual
// one.
GLenum QuickestOrder() { return Window::HasGraphicsCard() || Quality::multisampleCount > 1 ? GL_RGBA8 : GL_BGRA_EXT; }

// For the bound texture.
void TakeMemory(const IntVector2& size, GLenum format) {
    // GL_BGRA_EXT is no sized format, which glTexStorage2D asks for, so that memory has to come
    // from glTexImage2D.
    if (format != GL_BGRA_EXT) return glTexStorage2D(GL_TEXTURE_2D, 1, format, size.x, size.y);
    glTexImage2D(GL_TEXTURE_2D, 0, format, size.x, size.y, 0, format, GL_UNSIGNED_BYTE, nullptr);
}

// A texture, or a buffer with several samples a pixel.
GLuint Attach(GLenum where, const IntVector2& size, int samples, GLenum format, GLint filter) {
    GLuint id;
    if (samples > 1) {
        glGenRenderbuffers(1, &id);
        glBindRenderbuffer(GL_RENDERBUFFER, id);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, where, GL_RENDERBUFFER, id);
        return id;
    }
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    TakeMemory(size, format);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, where, GL_TEXTURE_2D, id, 0);
    return id;
}

} // namespace

Target::Target(const IntVector2& size, int samples)
    : size(size), samples(samples), order(QuickestOrder()), session(DrawingSession()) {
    // Attach binds its textures to the active unit, so only unit 0 loses the one it had.
    glActiveTexture(GL_TEXTURE0);
    glGenFramebuffers(1, &id);
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    colour = Attach(GL_COLOR_ATTACHMENT0, size, samples, order, GL_LINEAR);
    depth = Attach(GL_DEPTH_ATTACHMENT, size, samples, GL_DEPTH_COMPONENT24, GL_NEAREST);
}

Target::~Target() {
    // Names count only in the session that gave them; in another they could belong to something
    // else.
    if (session != DrawingSession()) return;
    glDeleteFramebuffers(1, &id);
    const auto remove = samples > 1 ? glDeleteRenderbuffers : glDeleteTextures;
    remove(1, &colour);
    remove(1, &depth);
}

const Target& Target::Sized(std::unique_ptr<Target>& target, const IntVector2& size, int samples) {
    const bool isRight = target && target->session == DrawingSession() && target->size == size &&
                         target->samples == samples && target->order == QuickestOrder();
    // The old target ends here, and references to it from earlier calls must not be used any more.
    if (!isRight) target = std::make_unique<Target>(size, samples);
    return *target;
}

void Target::Use() const {
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    glViewport(0, 0, size.x, size.y);
}

void Target::CopyDepth(const Target& to) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, id);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.id);
    // Both sides take this target's size, so the other has to be as large. Depth can only be
    // blitted with GL_NEAREST.
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
}

void Target::CopyColour(GLuint surface, const IntVector2& toSize) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, id);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, surface);
    // Several samples can only be copied at equal size; a single one may be stretched and is
    // smoothed then.
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, toSize.x, toSize.y, GL_COLOR_BUFFER_BIT,
                      size == toSize ? GL_NEAREST : GL_LINEAR);
}

} // namespace engine
