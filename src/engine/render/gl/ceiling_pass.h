#pragma once

namespace engine {

class Target;
struct View;

// One heavy cover of clouds. Where it is closed it hides the sky, which need not be drawn there afterwards.
void DrawClosedCeiling(const Target& picture, const View& view);
// The rest of it, over the sky, as far as it has come in.
void DrawOpenCeiling(const Target& picture, const View& view);

} // namespace engine
