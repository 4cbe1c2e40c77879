/*
 * Fills a land with copies of object templates when the component is created: first the fixed
 * places of each growth, then random ones that pass tests of grouping, height and steepness. Every
 * random number is Speckle of the seed and a running draw counter, so equal settings repeat the
 * same layout. Adding, dropping or reordering a draw therefore moves everything placed after it,
 * in later growths too.
 */
#include "engine/render/scatter.h"

#include <algorithm>
#include <cmath>

#include "engine/console/log.h"
#include "engine/math/noise.h"
#include "engine/math/rotations.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

// The budget that ends the search when a growth's ranges rarely match: a count of 10 gives up
// after 400 tries.
constexpr int triesForEach = 40;

bool Holds(const FloatRange& range, float value) { return value >= range.min && value <= range.max; }

// Takes the larger rise or fall over 1.5 metres along the two axes, per metre: 0.9 metres higher
// on one side gives 0.6.
float Steepness(const Land& land, const Vector2& place) {
    const float here = land.HeightAt(place);
    return std::max(std::abs(land.HeightAt(place + Vector2(1.5f, 0)) - here),
                    std::abs(land.HeightAt(place + Vector2(0, 1.5f)) - here)) /
           1.5f;
}

} // namespace

void Scatter::OnCreated() {
    if (!land) return Log::Error("[Scatter] " + Name() + " has no land");
    for (Growth& growth : growths) {
        // Put picks a template by a remainder of the list's size, so the list must hold no null
        // and must not be empty.
        std::erase(growth.templates, nullptr);
        if (growth.templates.empty()) {
            Log::Error("[Scatter] " + Name() + " has a growth without templates");
            continue;
        }
        for (std::size_t which = 0; which < growth.places.size(); ++which) {
            const Vector3& place = growth.places[which];
            // The first two numbers are the place on the ground, the third is the turn. Fixed
            // places skip Allows and keep size 1.
            Put(growth, which, {.where = place, .turn = place.z});
        }
        Strew(growth);
    }
}

void Scatter::Strew(const Growth& growth) {
    constexpr float mostAbove = 3; // metres: what belongs to the foot of a cliff doesn't hang halfway up its wall
    int left = growth.count;
    for (int tries = growth.count * triesForEach; left > 0 && tries > 0; --tries) {
        const Vector2 share(Between(-0.5f, 0.5f), Between(-0.5f, 0.5f));
        // A refused try has used two draws, an accepted one uses four.
        if (!Allows(growth, share * land->size)) continue;
        Place place{.where = share * land->size};
        place.size = Between(growth.sizes.min, growth.sizes.max);
        place.turn = Between(0, 360);
        // One that is left out counts too, so fewer than asked for may grow: another try would move all that follow.
        const auto which = static_cast<std::size_t>(left--);
        if (land->GroundAt(place.where) < growth.heights.max + mostAbove) Put(growth, which, place);
    }
}

// The noise changes slowly over the ground, which makes patches; groups of 1 asks for at least
// 0.65 of it.
bool Scatter::Allows(const Growth& growth, const Vector2& place) const {
    const float group = Noise(place.x / 16 + static_cast<float>(seed) * 7.7f, place.y / 16);
    return group >= growth.groups * 0.65f && Holds(growth.heights, land->HeightAt(place)) &&
           Holds(growth.steepness, Steepness(*land, place));
}

void Scatter::Put(const Growth& growth, std::size_t which, const Place& place) {
    const auto thing = Instantiate(growth.templates[which % growth.templates.size()], object);
    thing->transform->SetLocalPosition({place.where.x, land->GroundAt(place.where) - growth.sunk, place.where.y});
    thing->transform->SetLocalRotation(FromEuler({0, place.turn, 0}));
    thing->transform->SetLocalScale(Vector3(place.size));
}

float Scatter::Between(float low, float high) { return std::lerp(low, high, Speckle(seed, ++draws)); }

void Growth::Describe(TypeBuilder<Growth>& type) {
    type.Fields<&Growth::templates, &Growth::places, &Growth::count, &Growth::heights, &Growth::steepness,
                &Growth::sizes, &Growth::groups, &Growth::sunk>();
}
void Scatter::Describe(TypeBuilder<Scatter>& type) {
    type.Base<Component>();
    type.Fields<&Scatter::land, &Scatter::growths, &Scatter::seed>();
}

} // namespace engine
