#include "engine/render/wake.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

#include "engine/math/colours.h"
#include "engine/math/noise.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float step = 0.3f;    // metres of way from one set of pieces to the next
constexpr float jump = 5;       // metres that no hull moves in a frame
constexpr float slowing = 0.6f; // a second, of what drifts away
constexpr std::uint32_t piecesCorners = 6;

// A place on the waterline where pieces come loose, in shares of the hull's half width and half length.
struct Source {
    Vector2 place;
    float drift;    // aside, as a share of that of the waves from the bow
    float size;     // metres
    float lifetime; // as a share of the longest
    bool isBelow = false;
};
constexpr Source sources[] = {
    {{0.3f, 0.9f}, 1, 0.55f, 0.8f},      {{0.4f, 0.85f}, 0.9f, 0.3f, 1},      {{0.6f, 0.7f}, 0.8f, 0.4f, 0.5f},
    {{0.95f, -0.3f}, 0.35f, 0.3f, 0.4f}, {{0.8f, -0.95f}, 0.2f, 0.4f, 0.25f}, {{0.5f, -1}, 0.1f, 0.5f, 0.3f},
    {{0.2f, -1}, 0.05f, 0.55f, 0.32f},   {{0.3f, -1}, 0.15f, 0.3f, 0.9f},     {{0.4f, -0.9f}, 0.2f, 0.9f, 0.8f, true}};

// The waterline from the stem to the middle of the stern.
constexpr Vector2 outline[] = {{0, 1},          {0.22f, 0.93f}, {0.46f, 0.78f},  {0.69f, 0.62f},
                               {0.86f, 0.36f},  {1, 0.1f},      {0.98f, -0.2f},  {0.92f, -0.5f},
                               {0.82f, -0.78f}, {0.71f, -1},    {0.35f, -1.02f}, {0, -1.03f}};
constexpr int half = static_cast<int>(std::size(outline)) - 1;

Vector2 Flat(const Vector3& direction) { return {direction.x, direction.z}; }

} // namespace

Wake::Wake() { castsShadow = false; }

void Wake::OnDisabled() {
    Renderer::OnDisabled();
    pieces.clear();
    isFollowing = false;
}

void Wake::OnLateFrame() {
    if (Time::delta <= 0) return;
    for (Piece& piece : pieces) piece.age += Time::delta;
    std::erase_if(pieces, [](const Piece& piece) { return piece.age > piece.lifetime; });
    Follow();
    MarkReshaped();
}

void Wake::Follow() {
    const Vector2 place = Flat(Position()), from = isFollowing ? lastPlace : place, moved = place - from;
    lastPlace = place;
    isFollowing = true;
    if (glm::length(moved) > jump) return pieces.clear();
    speed = std::lerp(speed, glm::dot(moved, Ahead()) / Time::delta, std::min(Time::delta * 6, 1.0f));
    way += glm::length(moved);
    for (; way > step; way -= step) ShedAt(place - moved * std::min((way - step) / glm::length(moved), 1.0f));
}

void Wake::ShedAt(const Vector2& middle) {
    for (const Source& source : sources) {
        for (const float side : {-1.0f, 1.0f}) {
            const int seed = ++shed;
            const auto chance = [&](int of) { return Speckle(of, seed); };
            const Vector2 place = source.place + Vector2(0.3f, 0.1f) * (Vector2(chance(1), chance(2)) - 0.5f);
            const Vector2 aside = OnHull({side, 0}) / (width / 2);
            const float drift = std::abs(speed) * spread * source.drift * std::lerp(0.75f, 1.1f, chance(3));
            const float size = source.size * std::sqrt(Strength()) * std::lerp(0.5f, 1.2f, chance(4));
            const float lasting = lifetime * source.lifetime * std::lerp(0.4f, 1.0f, chance(5));
            pieces.push_back(
                {middle + OnHull({side * place.x, place.y}), aside * drift, size, lasting, seed, source.isBelow});
        }
    }
}

float Wake::Strength() const { return std::min(std::abs(speed) / fullSpeed, 1.0f); }

Vector2 Wake::Ahead() const { return glm::normalize(Flat(transform->Forward())); }

Vector2 Wake::OnHull(const Vector2& place) const {
    const Vector2 ahead = Ahead(), right(ahead.y, -ahead.x);
    const Vector3 scale = transform->Scale();
    return right * (place.x * width / 2 * scale.x) + ahead * (place.y * length / 2 * scale.z);
}

const Mesh* Wake::Shape(const View&) {
    if (!isFollowing) return nullptr;
    mesh.vertices.clear();
    mesh.indices.clear();
    AddBand({.outwards = 0.08f, .height = 0.16f, .paint = {0.5f, 1, 0.1f}}); // wet planks
    AddBand({.inwards = 0.2f, .outwards = 0.13f + 0.25f * Strength()});
    for (const bool below : {true, false}) {
        for (const Piece& piece : pieces) {
            if (piece.isBelow == below) AddPiece(piece);
        }
    }
    mesh.parts = {{0, static_cast<std::uint32_t>(mesh.indices.size())}};
    ++mesh.version;
    return &mesh;
}

void Wake::AddCorner(const Vector2& place, float height, float inside, const Paint& paint) {
    const std::uint32_t colour = Pack({paint.white, paint.bright, 0, 1});
    mesh.vertices.push_back({{place.x, height, place.y}, up, colour, {inside, paint.opacity}});
}

// Around the hull, with one edge on it. Water laps there: it reaches farther now here, now there.
void Wake::AddBand(const Band& band) {
    const auto time = static_cast<float>(Time::now);
    for (int corner = 0; corner <= 2 * half; ++corner) {
        const Vector2 on = outline[std::min(corner, 2 * half - corner)] * Vector2(corner > half ? -1 : 1, 1);
        const float at = static_cast<float>(corner % (2 * half));
        const float lapping = 1 + 0.35f * (std::sin(time * 1.1f + at * 2.4f) + std::sin(time * 0.7f - at * 1.3f));
        const Vector2 edge = OnHull(on), outwards = glm::normalize(edge);
        AddCorner(lastPlace + edge - outwards * band.inwards, 0, 1, band.paint);
        AddCorner(lastPlace + edge + outwards * (band.outwards * lapping), band.height * lapping, 0, band.paint);
        if (corner == 0) continue;
        const auto last = static_cast<std::uint32_t>(mesh.vertices.size()) - 1;
        mesh.indices.insert(mesh.indices.end(), {last - 3, last - 2, last, last - 3, last, last - 1});
    }
}

void Wake::AddPiece(const Piece& piece) {
    const float lived = piece.age / piece.lifetime;
    const float size = piece.size * std::min(piece.age * 8, 1.0f) * (1 - lived * lived);
    const Vector2 middle = piece.place + piece.drift * (piece.age / (1 + slowing * piece.age));
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    const Paint foam{std::min(1.7f * (1 - lived), 1.0f), 1, std::lerp(0.88f, 1.0f, Speckle(8, piece.seed))};
    const Paint paint = piece.isBelow ? Paint{0.5f * (1 - lived), 0} : foam;
    AddCorner(middle, 0, 1, paint);
    for (std::uint32_t corner = 0; corner < piecesCorners; ++corner) {
        const float chance = Speckle(6, piece.seed, static_cast<int>(corner));
        const float angle = (corner + 0.7f * chance) * glm::two_pi<float>() / piecesCorners;
        const float away = size * std::lerp(0.7f, 1.2f, Speckle(7, piece.seed, static_cast<int>(corner)));
        AddCorner(middle + Vector2(std::cos(angle), std::sin(angle)) * away, 0, 0, paint);
        const std::uint32_t next = (corner + 1) % piecesCorners;
        mesh.indices.insert(mesh.indices.end(), {first, first + 1 + corner, first + 1 + next});
    }
}

Bounds Wake::FindWorldBounds() const {
    Vector2 low = Flat(Position()), high = low;
    for (const Piece& piece : pieces) {
        low = glm::min(low, piece.place);
        high = glm::max(high, piece.place);
    }
    const float margin = length + fullSpeed * 1.5f * spread * lifetime / (1 + slowing * lifetime);
    return Bounds::Between({low.x - margin, -margin, low.y - margin}, {high.x + margin, margin, high.y + margin});
}

void Wake::Describe(TypeBuilder<Wake>& type) {
    type.Base<Renderer>();
    type.Fields<&Wake::length, &Wake::width, &Wake::spread, &Wake::fullSpeed, &Wake::lifetime>();
}

} // namespace engine
