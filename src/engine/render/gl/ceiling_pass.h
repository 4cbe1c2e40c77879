#pragma once

namespace engine {

class Target;
struct View;

// Draws one heavy cover of clouds over the sky, as far as it has come in, and showers below it.
void DrawCloudCeiling(const Target& picture, const View& view);

} // namespace engine
