#pragma once

#include <span>
#include <string>

#include "engine/render/gl/drawn_mesh.h"

namespace engine {

class Target;

// Draws what hangs before the sky over it, once for each place. Both sides show, and it leaves the depth alone.
void DrawSkyLayer(const Target& picture, const std::string& shader, const Mesh& mesh, std::span<const PlaceRows> places,
                  bool isOpaque = false);

} // namespace engine
