#pragma once

namespace engine {

class Target;

// Torn scraps of cloud and curtains of rain between dark clouds and the horizon.
void DrawScud(const Target& picture);

} // namespace engine
