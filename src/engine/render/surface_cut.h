#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/render/foam.h"
#include "engine/render/mesh.h"

namespace engine {

struct View;

// Cuts the part of the sea that a view sees into triangles which lie still in the world and grow with their distance. A
// triangle is halved across its longest side, together with its neighbour there: both ask the same about the same
// middle, so there are no cracks. What is new begins in line with the old and takes its own form as the camera comes
// nearer, so that nothing jumps.
class SurfaceCut {
public:
    SurfaceCut() { mesh.isFaceted = true; }

    // The mesh has parts for each kind of water. A corner's height is how much foam lies there. A face's last corner
    // holds its middle, and as uv two numbers from -1 to 1 that are its own by chance.
    const Mesh& Make(const View& view);

private:
    // What may show on a triangle. Each set of these is a part of the mesh.
    enum Show : std::uint8_t { IMAGES = 1, SHADOWS = 2, GROUND = 4, ALL = IMAGES | SHADOWS | GROUND };
    struct Corner {
        Vector2 place; // before it is moved out of line
        std::uint32_t index;
    };
    struct Face {
        Vector2 middle, chance;
    };
    struct Triangle {
        std::array<Corner, 3> corners; // the longest side runs from the first to the second
        float length;                  // of that side
        Face parent{};                 // of the triangle that it is a half of
        float ownShare = 1;            // how far it has a form of its own, and not its parent's
        unsigned shows = ALL;          // a half shows no more than its whole
    };

    void MoveToMesh(std::vector<std::uint32_t>& indices, unsigned shows, bool isCalm);
    void AddSquare(const Vector2& inner, const Vector2& outer);
    Corner Add(const Vector2& place, const Vector2& shown);
    Corner AddBetween(const Corner& first, const Corner& second, float reach, float ownShare);
    Vector2 Shown(const Corner& corner) const;
    void Halve(const Triangle& triangle);
    float LongestAt(const Vector2& place) const; // side of triangles that are small enough there
    unsigned ShownBy(const Triangle& triangle) const;
    bool IsRightBelow(const Vector2& low, const Vector2& high) const; // the eye
    bool IsFoamy(const Triangle& triangle) const;
    bool IsCovered(const Triangle& triangle) const; // by foam
    void Keep(const Triangle& triangle, const Face& own, unsigned shows);

    const View* view = nullptr; // only while it cuts
    Mesh mesh;
    std::array<std::vector<std::uint32_t>, ALL + 1> foamyParts, calmParts;
    std::vector<bool> isTaken; // corners that are the last of a face
    FoamCover foam;
    float waveHeight = 0; // metres
    bool doWavesBreak = false;
};

} // namespace engine
