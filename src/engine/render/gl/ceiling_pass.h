#pragma once

namespace engine {

class PaintedPicture;
class Target;

// One heavy cover of clouds, with a band of light and rain below its far edge. When it is closed, it is all of the sky.
bool IsCeilingClosed();
void DrawCeiling(const Target& picture);
// What it shows it with.
PaintedPicture& CeilingForm();

} // namespace engine
