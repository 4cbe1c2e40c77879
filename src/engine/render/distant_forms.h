#pragma once

#include <map>

#include "engine/render/mesh.h"

namespace engine {

class Renderer;
struct View;

// What a mesh looks like from afar: corners that seem to lie in one place are one.
class DistantForms {
public:
    // As a renderer shows it to a view. It keeps finest: an eye that rocks with the boat would else see some mesh
    // flicker between two forms.
    static const Mesh& Seen(const Mesh& mesh, const Renderer& renderer, const View& view, float& finest);

private:
    // See Mesh::FromAfar. While the frame has no time to make that form, a finer one stands in.
    static const Mesh& Of(const Mesh& mesh, float finest);
    const Mesh& Find(const Mesh& mesh, int width);

    std::map<int, Mesh> forms; // by the width of their cells, which doubles with every second one
    std::uint32_t version = 0; // of the mesh
};

} // namespace engine
