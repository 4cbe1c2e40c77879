/*
 * Keeps the number of the current drawing context, and has the processor finish its drawing on
 * request.
 */
#include "engine/render/gl/session.h"

#include <GLES3/gl3.h>

#include "engine/render/window.h"

namespace engine {
namespace {

// Starts at 1, so a holder that begins with 0 finds itself old.
std::uint32_t session = 1;

} // namespace

std::uint32_t DrawingSession() { return session; }

void EndDrawingSession() { ++session; }

void SettleTextures() {
    if (!Window::HasGraphicsCard()) glFinish();
}

} // namespace engine
