#include "engine/render/wake.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/math/colours.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float step = 0.7f;    // metres from one mark to the next
constexpr float jump = 5;       // metres that no hull moves in a frame
constexpr float slowing = 0.9f; // a second, of a wave that runs away from its hull

Vector2 Flat(const Vector3& direction) { return {direction.x, direction.z}; }
Vector2 RightOf(const Vector2& ahead) { return {ahead.y, -ahead.x}; }

} // namespace

Wake::Wake() { castsShadow = false; }

void Wake::OnDisabled() {
    Renderer::OnDisabled();
    marks.clear();
}

void Wake::OnLateFrame() {
    for (Mark& mark : marks) mark.age += Time::delta;
    if (Time::delta > 0) Follow();
    while (marks.size() > 1 && marks.back().age > lifetime) marks.pop_back();
    MarkReshaped();
}

void Wake::Follow() {
    const Vector2 place = Flat(Position()), ahead = glm::normalize(Flat(transform->Forward()));
    if (!marks.empty() && glm::distance(place, marks.front().place) > jump) marks.clear();
    if (marks.empty()) marks.push_front({place, ahead, 0, 0});
    const Mark last = marks.front();
    const Vector2 moved = place - last.place;
    const float speed = std::lerp(last.speed, glm::dot(moved, ahead) / Time::delta, std::min(Time::delta * 6, 1.0f));
    const Mark now{place, ahead, last.way + glm::length(moved), speed};
    if (marks.size() > 1 && now.way - marks[1].way < step) marks.pop_front();
    marks.push_front(now);
}

const Mesh* Wake::Shape(const View&) {
    if (marks.size() < 2) return nullptr;
    mesh.vertices.clear();
    mesh.indices.clear();
    AddChurn();
    AddWave(-1);
    AddWave(1);
    mesh.parts = {{0, static_cast<std::uint32_t>(mesh.indices.size())}};
    ++mesh.version;
    return &mesh;
}

void Wake::AddWave(float side) {
    const std::size_t first = mesh.vertices.size();
    for (const Mark& mark : marks) {
        const Vector2 outwards = RightOf(mark.ahead) * side;
        const float away = hullWidth * 0.4f + std::abs(mark.speed) * spread * mark.age / (1 + slowing * mark.age);
        const float start = mark.speed < 0 ? -stern : bow;
        AddRow(mark, mark.ahead * start + outwards * away, outwards * (0.6f + 0.45f * mark.age), side);
    }
    JoinRows(first);
}

void Wake::AddChurn() {
    const std::size_t first = mesh.vertices.size();
    for (const Mark& mark : marks) {
        const float halfWidth = hullWidth * (0.47f + 0.14f * mark.age);
        AddRow(mark, mark.ahead * -stern, RightOf(mark.ahead) * halfWidth, 0);
    }
    JoinRows(first);
}

void Wake::AddRow(const Mark& mark, const Vector2& middle, const Vector2& toEdge, float side) {
    const float strength = std::min(std::abs(mark.speed) / fullSpeed, 1.0f);
    const float fresh = std::max(1 - mark.age / lifetime, 0.0f);
    const float isWave = side == 0 ? 0 : 1;
    const float ragged = 0.75f + 0.5f * std::abs(glm::fract(mark.way * 0.23f + side * 0.3f) - 0.5f);
    for (const float across : {-1.0f, 1.0f}) {
        const Vector2 place = mark.place + middle + toEdge * (across * ragged);
        mesh.vertices.push_back({{place.x, 0, place.y},
                                 {0, 1, 0},
                                 Pack({fresh, isWave, 0, strength}),
                                 {across, mark.way + side * 3}}); // else both sides would look the same
    }
}

void Wake::JoinRows(std::size_t firstVertex) {
    for (auto left = static_cast<std::uint32_t>(firstVertex); left + 3 < mesh.vertices.size(); left += 2) {
        mesh.indices.insert(mesh.indices.end(), {left, left + 1, left + 3, left, left + 3, left + 2});
    }
}

Bounds Wake::FindWorldBounds() const {
    if (marks.empty()) return {Position(), {}};
    Vector2 low = marks.front().place, high = low;
    for (const Mark& mark : marks) {
        low = glm::min(low, mark.place);
        high = glm::max(high, mark.place);
    }
    const float margin = bow + stern + fullSpeed * 2 * spread * lifetime;
    return Bounds::Between({low.x - margin, -margin, low.y - margin}, {high.x + margin, margin, high.y + margin});
}

void Wake::Describe(TypeBuilder<Wake>& type) {
    type.Base<Renderer>();
    type.Fields<&Wake::bow, &Wake::stern, &Wake::hullWidth, &Wake::spread, &Wake::fullSpeed, &Wake::lifetime>();
}

} // namespace engine
