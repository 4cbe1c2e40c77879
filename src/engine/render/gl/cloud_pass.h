#pragma once

namespace engine {

class PaintedPicture;
class Target;

// Draws clouds of fine weather over the sky.
void DrawCloudField(const Target& picture);
// What it shows them with.
PaintedPicture& CloudForms();

} // namespace engine
