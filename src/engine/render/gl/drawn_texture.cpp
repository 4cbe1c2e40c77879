/*
 * Keeps a device copy of each texture that is drawn and brings it up to date when needed. Bind
 * goes through Of, which makes the copy on first use or in a new drawing session, uploads when the
 * versions differ and notes the frame. Surface lets the same copy be drawn into, and FreeUnseen
 * drops copies of packed textures that the current frame has not used. Each upload and each call
 * of Surface gives a new look number, so that a change can be noticed.
 */
#include "engine/render/gl/drawn_texture.h"

#include <cstring>
#include <utility>
#include <vector>

#include "engine/objects/time.h"
#include "engine/render/gl/session.h"
#include "engine/render/render_texture.h"

namespace engine {
namespace {

const Texture& White() {
    static const Texture white = [] {
        Texture made;
        made.SetSize(1, 1);
        made.Pixels().assign(4, 255);
        return made;
    }();
    return white;
}

std::uint64_t NewLook() {
    static std::uint64_t last = 0;
    return ++last;
}

// The device counts rows from below.
void UploadRows(const Texture& texture, int first, int end) {
    const auto& pixels = texture.Pixels();
    const std::size_t row = texture.width * 4u;
    std::vector<std::uint8_t> turned(row * (end - first));
    // The lowest row comes first. Of a picture 100 high, rows 10 to 20 go to height 80, with row
    // 19 at the start.
    for (int y = first; y < end; ++y) std::memcpy(&turned[(end - 1 - y) * row], &pixels[y * row], row);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, texture.height - end, texture.width, end - first, GL_RGBA, GL_UNSIGNED_BYTE,
                    turned.data());
}

} // namespace

DrawnTexture::~DrawnTexture() {
    if (session != DrawingSession()) return;
    glDeleteTextures(1, &id);
    if (surface) glDeleteFramebuffers(1, &surface);
}

GLuint DrawnTexture::Surface() {
    // Whoever asks for the surface may draw into it, so the look counts as new even if the surface
    // exists already.
    look = NewLook();
    if (surface) return surface;
    glGenFramebuffers(1, &surface);
    glBindFramebuffer(GL_FRAMEBUFFER, surface);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, id, 0);
    return surface;
}

DrawnTexture& DrawnTexture::Of(const Texture& texture) {
    auto& kept = texture.drawn.kept;
    if (!kept || kept->session != DrawingSession()) {
        kept = std::make_shared<DrawnTexture>();
        kept->session = DrawingSession();
        // One off the current version, so that the test below uploads at once.
        kept->version = texture.version - 1;
        glGenTextures(1, &kept->id);
    }
    if (kept->version != texture.version) kept->Upload(texture);
    kept->lastFrame = Time::frame;
    return *kept;
}

void DrawnTexture::FreeUnseen() {
    for (const auto& texture : Assets::GetAll<Texture>()) {
        auto& kept = texture->drawn.kept;
        // Has to run while the frame number is still that of the last draws, or it would drop what
        // they used. A dropped copy is made again by Of.
        if (kept && texture->IsPacked() && kept->lastFrame < Time::frame) kept.reset();
    }
}

void DrawnTexture::Upload(const Texture& texture) {
    // Asked before the pixels are touched, so that the texture can be packed again at the end.
    const bool wasPacked = texture.IsPacked();
    const bool isFirst = width == 0;
    const bool isResized = width != texture.width || height != texture.height;
    version = texture.version;
    look = NewLook();
    // Takes the marked rows and clears the mark. An empty range stands for the whole picture: with
    // 40 to 48 marked only 8 rows go up, unless the size has changed and the new storage needs
    // them all.
    IntVector2 rows = std::exchange(texture.newRows, {0, 0});
    // Has to come before rows is widened to the full height, which would make any picture seem to
    // change.
    const bool changes = rows.x < rows.y || dynamic_cast<const RenderTexture*>(&texture);
    if (isResized || rows.x == rows.y) rows = {0, texture.height};
    glBindTexture(GL_TEXTURE_2D, id);
    if (isResized) {
        width = texture.width;
        height = texture.height;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
    if (!texture.Pixels().empty()) UploadRows(texture, rows.x, rows.y);
    // Smaller copies pay only for pictures that stay as they are. Others look the same to shaders from their first
    // time on, else the device would translate these again.
    const bool isPoint = width * height == 1;
    // A later upload does not renew the smaller copies, and the filter then stops using them.
    const bool hasCopies = isFirst && texture.isSmooth && !changes && !isPoint && !texture.Pixels().empty();
    if (hasCopies) glGenerateMipmap(GL_TEXTURE_2D);
    const GLint filter = texture.isSmooth ? GL_LINEAR : GL_NEAREST;
    const GLint wrap = texture.isRepeating ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasCopies ? GL_LINEAR_MIPMAP_NEAREST : filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    if (wasPacked) texture.Pack(); // nobody else needs its pixels
}

void DrawnTexture::Bind(GLint unit, const Texture* texture) {
    // Of may upload, which binds to the active unit, so the unit is chosen first. Null and
    // textures without a size show as white.
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, Of(texture && texture->width > 0 ? *texture : White()).id);
}

} // namespace engine
