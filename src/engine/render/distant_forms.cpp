#include "engine/render/distant_forms.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <iterator>
#include <memory>
#include <ranges>
#include <set>
#include <span>
#include <tuple>

#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr std::size_t fewFaces = 12;         // which aren't worth another form
constexpr std::size_t cornersAFrame = 10000; // about a millisecond's work

constexpr std::uint32_t none = ~0u;

// Numbers cells of a grid in the order in which they are met.
class CellNumbers {
public:
    CellNumbers(std::size_t most, float width) : width(width), places(std::bit_ceil(most * 2), none) {}

    std::uint32_t Of(const Vector3& position) {
        const glm::ivec3 at(glm::floor(position / width));
        constexpr std::uint64_t mask = (1 << 21) - 1;
        const std::uint64_t cell = (at.x & mask) << 42 | (at.y & mask) << 21 | (at.z & mask);
        std::size_t place = cell * 0x9e3779b97f4a7c15 >> 32;
        while (IsTaken(place %= places.size(), cell)) ++place;
        if (places[place] == none) {
            places[place] = static_cast<std::uint32_t>(cells.size());
            cells.push_back(cell);
        }
        return places[place];
    }

private:
    bool IsTaken(std::size_t place, std::uint64_t cell) const {
        return places[place] != none && cells[places[place]] != cell;
    }

    float width;
    std::vector<std::uint32_t> places; // of the numbers, by chance
    std::vector<std::uint64_t> cells;
};

// Lays a grid over a mesh. Of the corners in a cell one stands for all: that of a large face, which would be bent by
// another, or else the outermost, so that the outline stays.
class Simplifier {
public:
    Simplifier(const Mesh& mesh, float width) : mesh(mesh), width(width), copies(mesh.vertices.size(), none) {
        CellNumbers numbers(mesh.vertices.size(), width);
        const std::vector<float> weights = Weights();
        cells.reserve(mesh.vertices.size());
        for (std::uint32_t corner = 0; corner < mesh.vertices.size(); ++corner) {
            cells.push_back(numbers.Of(mesh.vertices[corner].position));
            if (cells.back() == chiefs.size()) chiefs.push_back(corner);
            std::uint32_t& chief = chiefs[cells.back()];
            if (weights[corner] > weights[chief]) chief = corner;
        }
    }

    Mesh Form() {
        form.isFaceted = mesh.isFaceted;
        form.bounds = mesh.bounds;
        form.parts = mesh.parts;
        // Where faces become one, that of the later part stays: panes before their frames.
        for (MeshPart& part : form.parts | std::views::reverse) {
            const auto first = static_cast<std::uint32_t>(form.indices.size());
            for (std::uint32_t face = 0; face < part.indexCount; face += 3) Keep(&mesh.indices[part.firstIndex + face]);
            part.firstIndex = first;
            part.indexCount = static_cast<std::uint32_t>(form.indices.size()) - first;
        }
        return std::move(form);
    }

private:
    std::vector<float> Weights() const {
        std::vector<float> weights(mesh.vertices.size());
        for (std::size_t index = 0; index + 2 < mesh.indices.size(); index += 3) {
            const std::span face(&mesh.indices[index], 3);
            const auto at = [&](int corner) { return mesh.vertices[face[corner]].position; };
            const float large = glm::length(glm::cross(at(1) - at(0), at(2) - at(0))) / (4 * width * width);
            for (const std::uint32_t corner : face) {
                weights[corner] = std::max(weights[corner], Outwards(corner) + (large > 1 ? large : 0));
            }
        }
        return weights;
    }

    // In shares of the mesh, for what is wide has its outline above.
    float Outwards(std::uint32_t corner) const {
        const Vector3 way =
            (mesh.vertices[corner].position - mesh.bounds.centre) / glm::max(mesh.bounds.extents, Vector3(0.1f));
        return glm::dot(way, way);
    }

    // Flat faces share all but the last corner, which has their light.
    void Keep(const std::uint32_t* corners) {
        const std::uint32_t a = cells[corners[0]], b = cells[corners[1]], c = cells[corners[2]];
        if (a == b || b == c || c == a) return KeepLong(corners);
        if (!IsNew(a, b, c)) return;
        form.indices.push_back(CopyOf(mesh.isFaceted ? chiefs[a] : corners[0]));
        form.indices.push_back(CopyOf(mesh.isFaceted ? chiefs[b] : corners[1]));
        form.indices.push_back(CopyOf(corners[2]));
    }

    // One that would shrink to a line stays as it is if that can be seen: beams and masts are thin, but carry much.
    void KeepLong(const std::uint32_t* corners) {
        const auto side = [&](int from, int to) {
            return glm::distance(mesh.vertices[corners[from]].position, mesh.vertices[corners[to]].position);
        };
        if (std::max({side(0, 1), side(1, 2), side(2, 0)}) < width * 4) return;
        for (int corner = 0; corner < 3; ++corner) {
            form.indices.push_back(static_cast<std::uint32_t>(form.vertices.size()));
            form.vertices.push_back(mesh.vertices[corners[corner]]);
        }
    }

    // Leaves and planks shrink to faces that cover each other.
    bool IsNew(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
        while (a > b || a > c) std::tie(a, b, c) = std::tuple(b, c, a);
        return faces.insert({a, b, c}).second;
    }

    std::uint32_t CopyOf(std::uint32_t corner) {
        std::uint32_t& copy = copies[corner];
        if (copy != none) return copy;
        copy = static_cast<std::uint32_t>(form.vertices.size());
        form.vertices.push_back(mesh.vertices[corner]);
        form.vertices.back().position = mesh.vertices[chiefs[cells[corner]]].position;
        return copy;
    }

    const Mesh& mesh;
    const float width;
    Mesh form;
    std::vector<std::uint32_t> cells;  // of the corners
    std::vector<std::uint32_t> chiefs; // the corner that stands for each cell
    std::vector<std::uint32_t> copies; // of the corners, in the form
    std::set<std::array<std::uint32_t, 3>> faces;
};

// When much comes into view at once, some of it waits for the next frames.
bool HasTimeFor(const Mesh& mesh) {
    static std::uint64_t frame = 0;
    static std::size_t corners = 0;
    if (std::exchange(frame, Time::frame) != Time::frame) corners = 0;
    if (corners > 0 && corners + mesh.vertices.size() > cornersAFrame) return false;
    corners += mesh.vertices.size();
    return true;
}

} // namespace

Mesh Mesh::FromAfar(float finest) const { return Simplifier(*this, finest).Form(); }

const Mesh& DistantForms::Seen(const Mesh& mesh, const Renderer& renderer, const View& view, float& finest) {
    const float now = view.FinestAt(renderer.WorldBounds());
    if (now == 0) return mesh;
    if (std::abs(now - finest) > 0.1f * finest) finest = now;
    const Vector3 scale = renderer.transform->Scale();
    return Of(mesh, finest / std::max({scale.x, scale.y, scale.z, 0.001f}));
}

const Mesh& DistantForms::Of(const Mesh& mesh, float finest) {
    if (mesh.indices.size() <= fewFaces * 3) return mesh;
    auto& kept = mesh.distant.kept;
    if (!kept || kept->version != mesh.version) kept = std::make_shared<DistantForms>();
    kept->version = mesh.version;
    return kept->Find(mesh, static_cast<int>(std::floor(std::log2(finest) * 2)));
}

const Mesh& DistantForms::Find(const Mesh& mesh, int width) {
    const auto next = forms.lower_bound(width);
    if (next != forms.end() && next->first == width) return next->second;
    if (!HasTimeFor(mesh)) return next == forms.begin() ? mesh : std::prev(next)->second;
    const float metres = std::exp2(static_cast<float>(width) / 2);
    return forms.emplace_hint(next, width, mesh.FromAfar(metres))->second;
}

} // namespace engine
