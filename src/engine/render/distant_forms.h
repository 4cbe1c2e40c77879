#pragma once

#include <map>

#include "engine/render/mesh.h"

namespace engine {

// What a mesh looks like from afar: corners that seem to lie in one place are one.
class DistantForms {
public:
    // For an eye that can't tell places apart which are closer together than that, in the mesh's own measure. While the
    // frame has no time to make that form, a finer one stands in.
    static const Mesh& Of(const Mesh& mesh, float finest);

private:
    const Mesh& Find(const Mesh& mesh, int width);

    std::map<int, Mesh> forms; // by the width of their cells, which doubles with every second one
    std::uint32_t version = 0; // of the mesh
};

} // namespace engine
