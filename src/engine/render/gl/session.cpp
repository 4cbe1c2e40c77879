#include "engine/render/gl/session.h"

namespace engine {
namespace {

std::uint32_t session = 1;

} // namespace

std::uint32_t DrawingSession() { return session; }

void EndDrawingSession() { ++session; }

} // namespace engine
