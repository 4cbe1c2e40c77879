#pragma once

#include <GLES3/gl3.h>

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>

#include "engine/math/vectors.h"
#include "engine/render/facing_faces.h"

namespace engine {

class Mesh;
struct CanvasDrawList;

// Where a mesh stands: the upper rows of its matrix.
using PlaceRows = std::array<Vector4, 3>;

// Triangles in the memory of the graphics device.
class DrawnMesh {
public:
    DrawnMesh();
    ~DrawnMesh();
    DrawnMesh(const DrawnMesh&) = delete;

    // Both upload what has changed, and bind the triangles for drawing.
    static void Use(const Mesh& mesh);
    static void Use(const CanvasDrawList& list);
    // The same for only those faces of a part that turn towards an eye. Returns how many corners they have.
    static GLsizei UseFacing(const Mesh& mesh, const MeshPart& part, const Vector4& eye);
    // Of the mesh that is drawn next, which is there once for each.
    static void SetPlaces(std::span<const PlaceRows> places);

private:
    template <class Record>
    static void Use(const Record& record, void (*describeVertex)());
    template <class Record>
    void Upload(const Record& record);

    GLuint array = 0;
    GLuint vertices = 0;
    GLuint indices = 0;
    std::optional<FacingFaces> facing;
    std::uint32_t version = 0;
    std::uint32_t session;
    bool isFilled = false;
};

} // namespace engine
