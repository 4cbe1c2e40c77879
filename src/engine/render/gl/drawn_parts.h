#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/math/bounds.h"
#include "engine/math/vectors.h"

namespace engine {

class Material;
class Mesh;
class Program;
class Renderer;
class Texture;
struct FrameBlock;
struct View;

// Materials of this queue and later ones are drawn from the back, over what is solid.
constexpr int firstTransparentQueue = 2450;
bool IsSolid(const Renderer& renderer); // by its first part

constexpr std::string_view seaShader = "sea";

// A part of a renderer that is drawn in one go.
struct DrawnPart {
    const Mesh* mesh = nullptr;
    const Material* material = nullptr;
    const Texture* picture = nullptr;
    std::uint32_t index = 0; // among the mesh's parts
    bool isMirrored = false; // its corners run the other way round
    bool isNearLamps = false;
    bool isNearShadows = false;
    bool isYielding = false; // nearer to the camera than that likes, so that it gives way to what is behind
    bool isPlain = false;    // as its mesh says
    int queue = 0;
    int sortingLayer = 0;
    int sortingOrder = 0;
    float distance = 0;
    std::array<Vector4, 3> rows{}; // of the matrix that places it in the world
    Vector4 eye{0, 0, 0, 0};       // in its own space; w: 0 for a direction
    std::uint32_t version = 0;     // grows whenever the mesh, the material or the picture changes

    glm::mat4 Placement() const;
    Bounds WorldBounds() const;
    bool operator==(const DrawnPart&) const = default;

    // Water comes after the sky, and before all that is sorted by hand.
    bool IsSorted() const { return queue >= 2500; }
    // What is plain hides what comes later, so the uppermost of it comes first.
    auto PlaceInOrder() const {
        return std::tuple(IsSorted(), sortingLayer, sortingOrder, isPlain ? -queue : queue, -distance);
    }
    auto Kind() const {
        return std::tuple(material, isNearLamps, isNearShadows, isYielding, mesh, picture, index, isMirrored);
    }
};

// Adds the parts of what a view sees in that light.
void Collect(const View& view, const FrameBlock& light, std::vector<DrawnPart>& solid,
             std::vector<DrawnPart>& transparent);

// Kinds stay together, and those with the nearest thing come first: what they hide is never lit. What the shadow map
// matters to comes last, as the device may still draw that.
void SortSolid(std::vector<DrawnPart>& parts);
// Neighbours of one kind are drawn together.
void DrawParts(std::span<const DrawnPart> parts);
// The same for one, in steps. Any thread with a drawing context can do the last.
const Program& ProgramOf(const DrawnPart& part);
void BindLook(const DrawnPart& part);
void DrawWith(const Program& program, const DrawnPart& part);
// That take every shader which content has for the scene.
std::vector<DrawnPart> SampleParts();
// Only how far away they are, for shadows.
void DrawDepth(std::span<const DrawnPart> parts);

} // namespace engine
