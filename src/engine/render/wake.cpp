#include "engine/render/wake.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float step = 0.7f;    // metres from one mark to the next
constexpr float jump = 5;       // metres that no hull moves in a frame
constexpr float slowing = 0.6f; // a second, of a wave that runs away from its hull

// A place on one side of the waterline, where foam begins.
struct Source {
    float aside;  // from 0 in the middle to 1 where the hull is widest
    float along;  // from -1 at the stern to 1 at the bow
    float drift;  // aside, as a share of that of the waves from the bow
    float foam;   // how thick it begins
    float fading; // how much sooner it thins out than evenly
};

// From the outer edge of the wave to the middle of the stern.
constexpr Source sources[] = {{0.45f, 1, 1.15f, 0, 1}, {0.2f, 1, 1, 1.1f, 0.8f},       {0.75f, 0.6f, 0.75f, 0.5f, 3},
                              {1, 0, 0.45f, 0.6f, 6},  {0.95f, -0.5f, 0.32f, 0.6f, 5}, {0.74f, -1, 0.22f, 0.6f, 2.5f},
                              {0, -1, 0, 1.1f, 1.4f}};
constexpr std::uint32_t lastSource = std::size(sources) - 1, across = 2 * lastSource + 1;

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
    for (const Mark& mark : marks) AddRow(mark);
    JoinRows();
    ++mesh.version;
    return &mesh;
}

void Wake::AddRow(const Mark& mark) {
    const Vector3 scale = transform->Scale();
    const float strength = std::min(std::abs(mark.speed) / fullSpeed, 1.0f);
    const float left = std::max(1 - mark.age / lifetime, 0.0f);
    const float away = std::abs(mark.speed) * spread * mark.age / (1 + slowing * mark.age);
    for (std::uint32_t index = 0; index < across; ++index) {
        const Source& source = sources[std::min(index, across - 1 - index)];
        const float aside = source.aside * hullWidth / 2 * scale.x + source.drift * away;
        const float along = source.along * (source.along > 0 ? bow : stern) * scale.z;
        const Vector2 outwards = RightOf(mark.ahead) * (index < lastSource ? -aside : aside);
        const Vector2 place = mark.place + outwards + mark.ahead * along;
        const float foam = strength * source.foam * std::pow(left, source.fading);
        mesh.vertices.push_back({{place.x, 0, place.y}, up, 0xffffffff, {foam, left}});
    }
}

void Wake::JoinRows() {
    mesh.indices.clear();
    for (std::uint32_t corner = 0; corner + across < mesh.vertices.size(); ++corner) {
        if (corner % across == across - 1) continue;
        const std::uint32_t older = corner + across;
        const auto isBare = [&](std::uint32_t each) { return mesh.vertices[each].uv.x < 0.03f; };
        if (std::ranges::all_of(std::array{corner, corner + 1, older, older + 1}, isBare)) continue;
        mesh.indices.insert(mesh.indices.end(), {corner, corner + 1, older + 1, corner, older + 1, older});
    }
    mesh.parts = {{0, static_cast<std::uint32_t>(mesh.indices.size())}};
}

Bounds Wake::FindWorldBounds() const {
    if (marks.empty()) return {Position(), {}};
    Vector2 low = marks.front().place, high = low;
    for (const Mark& mark : marks) {
        low = glm::min(low, mark.place);
        high = glm::max(high, mark.place);
    }
    const float margin = bow + stern + fullSpeed * 1.5f * spread * lifetime / (1 + slowing * lifetime);
    return Bounds::Between({low.x - margin, -margin, low.y - margin}, {high.x + margin, margin, high.y + margin});
}

void Wake::Describe(TypeBuilder<Wake>& type) {
    type.Base<Renderer>();
    type.Fields<&Wake::bow, &Wake::stern, &Wake::hullWidth, &Wake::spread, &Wake::fullSpeed, &Wake::lifetime>();
}

} // namespace engine
