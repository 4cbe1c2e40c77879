#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/vectors.h"

namespace engine {

class Mesh;
struct MeshPart;

// Finds the faces of a mesh that turn towards an eye: of what is closed, that is half of them.
class FacingFaces {
public:
    explicit FacingFaces(const Mesh& mesh);

    // Their corners, until the next call. The eye is a place in the mesh's own space, or with a w of 0 a direction.
    std::span<const std::uint32_t> Find(const Mesh& mesh, const MeshPart& part, const Vector4& eye) const;

private:
    std::vector<Vector4> planes; // in which the faces lie
};

} // namespace engine
