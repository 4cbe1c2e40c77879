/*
 * Builds meshes from lists of simple bodies. Make turns a shape into corners and triangles that
 * fill about one metre around the origin, and Append shapes, scales and places each copy of it in
 * the mesh. AddShapes does so material by material, one mesh part for each, then updates the mesh
 * and colours the faces that look up. ShapeMesh runs all this whenever its data is read, and
 * AddShapeAssets registers a mesh of default settings for each kind.
 */
#include "engine/render/shapes.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/math/colours.h"
#include "engine/math/noise.h"
#include "engine/math/rotations.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/number_check.h"

namespace engine {
namespace {

using Faces = std::vector<std::uint32_t>;

// Corners and triangles of one body within a cube of one metre around the origin.
struct Form {
    std::vector<Vector3> corners;
    Faces faces;

    // The numbers count from this form's first corner; Append shifts them to their place in the
    // mesh.
    void Add(std::initializer_list<std::uint32_t> triangles) { faces.insert(faces.end(), triangles); }
    // A four-sided face, clockwise.
    void AddQuad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) { Add({a, b, c, a, c, d}); }
};

// A point of an outline that is turned about the vertical axis.
struct Ring {
    float radius;
    float height;
};

// From the lowest ring to the highest. Rings without a radius are single corners; the ends are closed.
Form Turn(std::vector<Ring> outline, int sides) {
    // An extra point at the same height closes an open end with a flat lid, so a cylinder's two
    // rings become four. The outline must not be empty.
    if (outline.front().radius > 0) outline.insert(outline.begin(), {0, outline.front().height});
    if (outline.back().radius > 0) outline.push_back({0, outline.back().height});
    Form body;
    body.corners.reserve(outline.size() * static_cast<std::size_t>(sides));
    body.faces.reserve(6 * body.corners.capacity());
    std::vector<std::uint32_t> starts;
    for (const Ring& ring : outline) {
        starts.push_back(static_cast<std::uint32_t>(body.corners.size()));
        const int count = ring.radius > 0 ? sides : 1;
        for (int side = 0; side < count; ++side) {
            // The half step turns flat sides towards the axes: four sides have their corners at
            // 45, 135, 225 and 315 degrees.
            const float angle = (side + 0.5f) * glm::two_pi<float>() / sides;
            body.corners.emplace_back(std::sin(angle) * ring.radius, ring.height, std::cos(angle) * ring.radius);
        }
    }
    const auto corner = [&](std::size_t ring, int side) {
        // The remainder joins the last side to the first. A ring without a radius has one corner,
        // which serves every side.
        return starts[ring] + (outline[ring].radius > 0 ? static_cast<std::uint32_t>(side % sides) : 0);
    };
    for (std::size_t ring = 0; ring + 1 < outline.size(); ++ring) {
        for (int side = 0; side < sides; ++side) {
            const auto low = corner(ring, side), lowNext = corner(ring, side + 1);
            const auto high = corner(ring + 1, side), highNext = corner(ring + 1, side + 1);
            // At a single corner one of the two triangles would have no area, so it is left out. A
            // cylinder of 12 sides gets 12 triangles for each lid and 24 for its wall, 48 in all.
            if (low != lowNext) body.Add({low, lowNext, high});
            if (high != highNext) body.Add({high, lowNext, highNext});
        }
    }
    return body;
}

Form MakeBox() {
    Form box;
    for (int corner = 0; corner < 8; ++corner) {
        // Each bit of the number chooses an end of one axis: corner 5 is binary 101, so x and z
        // are 0.5 and y is -0.5. The faces below rely on this numbering.
        box.corners.emplace_back((corner & 1) - 0.5f, (corner >> 1 & 1) - 0.5f, (corner >> 2) - 0.5f);
    }
    box.AddQuad(0, 2, 3, 1);
    box.AddQuad(5, 7, 6, 4);
    box.AddQuad(4, 6, 2, 0);
    box.AddQuad(1, 3, 7, 5);
    box.AddQuad(2, 6, 7, 3);
    box.AddQuad(4, 0, 1, 5);
    return box;
}

// Half a circle from below to above, with so many steps.
std::vector<Ring> RoundOutline(int steps) {
    std::vector<Ring> outline;
    for (int step = 0; step <= steps; ++step) {
        const float angle = glm::pi<float>() * step / steps;
        const bool isEnd = step == 0 || step == steps;
        // The ends are set to 0 because the sine of a rounded pi isn't exactly 0, and Turn would
        // take the tiny radius for a full ring.
        outline.push_back({isEnd ? 0 : std::sin(angle) / 2, -std::cos(angle) / 2});
    }
    return outline;
}

// In so many rows of squares.
Form MakePlane(int rows) {
    Form body;
    const auto count = static_cast<std::uint32_t>(rows) + 1;
    for (std::uint32_t i = 0; i < count * count; ++i) {
        body.corners.push_back(
            {static_cast<float>(i / count) / rows - 0.5f, 0, static_cast<float>(i % count) / rows - 0.5f});
        // Corners in the last row or column begin no square. Two rows make 9 corners but 4
        // squares.
        if (i / count == count - 1 || i % count == count - 1) continue;
        for (const std::uint32_t corner : {0u, 1u, count + 1, 0u, count + 1, count}) body.faces.push_back(i + corner);
    }
    return body;
}

Form MakeCapsule(int sides, const Vector3& size) {
    // The share of the height that each round end takes, so that it is still round after scaling:
    // a size of 1 × 4 gives 0.125, which is half a metre, as much as the radius. A body wider than
    // high becomes a ball.
    const float cap = std::min(1.0f, size.x / size.y) / 2;
    auto outline = RoundOutline(5);
    // Squeezes each half of the ball and moves it to its end. Five steps leave no ring at height
    // 0, so every ring belongs clearly to one half.
    for (Ring& ring : outline) ring.height = ring.height * 2 * cap + (ring.height < 0 ? cap - 0.5f : 0.5f - cap);
    return Turn(outline, sides);
}

// A ball whose eight parts are moved into the corners of a box.
Form MakeRoundedBox(const Vector3& size) {
    const float radius = std::min({size.x, size.y, size.z}) * 0.2f;
    Form body = Turn(RoundOutline(5), 8);
    for (Vector3& corner : body.corners) {
        // With eight sides and five steps only the two poles have coordinates of 0. They stay in
        // the middle of their face, while every other corner moves into one of the eight corners
        // of the box.
        const Vector3 towards = glm::sign(corner);
        const Vector3 flat = glm::max(size / 2.0f - radius, Vector3(0));
        // Works in metres and divides by the size, because Append multiplies by it again. In a box
        // of 2 × 1 × 1 the radius is 0.2, and the upper pole comes to (0.2 + 0.3) / 1 = 0.5, the
        // top of the box.
        corner = (corner * 2.0f * radius + towards * flat) / size;
    }
    return body;
}

Form MakeRoof() {
    Form roof;
    roof.corners = {{-0.5f, -0.5f, -0.5f}, {0.5f, -0.5f, -0.5f}, {0, 0.5f, -0.5f},
                    {-0.5f, -0.5f, 0.5f},  {0.5f, -0.5f, 0.5f},  {0, 0.5f, 0.5f}};
    // The two gables; the ridge runs along z from corner 2 to corner 5.
    roof.Add({0, 2, 1, 4, 5, 3});
    roof.AddQuad(3, 5, 2, 0);
    roof.AddQuad(1, 2, 5, 4);
    roof.AddQuad(3, 0, 1, 4);
    return roof;
}

// Ribs from the flat stern to the pointed, rising bow; each has five corners from the left rim over the keel to the
// right one.
Form MakeShip() {
    struct Rib {
        float z, width, rim, keel;
    };
    constexpr Rib ribs[] = {{-0.5f, 0.36f, 0.2f, -0.42f}, {-0.25f, 0.47f, 0.16f, -0.5f}, {0.05f, 0.5f, 0.17f, -0.5f},
                            {0.3f, 0.36f, 0.27f, -0.46f}, {0.45f, 0.13f, 0.41f, -0.3f},  {0.5f, 0.01f, 0.5f, 0.1f}};
    Form hull;
    for (const Rib& rib : ribs) {
        // The bend of the side lies three tenths of the way from keel to rim: at the stern -0.42 +
        // 0.62 × 0.3 = -0.234.
        const float chine = rib.keel + (rib.rim - rib.keel) * 0.3f;
        hull.corners.insert(hull.corners.end(), {{-rib.width, rib.rim, rib.z},
                                                 {-rib.width * 0.7f, chine, rib.z},
                                                 {0, rib.keel, rib.z},
                                                 {rib.width * 0.7f, chine, rib.z},
                                                 {rib.width, rib.rim, rib.z}});
    }
    const auto count = static_cast<std::uint32_t>(std::size(ribs));
    for (std::uint32_t rib = 0; rib + 1 < count; ++rib) {
        const std::uint32_t here = rib * 5, next = here + 5;
        for (std::uint32_t side = 0; side < 4; ++side) {
            hull.AddQuad(here + side, here + side + 1, next + side + 1, next + side);
        }
        // Joins the left and right rims of both ribs as a deck.
        hull.AddQuad(here, next, next + 4, here + 4);
    }
    // Closes the stern, whose five corners are the first in the list.
    hull.Add({0, 4, 1, 1, 4, 3, 1, 3, 2});
    return hull;
}

// Half a ring that stands on its open ends, as thick as its box is deep.
Form MakeArch(int sides, const Vector3& size) {
    constexpr int steps = 10;
    // Divides by the size so that the ring is equally thick both ways once it is scaled: 4 × 2 ×
    // 0.5 gives 0.125 and 0.25, each half a metre. The limits keep the inner edge from crossing
    // the middle.
    const Vector2 thickness = glm::min(Vector2(size.z) / Vector2(size.x, size.y), Vector2(0.5f, 1));
    Form arch;
    for (int step = 0; step <= steps; ++step) {
        const float along = glm::pi<float>() * step / steps;
        for (int side = 0; side < sides; ++side) {
            const float around = (side + 0.5f) * glm::two_pi<float>() / sides;
            // Runs from 0 at the outer edge to minus the thickness at the inner one, so the arch
            // grows inwards and stays within its box.
            const Vector2 outwards = (std::cos(around) - 1) / 2 * thickness;
            arch.corners.emplace_back(-std::cos(along) * (0.5f + outwards.x), std::sin(along) * (1 + outwards.y) - 0.5f,
                                      std::sin(around) / 2);
        }
    }
    const auto count = static_cast<std::uint32_t>(sides);
    for (std::uint32_t corner = 0; corner < steps * count; ++corner) {
        // The last corner of a ring goes on to the first of the same ring: with 6 sides, 5 is
        // followed by 0.
        const std::uint32_t next = corner % count + 1 == count ? corner + 1 - count : corner + 1;
        arch.AddQuad(corner, next, next + count, corner + count);
    }
    return arch;
}

// From one end to the other, with rings between them where chance shall move something.
Form MakeColumn(float upperRadius, int sides, const Shape& shape) {
    const float slenderness = shape.size.y / std::max(shape.size.x, 0.001f);
    // A rough column gets two steps for each time its height holds its width, from 2 to 7: 2
    // metres by 0.5 would give 8 and gets 7. A smooth one has straight sides and needs no rings
    // between.
    const int steps = shape.roughness > 0 ? std::clamp(static_cast<int>(slenderness * 2), 2, 7) : 1;
    std::vector<Ring> outline;
    for (int step = 0; step <= steps; ++step) {
        // The last step gives exactly 1, so a cone's upper radius is exactly 0 and Turn makes a
        // single tip of it.
        const float height = static_cast<float>(step) / static_cast<float>(steps);
        outline.push_back({std::lerp(0.5f, upperRadius, height), height - 0.5f});
    }
    return Turn(outline, sides);
}

void Roughen(Form& body, float roughness, int seed) {
    for (std::size_t index = 0; index < body.corners.size(); ++index) {
        Vector3& corner = body.corners[index];
        // Depends on nothing but the seed and the corner's number, so the same shape always gets
        // the same dents.
        const auto chance = [&](int which) { return Speckle(seed + which, static_cast<int>(index)) - 0.5f; };
        // One factor for x and z moves a corner straight away from the axis or towards it, without
        // twisting the body.
        const float width = 1 + roughness * chance(0);
        corner = {corner.x * width, corner.y + roughness * 0.2f * chance(1), corner.z * width};
    }
}

Form MakeRock(int sides, int seed) {
    Form rock = Turn(RoundOutline(4), sides);
    for (std::size_t index = 0; index < rock.corners.size(); ++index) {
        // Scales the whole corner, which moves it along its line through the middle.
        rock.corners[index] *= 0.72f + 0.28f * Speckle(seed, static_cast<int>(index));
    }
    return rock;
}

Form Make(const Shape& shape) {
    // Fewer than three sides can't enclose a body, so smaller numbers, 0 among them, mean the
    // usual count of the kind.
    const auto sides = [&](int usual) { return shape.sides >= 3 ? shape.sides : usual; };
    const Vector3 size = glm::max(shape.size, Vector3(0.001f)); // they divide by it
    switch (shape.kind) {
        case ShapeKind::BOX:
            return MakeBox();
        case ShapeKind::ROUNDED_BOX:
            return MakeRoundedBox(size);
        case ShapeKind::SPHERE:
            return Turn(RoundOutline(sides(12) / 2), sides(12));
        case ShapeKind::CYLINDER:
            return MakeColumn(0.5f, sides(12), shape);
        case ShapeKind::CONE:
            return MakeColumn(0, sides(12), shape);
        case ShapeKind::CAPSULE:
            return MakeCapsule(sides(12), size);
        case ShapeKind::PLANE:
            return MakePlane(sides(1));
        case ShapeKind::ROOF:
            return MakeRoof();
        case ShapeKind::HULL:
            return MakeShip();
        case ShapeKind::ROCK:
            return MakeRock(sides(7), shape.seed);
        case ShapeKind::ARCH:
            return MakeArch(sides(6), size);
    }
    return {};
}

void Append(const Shape& shape, int copy, Mesh& mesh) {
    Form body = Make(shape);
    // Chance takes seeds from here and the one after it, so steps of 31 give each copy dents of
    // its own.
    if (shape.roughness > 0) Roughen(body, shape.roughness, shape.seed + copy * 31);
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    // Spreads the copies evenly around the vertical axis: the second of four is turned by 90
    // degrees.
    const Quaternion turn = FromEuler({0, 360.0f * static_cast<float>(copy) / static_cast<float>(shape.copies), 0});
    const Quaternion rotation = turn * FromEuler(shape.rotation);
    for (Vector3 corner : body.corners) {
        // From 1 at the foot to taper at the top: a taper of 0.5 gives 0.75 at half height. It
        // relies on heights from -0.5 to 0.5, so it has to come before the scaling.
        const float width = 1 + (shape.taper - 1) * (corner.y + 0.5f);
        corner *= Vector3(width, 1, width);
        MeshVertex vertex;
        // Taken before the scaling, so the texture lies over the body as seen from above, whatever
        // its size.
        vertex.uv = {corner.x + 0.5f, corner.z + 0.5f};
        corner *= shape.size;
        // The position is turned as well, so copies stand in a ring around the mesh's origin
        // rather than all in one place.
        vertex.position = turn * shape.position + rotation * corner;
        // Points away from the body's middle. A corner right at the middle has no direction, and
        // normalising it would divide by zero.
        vertex.normal = glm::length(corner) > 0 ? rotation * glm::normalize(corner) : up;
        vertex.colour = Pack(shape.colour);
        mesh.vertices.push_back(vertex);
    }
    for (const std::uint32_t corner : body.faces) mesh.indices.push_back(first + corner);
}

// What was there before has no part in these blend shapes.
void AddSlides(const std::vector<Vector3>& slides, std::size_t firstVertex, Mesh& mesh) {
    for (std::size_t index = 0; index < mesh.blendShapes.size(); ++index) {
        auto& offsets = mesh.blendShapes[index].offsets;
        // The first resize fills up for vertices from before this shape, the second for its own:
        // with 8 old and 8 new ones, entries 8 to 15 get the slide. Each list then matches the
        // vertex count.
        offsets.resize(firstVertex, Vector3(0));
        offsets.resize(mesh.vertices.size(), index < slides.size() ? slides[index] : Vector3(0));
    }
}

} // namespace

void Shape::CheckNumbers(const DataAsset& asset) {
    CheckNumber(asset, "sides", sides, 0, 1000, 0);
    CheckNumber(asset, "copies", copies, 1, 1000, 1);
    CheckNumber(asset, "material", material, 0, 100, 0);
}

void AddShapes(const std::vector<Shape>& shapes, Mesh& mesh) {
    // Faces that are in the mesh already get an alpha of 0, which keeps them from being recoloured
    // below.
    std::vector<Colour> tops(mesh.indices.size() / 3, {0, 0, 0, 0}); // of each face
    int partCount = 1;
    for (const Shape& shape : shapes) {
        partCount = std::max(partCount, shape.material + 1);
        // The count has to be final before any vertex is added, since AddSlides fills just the
        // blend shapes that exist.
        mesh.blendShapes.resize(std::max(mesh.blendShapes.size(), shape.slides.size()));
    }
    for (int part = 0; part < partCount; ++part) {
        // The first part starts at 0 and so takes in the triangles that were there before; the
        // others start at the present end.
        MeshPart made{part == 0 ? 0 : static_cast<std::uint32_t>(mesh.indices.size())};
        for (const Shape& shape : shapes) {
            if (shape.material != part) continue;
            // One plain shape makes its whole part plain.
            made.isPlain |= shape.isPlain;
            const std::size_t firstVertex = mesh.vertices.size();
            for (int copy = 0; copy < shape.copies; ++copy) Append(shape, copy, mesh);
            AddSlides(shape.slides, firstVertex, mesh);
            // Only the new entries get this shape's colour; resize leaves the earlier ones alone.
            tops.resize(mesh.indices.size() / 3, shape.top);
        }
        made.indexCount = static_cast<std::uint32_t>(mesh.indices.size()) - made.firstIndex;
        // A part is added even when no shape uses its material, so that places in the list match
        // material numbers: materials 0 and 2 make three parts, the middle one with no indices.
        mesh.parts.push_back(made);
    }
    // Comes before the colouring, which reads the normals. The loop also relies on the triangles
    // keeping their order.
    mesh.Update();
    for (std::size_t face = 0; face < tops.size(); ++face) {
        MeshVertex& last = mesh.vertices[mesh.indices[face * 3 + 2]];
        // A normal with y above 0.6 leans less than about 53 degrees from straight up. The colour
        // goes to the third corner of the face alone.
        if (tops[face].a > 0 && last.normal.y > 0.6f) last.colour = Pack(tops[face]);
    }
}

ShapeMesh::ShapeMesh(std::vector<Shape> shapes) : shapes(std::move(shapes)) { OnRead(); }

void ShapeMesh::OnRead() {
    // AddShapes appends, so reading the data a second time would double the mesh without this.
    vertices.clear();
    indices.clear();
    parts.clear();
    blendShapes.clear();
    // Set before AddShapes, because that calls Update.
    isFaceted = true;
    // Copies and material decide how often AddShapes loops, so they are checked first.
    for (Shape& shape : shapes) shape.CheckNumbers(*this);
    AddShapes(shapes, *this);
}

void AddShapeAssets() {
    for (const auto& [name, kind] : EnumTableOf<ShapeKind>().members) {
        std::string address = "shapes/";
        // Setting this bit turns an ASCII capital into a small letter: ROUNDED_BOX becomes
        // "shapes/rounded-box". The underscore is handled apart, as the bit would make a control
        // character of it.
        for (const char letter : name) address += letter == '_' ? '-' : static_cast<char>(letter | 0x20);
        Shape shape;
        shape.kind = static_cast<ShapeKind>(kind);
        Assets::Add(address, std::make_unique<ShapeMesh>(std::vector{shape}));
    }
}

void Shape::Describe(TypeBuilder<Shape>& type) {
    type.Fields<&Shape::kind, &Shape::position, &Shape::rotation, &Shape::size, &Shape::colour, &Shape::top,
                &Shape::taper, &Shape::roughness, &Shape::sides, &Shape::seed, &Shape::copies, &Shape::material,
                &Shape::isPlain, &Shape::slides>();
}

void ShapeMesh::Describe(TypeBuilder<ShapeMesh>& type) {
    type.Base<DataAsset>();
    type.Fields<&ShapeMesh::shapes>();
}

} // namespace engine
