#pragma once

#include <array>
#include <cstdint>
#include <tuple>
#include <vector>

#include "engine/math/vectors.h"

namespace engine {

class Material;
class Mesh;
class Renderer;
struct View;

// A part of a renderer that is drawn in one go.
struct Piece {
    const Renderer* renderer;
    const Mesh* mesh;
    const Material* material;
    std::uint32_t part;
    float distance;
    std::array<Vector4, 3> rows; // of the matrix that places it in the world

    auto Kind() const { return std::tuple(material, mesh, part); }
};

// Adds the parts of what a view sees.
void Collect(const View& view, std::vector<Piece>& solid, std::vector<Piece>& transparent);

// Neighbours of one kind are drawn together.
void DrawPieces(const std::vector<Piece>& pieces);
// Only how far away they are, for shadows.
void DrawDepth(const std::vector<Piece>& pieces);

} // namespace engine
