#pragma once

namespace engine {

class Target;

// Draws clouds of fine weather over the sky.
void DrawCloudField(const Target& picture);

} // namespace engine
