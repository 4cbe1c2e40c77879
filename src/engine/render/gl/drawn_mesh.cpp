/*
 * Keeps meshes and canvas lists in device buffers and binds them for drawing. A record holds its
 * DrawnMesh, which Use makes on first need or after a change of drawing session, and fills again
 * when the record's version differs. What changes with each draw, the places and the faces turned
 * towards an eye, goes through buffers that each thread shares among its draws. The vertex array
 * remembers attributes and index buffer, so the order of binding matters throughout.
 */
#include "engine/render/gl/drawn_mesh.h"

#include <bit>

#include "engine/canvas/draw_list.h"
#include "engine/render/gl/session.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

// Describes the buffer that is bound to GL_ARRAY_BUFFER at this moment. Bytes are scaled to
// between 0 and 1.
template <class Vertex>
void Attribute(GLuint place, GLint count, GLenum type, std::size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                          reinterpret_cast<const void*>(offset));
}

// For what each draw brings along, one for each thread that draws. It only grows, as there are hundreds of draws a
// frame and memory takes its time.
template <class Element, GLenum target>
struct DrawBuffer {
    GLuint id = 0;
    std::size_t room = 0;
    std::uint32_t session = 0;

    void Bind() {
        // An id from another session means nothing in this one. With room at 0, the next Fill of
        // anything allocates again.
        if (session != DrawingSession()) {
            glGenBuffers(1, &id);
            room = 0;
            session = DrawingSession();
        }
        glBindBuffer(target, id);
    }
    void Fill(std::span<const Element> elements) {
        Bind();
        if (elements.size() > room) {
            // Room grows to a power of two: 5 elements make room for 8, so a later 6 needs no new
            // storage.
            room = std::bit_ceil(elements.size());
            glBufferData(target, static_cast<GLsizeiptr>(room * sizeof(Element)), nullptr, GL_STREAM_DRAW);
        }
        glBufferSubData(target, 0, static_cast<GLsizeiptr>(elements.size_bytes()), elements.data());
    }
};
thread_local DrawBuffer<PlaceRows, GL_ARRAY_BUFFER> placesBuffer;
thread_local DrawBuffer<std::uint32_t, GL_ELEMENT_ARRAY_BUFFER> facesBuffer;

// All meshes take their places from the start of one buffer: a driver may translate shaders anew for other offsets.
void DescribePlaces() {
    placesBuffer.Bind();
    for (GLuint row = 0; row < 3; ++row) {
        Attribute<PlaceRows>(4 + row, 4, GL_FLOAT, row * sizeof(Vector4));
        // These attributes advance once per instance instead of once per vertex.
        glVertexAttribDivisor(4 + row, 1);
    }
}

void DescribeMeshVertex() {
    Attribute<MeshVertex>(0, 3, GL_FLOAT, offsetof(MeshVertex, position));
    Attribute<MeshVertex>(1, 3, GL_FLOAT, offsetof(MeshVertex, normal));
    Attribute<MeshVertex>(2, 4, GL_UNSIGNED_BYTE, offsetof(MeshVertex, colour));
    Attribute<MeshVertex>(3, 2, GL_FLOAT, offsetof(MeshVertex, uv));
    DescribePlaces();
}

void DescribeCanvasVertex() {
    Attribute<CanvasVertex>(0, 2, GL_FLOAT, offsetof(CanvasVertex, position));
    Attribute<CanvasVertex>(2, 4, GL_UNSIGNED_BYTE, offsetof(CanvasVertex, colour));
    Attribute<CanvasVertex>(3, 2, GL_FLOAT, offsetof(CanvasVertex, uv));
}

template <class Elements>
void Fill(GLenum target, const Elements& elements, GLenum use) {
    glBufferData(target, static_cast<GLsizeiptr>(elements.size() * sizeof(elements[0])), elements.data(), use);
}

} // namespace

DrawnMesh::DrawnMesh() : session(DrawingSession()) {
    glGenVertexArrays(1, &array);
    glGenBuffers(1, &vertices);
    glGenBuffers(1, &indices);
}

DrawnMesh::~DrawnMesh() {
    // In another session these names could belong to other objects, so they are not deleted there.
    if (session != DrawingSession()) return;
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(1, &vertices);
    glDeleteBuffers(1, &indices);
}

template <class Record>
void DrawnMesh::Use(const Record& record, void (*describeVertex)()) {
    auto& kept = record.drawn.kept;
    if (!kept || kept->session != DrawingSession()) kept = std::make_shared<DrawnMesh>();
    glBindVertexArray(kept->array);
    // The index buffer is part of the vertex array's state, and UseFacing puts facesBuffer there
    // instead. So it is set each time, even if nothing has changed.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, kept->indices);
    if (kept->isFilled && kept->version == record.version) return;
    // Has to be asked before Upload, which sets isFilled. The layout is described just once, as
    // later uploads keep the same buffers, and it relies on Upload leaving the vertex buffer
    // bound.
    const bool isFirst = !kept->isFilled;
    kept->Upload(record);
    if (isFirst) describeVertex();
}

template <class Record>
void DrawnMesh::Upload(const Record& record) {
    // A second upload shows that the record changes, so from then on the driver is told to expect
    // more.
    const GLenum use = isFilled ? GL_DYNAMIC_DRAW : GL_STATIC_DRAW;
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    Fill(GL_ARRAY_BUFFER, record.vertices, use);
    Fill(GL_ELEMENT_ARRAY_BUFFER, record.indices, use);
    // It was worked out from the old triangles. UseFacing makes it again when it is needed.
    facing.reset();
    version = record.version;
    isFilled = true;
}

void DrawnMesh::Use(const Mesh& mesh) { Use(mesh, &DescribeMeshVertex); }

GLsizei DrawnMesh::UseFacing(const Mesh& mesh, const MeshPart& part, const Vector4& eye) {
    Use(mesh);
    auto& facing = mesh.drawn.kept->facing;
    if (!facing) facing.emplace(mesh);
    const std::span<const std::uint32_t> corners = facing->Find(mesh, part, eye);
    // Takes the place of the mesh's own indices in the bound vertex array, so the draw that
    // follows starts at offset 0.
    facesBuffer.Fill(corners);
    return static_cast<GLsizei>(corners.size());
}

void DrawnMesh::Use(const CanvasDrawList& list) { Use(list, &DescribeCanvasVertex); }

void DrawnMesh::SetPlaces(std::span<const PlaceRows> places) { placesBuffer.Fill(places); }

} // namespace engine
