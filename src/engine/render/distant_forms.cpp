#include "engine/render/distant_forms.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <memory>
#include <unordered_map>

namespace engine {
namespace {

constexpr std::size_t fewFaces = 12; // which aren't worth another form

// Lays a grid over a mesh. Of the corners in a cell, the outermost one stands for all, so that the outline stays.
class Simplifier {
public:
    Simplifier(Mesh& mesh, float cell) : mesh(mesh) {
        for (std::uint32_t corner = 0; corner < mesh.vertices.size(); ++corner) {
            cells.push_back(CellOf(mesh.vertices[corner].position, cell));
            const auto [known, isNew] = outermost.emplace(cells.back(), corner);
            if (!isNew && Outwards(corner) > Outwards(known->second)) known->second = corner;
        }
    }

    void Run() {
        std::vector<std::uint32_t> left;
        for (MeshPart& part : mesh.parts) {
            const auto first = static_cast<std::uint32_t>(left.size());
            for (std::uint32_t face = 0; face < part.indexCount; face += 3) Keep(part.firstIndex + face, left);
            part.firstIndex = first;
            part.indexCount = static_cast<std::uint32_t>(left.size()) - first;
        }
        mesh.indices = std::move(left);
        for (std::uint32_t corner = 0; corner < cells.size(); ++corner) {
            mesh.vertices[corner].position = mesh.vertices[outermost[cells[corner]]].position;
        }
    }

private:
    static std::uint64_t CellOf(const Vector3& position, float cell) {
        const glm::ivec3 at(glm::floor(position / cell));
        constexpr std::uint64_t mask = (1 << 21) - 1;
        return (at.x & mask) << 42 | (at.y & mask) << 21 | (at.z & mask);
    }

    float Outwards(std::uint32_t corner) const {
        return glm::distance(mesh.vertices[corner].position, mesh.bounds.centre);
    }

    // Unless it has shrunk to a line. Flat faces share all but the last corner, which has their light.
    void Keep(std::uint32_t face, std::vector<std::uint32_t>& left) {
        const std::uint32_t* corners = &mesh.indices[face];
        const std::uint64_t a = cells[corners[0]], b = cells[corners[1]], c = cells[corners[2]];
        if (a == b || b == c || c == a) return;
        left.push_back(mesh.isFaceted ? outermost[a] : corners[0]);
        left.push_back(mesh.isFaceted ? outermost[b] : corners[1]);
        left.push_back(corners[2]);
    }

    Mesh& mesh;
    std::vector<std::uint64_t> cells; // of the corners
    std::unordered_map<std::uint64_t, std::uint32_t> outermost;
};

} // namespace

const Mesh& DistantForms::Of(const Mesh& mesh, float finest) {
    if (mesh.indices.size() <= fewFaces * 3) return mesh;
    auto& kept = mesh.distant.kept;
    if (!kept || kept->version != mesh.version) kept = std::make_shared<DistantForms>();
    kept->version = mesh.version;
    const int width = static_cast<int>(std::floor(std::log2(finest) * 2));
    const auto [found, isNew] = kept->forms.try_emplace(width);
    Mesh& form = found->second;
    if (isNew) {
        form.CopyForm(mesh);
        form.bounds = mesh.bounds;
        Simplifier(form, std::exp2(static_cast<float>(width) / 2)).Run();
    }
    return form;
}

} // namespace engine
