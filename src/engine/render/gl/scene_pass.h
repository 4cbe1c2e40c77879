#pragma once

namespace engine {

class Target;
struct View;

// Draws what a camera sees: first what hides others, then what shines through, from the back. behind is for looking up
// how far away the former are.
void DrawScene(const View& view, const Target& target, const Target& behind);

// Without sky, fog and shadows, on a clear ground.
void DrawAlone(const View& view, const Target& target, const Target& behind);

} // namespace engine
