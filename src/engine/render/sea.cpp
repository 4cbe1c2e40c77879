#include "engine/render/sea.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <vector>

#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr float widest = 4096; // side of the squares that the surface is cut from, in metres
constexpr float finest = 1.7f; // longest side of the smallest triangles
constexpr float fineness = 14; // how many of its longest sides a triangle is away
constexpr float hazy = 800;    // metres from which on triangles may be wider still

// Numbers from -1 to 1 that belong to a place.
Vector2 ChanceAt(const Vector2& place) {
    const auto number = [](float along) { return static_cast<std::uint32_t>(static_cast<std::int32_t>(along * 16)); };
    std::uint32_t chance = (number(place.x) * 0x9e3779b1u ^ number(place.y)) * 0x85ebca6bu;
    chance = (chance ^ chance >> 15) * 0xc2b2ae35u;
    return Vector2(chance >> 20, chance >> 8 & 0xfff) / 2048.0f - 1.0f;
}

// Cuts the surface that a view sees into triangles which lie still in the world and grow with their distance. A
// triangle is halved across its longest side, together with its neighbour there: both ask the same about the same
// middle. What is new begins in line with the old and takes its own form as the camera comes nearer, so that nothing
// jumps.
class SurfaceCut {
public:
    SurfaceCut(const View& view, Mesh& mesh) : view(view), mesh(mesh) {
        mesh.vertices.clear();
        mesh.indices.clear();
        openIndices.clear();
        isTaken.clear();
        foam.clear();
        ParticleSystem::AddFoam(foam);
        Vector2 low(1e9f), high(-1e9f);
        for (const Foam& patch : foam) {
            low = glm::min(low, patch.middle - patch.radius);
            high = glm::max(high, patch.middle + patch.radius);
        }
        foamArea = {low.x, low.y, high.x - low.x, high.y - low.y};
        const Vector2 middle = glm::round(Vector2(view.position.x, view.position.z) / widest) * widest;
        for (const Vector2 side : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)}) {
            const Corner inner = Add(middle, middle), outer = Add(middle + side * widest, middle + side * widest);
            const Vector2 right = middle + Vector2(side.x, 0) * widest, left = middle + Vector2(0, side.y) * widest;
            Halve({inner, outer, Add(right, right)}, widest * glm::root_two<float>(), {}, 1, false);
            Halve({outer, inner, Add(left, left)}, widest * glm::root_two<float>(), {}, 1, false);
        }
        const auto busy = static_cast<std::uint32_t>(mesh.indices.size());
        mesh.parts = {{0, busy}, {busy, static_cast<std::uint32_t>(openIndices.size()), true}};
        mesh.indices.insert(mesh.indices.end(), openIndices.begin(), openIndices.end());
        ++mesh.version;
    }

private:
    struct Corner {
        Vector2 place; // before it is moved out of line
        std::uint32_t index;
    };
    using Corners = std::array<Corner, 3>; // the longest side runs from the first to the second
    struct Face {
        Vector2 centre, chance;
    };

    // Longest side of the triangles that are fine enough there.
    float Enough(const Vector2& place) const {
        const float away = glm::distance(Vector3(place.x, 0, place.y), view.position);
        const float enough = away * (1 + away / hazy) / fineness;
        if (enough >= finest) return enough;
        return std::max(finest / (1 + FoamAt(place)), enough);
    }

    Corner Add(const Vector2& place, const Vector2& shown) {
        mesh.vertices.emplace_back().position = {shown.x, 0, shown.y};
        isTaken.push_back(false);
        return {place, static_cast<std::uint32_t>(mesh.vertices.size() - 1)};
    }
    Vector2 Shown(const Corner& corner) const {
        const Vector3& position = mesh.vertices[corner.index].position;
        return {position.x, position.z};
    }

    // whole is the triangle that this one was a half of, and share how far it has become itself.
    void Halve(const Corners& corners, float length, const Face& whole, float share, bool isOpen) {
        const auto& [first, second, right] = corners;
        const Vector2 middle = (first.place + second.place) * 0.5f;
        if (!view.Sees({middle.x, 0, middle.y}, length * 0.5f + 2)) return;
        if (!isOpen && length > 3 * finest) isOpen = !IsBusy(middle, length * 0.5f + 1);
        const Face face{(Shown(first) + Shown(second) + Shown(right)) / 3.0f, ChanceAt((middle + right.place) * 0.5f)};
        const float enough = Enough(middle);
        if (length <= enough) {
            return Keep({first.index, second.index, right.index}, isOpen ? openIndices : mesh.indices,
                        {glm::mix(whole.centre, face.centre, share), glm::mix(whole.chance, face.chance, share)});
        }
        const float half = length * glm::one_over_root_two<float>();
        const float grown = std::min((length - enough) / (length - half), 1.0f);
        const Vector2 inLine = (Shown(first) + Shown(second)) * 0.5f;
        const Vector2 moved = middle + ChanceAt(middle) * (enough * 0.19f);
        const Corner between = Add(middle, glm::mix(inLine, moved, grown));
        Halve({right, first, between}, half, face, grown, isOpen);
        Halve({second, right, between}, half, face, grown, isOpen);
    }

    bool IsBusy(const Vector2& middle, float reach) const {
        return std::ranges::any_of(view.busyWater, [&](const Rect& area) {
            return glm::distance(glm::clamp(middle, area.Min(), area.Max()), middle) < reach;
        });
    }

    float FoamAt(const Vector2& place) const {
        if (!foamArea.Contains(place)) return 0;
        float strength = 0;
        for (const Foam& patch : foam) {
            const Vector2 away = (place - patch.middle) / patch.radius;
            const float near = std::max(1 - glm::dot(away, away), 0.0f);
            strength += patch.strength * near;
        }
        return std::min(strength, 1.0f);
    }

    // A face is lit by what its last corner says, so no two faces share that one.
    void Keep(std::array<std::uint32_t, 3> corners, std::vector<std::uint32_t>& indices, const Face& face) {
        for (int turn = 0; turn < 3 && isTaken[corners[2]]; ++turn) {
            std::rotate(corners.begin(), corners.begin() + 1, corners.end());
        }
        if (isTaken[corners[2]]) corners[2] = Add({}, Shown({{}, corners[2]})).index;
        isTaken[corners[2]] = true;
        MeshVertex& last = mesh.vertices[corners[2]];
        last.normal = {face.centre.x, FoamAt(face.centre), face.centre.y};
        last.uv = face.chance;
        indices.insert(indices.end(), corners.begin(), corners.end());
    }

    const View& view;
    Mesh& mesh;
    Rect foamArea;
    // Kept from frame to frame for their memory.
    static inline std::vector<std::uint32_t> openIndices;
    static inline std::vector<bool> isTaken;
    static inline std::vector<Foam> foam;
};

Vector4 Wave(float steepness, float wavelength, float speed, float turn, float seconds) {
    if (wavelength < 8) return {0, 0, 0, 0};
    const float angle = (2 * turn - 1) * glm::pi<float>();
    const float k = glm::two_pi<float>() / wavelength;
    return {std::cos(angle) * k, std::sin(angle) * k, -seconds * speed * glm::two_pi<float>(), steepness / k};
}

} // namespace

std::array<Vector4, 4> Sea::Waves() {
    const ShaderValues& global = GlobalShaderValues();
    const float steepness = global.GetFloat("_WaveSteepness"), wavelength = global.GetFloat("_WaveLength");
    const float speed = global.GetFloat("_WaveSpeed"), seconds = global.GetFloat("_GameTime");
    const Vector4 turns = global.GetVector("_WaveDirections");
    return {Wave(steepness, wavelength, speed, turns.x, seconds),
            Wave(steepness, wavelength * 2, speed * 0.9f, turns.y, seconds),
            Wave(steepness * 0.75f, wavelength * 4, speed * 0.8f, turns.z, seconds),
            Wave(steepness * 0.5f, wavelength * 6, speed * 0.7f, turns.w, seconds)};
}

float Sea::Height(const Vector3& position, float strength) {
    float height = 0;
    for (const Vector4& wave : Waves()) {
        height += wave.w * std::sin(position.x * wave.x + position.z * wave.y + wave.z);
    }
    return height * strength;
}

Vector3 Sea::Normal(const Vector3& position, float strength) {
    Vector2 slope{0, 0};
    for (const Vector4& wave : Waves()) {
        slope += Vector2(wave) * wave.w * std::cos(position.x * wave.x + position.z * wave.y + wave.z);
    }
    return glm::normalize(Vector3(-slope.x * strength, 1, -slope.y * strength));
}

// The second part is open water, where nothing shows through and no shadow falls.
const Mesh* Sea::Shape(const View& view) {
    static Mesh mesh;
    mesh.isFaceted = true;
    SurfaceCut(view, mesh);
    return &mesh;
}

// It follows every camera, so that none can look past it.
Bounds Sea::FindWorldBounds() const { return {{0, 0, 0}, {1e6f, 20, 1e6f}}; }

void Sea::OnFrame() {
    if (keepsTime) GlobalShaderValues().SetFloat("_GameTime", static_cast<float>(std::fmod(Time::now, 1000)));
}

void Sea::Describe(TypeBuilder<Sea>& type) {
    type.Base<Renderer>();
    type.Fields<&Sea::keepsTime>();
}

} // namespace engine
