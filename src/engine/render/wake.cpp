/*
 * Draws the foam that a hull leaves on the water. OnLateFrame ages a trail of marks, newest first,
 * and Follow adds the hull's present place to it. Shape builds one mesh anew from them: ripples
 * and a collar around the hull at the first mark, and strips of foam along the whole trail. These
 * add corners row by row through AddCorner, and JoinRows ties the last row to the one before, so
 * it has to follow each finished row but the first.
 */
#include "engine/render/wake.h"

#include <algorithm>
#include <array>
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
    // The sines swing by 0.2 and 0.15, so results lie between 0.15 and 0.85. The factors of turn
    // must be whole numbers, or the repeat would show a seam.
    return 0.5f + 0.2f * std::sin(5 * turn + 9 * place.y) + 0.15f * std::sin(2 * turn - 5 * place.y);
}

} // namespace

// Places are in halves of the hull's width and length, as OnHull takes them, and run from the
// outside in. JoinRows links neighbours, so their order is that across the strip.
const Wake::Source Wake::arm[] = {{{0.75f, 1.05f}, 1.14f, 0, 1, 0, 0},
                                  {{0.5f, 0.95f}, 1.04f, 1.6f, 1.1f, 0.45f, 0.55f},
                                  {{0.26f, 0.92f}, 0.85f, 0.8f, 1, 1.4f, 0.2f},
                                  {{0.18f, 0.9f}, 0.35f, 0.25f, 1, 3.6f, 0},
                                  {{0.18f, 0.9f}, 0.1f, 0, 1, 4.6f, 0}};
// Across the stern, from left to right.
const Wake::Source Wake::body[] = {{{-1.2f, -0.9f}, 0, 0, 1, 0, 0},
                                   {{-0.75f, -0.98f}, 0, 1.15f, 1.9f, 0.9f, 0.26f},
                                   {{-0.35f, -1.02f}, 0, 0.95f, 2.6f, 1.6f, 0.12f},
                                   {{0, -1.04f}, 0, 1.25f, 2.8f, 2.3f, 0.26f},
                                   {{0.35f, -1.02f}, 0, 0.95f, 2.6f, 3, 0.12f},
                                   {{0.75f, -0.98f}, 0, 1.15f, 1.9f, 3.7f, 0.26f},
                                   {{1.2f, -0.9f}, 0, 0, 1, 4.6f, 0}};

Wake::Wake() { castsShadow = false; }

void Wake::OnDisabled() {
    Renderer::OnDisabled();
    // Without this, a hull switched on again close by would be joined to its old trail.
    marks.clear();
}

void Wake::OnLateFrame() {
    // Follow divides by delta, so a standing clock must not get there.
    if (Time::delta <= 0) return;
    for (Mark& mark : marks) mark.age += Time::delta;
    Follow();
    while (marks.size() > 1 && marks.back().age > lifetime) marks.pop_back();
    MarkReshaped();
}

// The first mark goes with the hull until it is a step away from the second.
void Wake::Follow() {
    const Vector2 place = Flat(Position()), ahead = glm::normalize(Flat(transform->Forward()));
    // Otherwise a hull that is set down elsewhere would drag a strip of foam across the gap.
    if (!marks.empty() && glm::distance(place, marks.front().place) > jump) marks.clear();
    if (marks.empty()) marks.push_front({place, ahead});
    const Mark last = marks.front();
    const Vector2 moved = place - last.place;
    Mark now{place, ahead, last.way + glm::length(moved), last.speed, last.number};
    // Speed is negative astern. It follows smoothly: at 60 frames a second it takes a tenth of the
    // difference each time.
    now.speed = std::lerp(last.speed, glm::dot(moved, ahead) / Time::delta, std::min(Time::delta * 6, 1.0f));
    // At 0.2 metres a frame, the mark at 0.2 is replaced by one at 0.4. The next, at 0.6, is more
    // than a step from the mark at 0, so 0.4 stays and 0.6 becomes the new first.
    if (marks.size() > 1 && now.way - marks[1].way < step) {
        marks.pop_front();
    } else {
        ++now.number;
    }
    marks.push_front(now);
    // The mask begins anew now and then, as long ways are not exact.
    constexpr float repeating = 1000 / maskAMetre.x;
    // That is 6250 metres or 1000 whole masks, and 1200 for the arms with their 1.2, so the
    // pattern stays where it is. All marks shift together, which keeps the differences that Follow
    // compares.
    if (now.way < repeating) return;
    for (Mark& mark : marks) mark.way -= repeating;
}

float Wake::StrengthAt(const Mark& mark) const { return std::min(std::abs(mark.speed) / fullSpeed, 1.0f); }

Vector2 Wake::OnHull(const Vector2& place, const Vector2& ahead) const {
    const Vector3 scale = transform->Scale();
    // At a scale of 1, a hull 4 wide and 10 long has (1, 0.1) 2 metres to the right of its middle
    // and half a metre ahead.
    return RightOf(ahead) * (place.x * width / 2 * scale.x) + ahead * (place.y * length / 2 * scale.z);
}

const Mesh* Wake::Shape(const View&) {
    if (marks.empty()) return nullptr;
    mesh.vertices.clear();
    mesh.indices.clear();
    AddRipples();
    AddCollar();
    AddStrip({.sources = body, .closes = true});
    AddStrip({arm, 1, 1.2f});
    AddStrip({arm, -1, 1.2f});
    mesh.parts = {{0, static_cast<std::uint32_t>(mesh.indices.size())}};
    ++mesh.version;
    return &mesh;
}

void Wake::AddCorner(const Vector2& place, float height, const Vector2& inMask, const Foam& foam) {
    // Thickness travels as red, as a share of mostFoam; JoinRows multiplies it back.
    const std::uint32_t colour = Pack({std::min(foam.thick / mostFoam, 1.0f), foam.bright, 0, foam.opacity});
    mesh.vertices.push_back({{place.x, height, place.y}, up, colour, inMask * maskAMetre});
}

// Joins the last corners, in rows of so many, to those of the row before, where foam is thick enough to be seen.
void Wake::JoinRows(std::uint32_t across) {
    constexpr float thinnest = 0.1f;
    const auto isSeen = [this](std::uint32_t at) { return Unpack(mesh.vertices[at].colour).r * mostFoam > thinnest; };
    const auto end = static_cast<std::uint32_t>(mesh.vertices.size());
    // With 8 corners in rows of 4, corner goes from 4 to 6, and the first face is 0, 1, 5 and 0,
    // 5, 4. Both rows must be the newest corners and equally long.
    for (std::uint32_t corner = end - across; corner + 1 < end; ++corner) {
        const std::uint32_t older = corner - across;
        const std::array face{older, older + 1, corner + 1, older, corner + 1, corner};
        if (std::ranges::any_of(face, isSeen)) mesh.indices.insert(mesh.indices.end(), face.begin(), face.end());
    }
}

void Wake::AddStrip(const Strip& strip) {
    for (const Mark& mark : marks) {
        for (const Source& source : strip.sources) AddFoam(mark, source, strip);
        // What lies before the first mark's row is no part of this strip.
        if (&mark != &marks.front()) JoinRows(static_cast<std::uint32_t>(strip.sources.size()));
    }
}

void Wake::AddFoam(const Mark& mark, const Source& source, const Strip& strip) {
    const float left = std::max(1 - mark.age / lifetime, 0.0f);
    // The drift slows with age: at speed 5, spread 0.2 and age 10 it is 10 / 2.2, about 4.5 metres
    // instead of 10.
    const float away = std::abs(mark.speed) * spread * mark.age / (1 + slowing * mark.age);
    // The first mark keeps its number while Follow replaces it, so this offset doesn't flicker
    // from frame to frame.
    const float ragged = 0.05f * std::sin(static_cast<float>(mark.number) * 0.55f + source.inMask * 4);
    const Vector2 outwards = RightOf(mark.ahead) * (strip.side * (source.drift * away + ragged));
    // A closing strip first widens, to 1.275 times at half its life, and then narrows to nothing.
    const float spent = 1 - left, opening = strip.closes ? (1 + 1.4f * spent) * (1 - spent * spent) : 1;
    const Vector2 from(strip.side * source.place.x * opening, source.place.y);
    const Vector2 place = mark.place + OnHull(from, mark.ahead) + outwards;
    const float thick = std::sqrt(StrengthAt(mark)) * source.foam * std::pow(left, source.fading);
    const float lump = LumpAt({mark.way * maskAMetre.x, source.inMask + strip.side}); // bright on top, dark between
    const float height = StrengthAt(mark) * source.heap * left * left * left * (0.3f + 1.4f * lump);
    AddCorner(place, height, {mark.way * strip.finer, source.inMask + strip.side},
              {thick, std::min(0.62f + 0.8f * lump, 1.0f), std::min(left * 1.3f, 1.0f)});
}

// Water laps around the hull: it reaches farther now here, now there. Right at a hull at rest it lies in shadow; one
// under way whitens it.
void Wake::AddCollar() {
    const Mark& now = marks.front();
    const float strength = StrengthAt(now), white = std::min(3 * strength, 1.0f);
    const Foam shadow{mostFoam, 0.05f, 0.7f};
    const Foam beside{mostFoam, std::lerp(0.05f, 0.85f, white), std::lerp(0.5f, 1.0f, white)};
    // The last corner falls on the first one again, which closes the ring.
    for (int corner = 0; corner <= 2 * half; ++corner) {
        const Edge edge = EdgeAt(corner, now);
        const Vector2 inner = edge.place - edge.outwards * 0.7f;
        const float reach = (0.2f + 0.9f * strength) * edge.lapping;
        AddCorner(inner, 0.1f * edge.lapping, inner, shadow);
        AddCorner(edge.place, (0.03f + 0.09f * strength) * edge.lapping, edge.place, beside);
        const Vector2 line = edge.place + edge.outwards * (0.4f * reach), outer = edge.place + edge.outwards * reach;
        AddCorner(line, 0, line, {std::lerp(0.45f, 0.9f, white) * edge.lapping, 0.9f, 0.8f});
        AddCorner(outer, 0, outer, {0});
        if (corner > 0) JoinRows(4);
    }
}

// Rings run away from a hull that bobs at rest.
void Wake::AddRipples() {
    constexpr float farthest = 2.2f, width = 0.22f; // metres
    constexpr int rings = 3;
    const Mark& now = marks.front();
    const float calm = 1 - std::min(4 * StrengthAt(now), 1.0f);
    if (calm <= 0) return;
    for (int ring = 0; ring < rings; ++ring) {
        // The rings are a third of a run apart, and each run takes about 4.5 seconds. The time is
        // cut to its fraction before it becomes a float, as a float gets coarser the larger it is.
        const float age = static_cast<float>(std::fmod(Time::now * 0.22 + ring / static_cast<double>(rings), 1.0));
        const float thick = 0.5f * calm * (1 - age) * std::min(age * 8, 1.0f);
        for (int corner = 0; corner <= 2 * half; ++corner) {
            const Edge edge = EdgeAt(corner, now);
            for (int across = -1; across <= 1; ++across) {
                const Vector2 place = edge.place + edge.outwards * (farthest * age + width * across);
                // Only the middle one of the three has foam, so a ring fades to both sides.
                AddCorner(place, 0, place, {across == 0 ? thick * edge.lapping : 0, 0.8f});
            }
            if (corner > 0) JoinRows(3);
        }
    }
}

Wake::Edge Wake::EdgeAt(int corner, const Mark& now) const {
    // The remainder gives corners 0 and 22 the same lapping, so that the ends of a ring meet.
    const auto time = static_cast<float>(Time::now), at = static_cast<float>(corner % (2 * half));
    // half is 11: corners 0 to 11 go down the right side and 12 to 22 back up the left, where 12
    // takes outline[10] with x turned over.
    const Vector2 on = outline[std::min(corner, 2 * half - corner)] * Vector2(corner > half ? -1 : 1, 1);
    const Vector2 fromMiddle = OnHull(on, now.ahead);
    return {now.place + fromMiddle, glm::normalize(fromMiddle),
            1 + 0.35f * (std::sin(time * 1.1f + at * 2.4f) + std::sin(time * 0.7f - at * 1.3f))};
}

Bounds Wake::FindWorldBounds() const {
    if (marks.empty()) return {Position(), {}};
    Vector2 low = marks.front().place, high = low;
    for (const Mark& mark : marks) {
        low = glm::min(low, mark.place);
        high = glm::max(high, mark.place);
    }
    // The second term is the drift of AddFoam at the full lifetime and one and a half times
    // fullSpeed. Whoever changes that formula must change this one, or foam could lie outside the
    // box.
    const float margin = length + fullSpeed * 1.5f * spread * lifetime / (1 + slowing * lifetime);
    return Bounds::Between({low.x - margin, -margin, low.y - margin}, {high.x + margin, margin, high.y + margin});
}

void Wake::Describe(TypeBuilder<Wake>& type) {
    type.Base<Renderer>();
    type.Fields<&Wake::length, &Wake::width, &Wake::spread, &Wake::fullSpeed, &Wake::lifetime>();
}

} // namespace engine
