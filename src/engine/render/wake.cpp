#include "engine/render/wake.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

#include "engine/math/colours.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/shared_numbers.h"

namespace engine {
namespace {

constexpr float step = 0.45f;              // metres of way from one mark to the next
constexpr float jump = 5;                  // metres that no hull moves in a frame
constexpr float slowing = 0.12f;           // a second, of what drifts away
constexpr Vector2 maskAMetre(0.16f, 0.3f); // how much of the foam's mask lies along a metre of way, and aside

// The waterline from the stem to the middle of the stern.
constexpr Vector2 outline[] = {{0, 1},          {0.22f, 0.93f}, {0.46f, 0.78f},  {0.69f, 0.62f},
                               {0.86f, 0.36f},  {1, 0.1f},      {0.98f, -0.2f},  {0.92f, -0.5f},
                               {0.82f, -0.78f}, {0.71f, -1},    {0.35f, -1.02f}, {0, -1.03f}};
constexpr int half = static_cast<int>(std::size(outline)) - 1;

Vector2 Flat(const Vector3& direction) { return {direction.x, direction.z}; }
Vector2 RightOf(const Vector2& ahead) { return {ahead.y, -ahead.x}; }

// From 0 to 1. Along the way it repeats with the mask.
float LumpAt(const Vector2& place) {
    const float turn = glm::two_pi<float>() * place.x;
    return 0.5f + 0.2f * std::sin(5 * turn + 9 * place.y) + 0.15f * std::sin(2 * turn - 5 * place.y);
}

} // namespace

const Wake::Source Wake::arm[] = {{{0.75f, 1.05f}, 1.14f, 0, 1, 0, 0},
                                  {{0.5f, 0.95f}, 1.04f, 1.6f, 1.1f, 0.45f, 0.55f},
                                  {{0.26f, 0.92f}, 0.85f, 0.8f, 1, 1.4f, 0.2f},
                                  {{0.18f, 0.9f}, 0.35f, 0.25f, 1, 3.6f, 0},
                                  {{0.18f, 0.9f}, 0.1f, 0, 1, 4.6f, 0}};
const Wake::Source Wake::body[] = {{{-1.2f, -0.9f}, -0.42f, 0, 1, 0, 0},
                                   {{-0.75f, -0.98f}, -0.26f, 1.15f, 1.9f, 0.9f, 0.26f},
                                   {{-0.35f, -1.02f}, -0.12f, 0.95f, 2.6f, 1.6f, 0.12f},
                                   {{0, -1.04f}, 0, 1.25f, 2.8f, 2.3f, 0.26f},
                                   {{0.35f, -1.02f}, 0.12f, 0.95f, 2.6f, 3, 0.12f},
                                   {{0.75f, -0.98f}, 0.26f, 1.15f, 1.9f, 3.7f, 0.26f},
                                   {{1.2f, -0.9f}, 0.42f, 0, 1, 4.6f, 0}};

Wake::Wake() { castsShadow = false; }

void Wake::OnDisabled() {
    Renderer::OnDisabled();
    marks.clear();
}

void Wake::OnLateFrame() {
    if (Time::delta <= 0) return;
    for (Mark& mark : marks) mark.age += Time::delta;
    Follow();
    while (marks.size() > 1 && marks.back().age > lifetime) marks.pop_back();
    MarkReshaped();
}

// The first mark goes with the hull until it is a step away from the second.
void Wake::Follow() {
    const Vector2 place = Flat(Position()), ahead = glm::normalize(Flat(transform->Forward()));
    if (!marks.empty() && glm::distance(place, marks.front().place) > jump) marks.clear();
    if (marks.empty()) marks.push_front({place, ahead});
    const Mark last = marks.front();
    const Vector2 moved = place - last.place;
    Mark now{place, ahead, last.way + glm::length(moved), last.speed, last.number};
    now.speed = std::lerp(last.speed, glm::dot(moved, ahead) / Time::delta, std::min(Time::delta * 6, 1.0f));
    if (marks.size() > 1 && now.way - marks[1].way < step) {
        marks.pop_front();
    } else {
        ++now.number;
    }
    marks.push_front(now);
    // The mask begins anew now and then, as long ways are not exact.
    constexpr float repeating = 1000 / maskAMetre.x;
    if (now.way < repeating) return;
    for (Mark& mark : marks) mark.way -= repeating;
}

float Wake::StrengthAt(const Mark& mark) const { return std::min(std::abs(mark.speed) / fullSpeed, 1.0f); }

Vector2 Wake::OnHull(const Vector2& place, const Vector2& ahead) const {
    const Vector3 scale = transform->Scale();
    return RightOf(ahead) * (place.x * width / 2 * scale.x) + ahead * (place.y * length / 2 * scale.z);
}

const Mesh* Wake::Shape(const View&) {
    if (marks.empty()) return nullptr;
    mesh.vertices.clear();
    mesh.indices.clear();
    AddCollar();
    AddStrip({body});
    AddStrip({arm, 1, 1.2f});
    AddStrip({arm, -1, 1.2f});
    mesh.parts = {{0, static_cast<std::uint32_t>(mesh.indices.size())}};
    ++mesh.version;
    return &mesh;
}

void Wake::AddCorner(const Vector2& place, float height, const Vector2& inMask, const Foam& foam) {
    const std::uint32_t colour = Pack({std::min(foam.thick / mostFoam, 1.0f), foam.bright, 0, foam.opacity});
    mesh.vertices.push_back({{place.x, height, place.y}, up, colour, inMask * maskAMetre});
}

// Joins the last corners, in rows of so many, to those of the row before.
void Wake::JoinRows(std::uint32_t across) {
    const auto end = static_cast<std::uint32_t>(mesh.vertices.size());
    for (std::uint32_t corner = end - across; corner + 1 < end; ++corner) {
        const std::uint32_t older = corner - across;
        mesh.indices.insert(mesh.indices.end(), {older, older + 1, corner + 1, older, corner + 1, corner});
    }
}

void Wake::AddStrip(const Strip& strip) {
    for (const Mark& mark : marks) {
        for (const Source& source : strip.sources) AddFoam(mark, source, strip);
        if (&mark != &marks.front()) JoinRows(static_cast<std::uint32_t>(strip.sources.size()));
    }
}

void Wake::AddFoam(const Mark& mark, const Source& source, const Strip& strip) {
    const float left = std::max(1 - mark.age / lifetime, 0.0f);
    const float away = std::abs(mark.speed) * spread * mark.age / (1 + slowing * mark.age);
    const float ragged = 0.05f * std::sin(static_cast<float>(mark.number) * 0.55f + source.inMask * 4);
    const Vector2 outwards = RightOf(mark.ahead) * (strip.side * (source.drift * away + ragged));
    const Vector2 place = mark.place + OnHull({strip.side * source.place.x, source.place.y}, mark.ahead) + outwards;
    const float thick = std::sqrt(StrengthAt(mark)) * source.foam * std::pow(left, source.fading);
    const float lump = LumpAt({mark.way * maskAMetre.x, source.inMask + strip.side}); // bright on top, dark between
    const float height = StrengthAt(mark) * source.heap * left * left * left * (0.3f + 1.4f * lump);
    AddCorner(place, height, {mark.way * strip.finer, source.inMask + strip.side},
              {thick, std::min(0.62f + 0.8f * lump, 1.0f), std::min(left * 1.3f, 1.0f)});
}

// Water laps around the hull: it reaches farther now here, now there. Below a hull that a wave lifts it lies in shadow.
void Wake::AddCollar() {
    const auto time = static_cast<float>(Time::now);
    const Mark& now = marks.front();
    const float strength = StrengthAt(now);
    for (int corner = 0; corner <= 2 * half; ++corner) {
        const Vector2 on = outline[std::min(corner, 2 * half - corner)] * Vector2(corner > half ? -1 : 1, 1);
        const float at = static_cast<float>(corner % (2 * half));
        const float lapping = 1 + 0.35f * (std::sin(time * 1.1f + at * 2.4f) + std::sin(time * 0.7f - at * 1.3f));
        const Vector2 edge = OnHull(on, now.ahead), outwards = glm::normalize(edge);
        const Vector2 inner = edge - outwards * 0.7f, outer = edge + outwards * ((0.35f + 0.9f * strength) * lapping);
        AddCorner(now.place + inner, 0.1f * lapping, now.place + inner, {mostFoam, 0.2f});
        AddCorner(now.place + edge, (0.05f + 0.07f * strength) * lapping, now.place + edge, {1.3f, 0.85f});
        AddCorner(now.place + outer, 0, now.place + outer, {0});
        if (corner > 0) JoinRows(3);
    }
}

Bounds Wake::FindWorldBounds() const {
    if (marks.empty()) return {Position(), {}};
    Vector2 low = marks.front().place, high = low;
    for (const Mark& mark : marks) {
        low = glm::min(low, mark.place);
        high = glm::max(high, mark.place);
    }
    const float margin = length + fullSpeed * 1.5f * spread * lifetime / (1 + slowing * lifetime);
    return Bounds::Between({low.x - margin, -margin, low.y - margin}, {high.x + margin, margin, high.y + margin});
}

void Wake::Describe(TypeBuilder<Wake>& type) {
    type.Base<Renderer>();
    type.Fields<&Wake::length, &Wake::width, &Wake::spread, &Wake::fullSpeed, &Wake::lifetime>();
}

} // namespace engine
