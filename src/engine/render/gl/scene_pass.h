#pragma once

namespace engine {

struct View;

// Draws what a camera sees into the bound target: first what hides others, then what shines through, from the back.
void DrawScene(const View& view);

} // namespace engine
