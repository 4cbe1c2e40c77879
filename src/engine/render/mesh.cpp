#include "engine/render/mesh.h"

namespace engine {

void Mesh::Update() {
    ++version;
    if (vertices.empty()) {
        bounds = {};
        return;
    }
    Vector3 low = vertices.front().position, high = low;
    for (const MeshVertex& vertex : vertices) {
        low = glm::min(low, vertex.position);
        high = glm::max(high, vertex.position);
    }
    bounds = Bounds::Between(low, high);
}

} // namespace engine
