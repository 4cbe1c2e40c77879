#include "engine/render/scatter.h"

#include <algorithm>
#include <cmath>

#include "engine/math/noise.h"
#include "engine/math/rotations.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr int triesForEach = 40;

bool Holds(const FloatRange& range, float value) { return value >= range.min && value <= range.max; }

float Steepness(const Land& land, const Vector2& place) {
    const float here = land.HeightAt(place);
    return std::max(std::abs(land.HeightAt(place + Vector2(1.5f, 0)) - here),
                    std::abs(land.HeightAt(place + Vector2(0, 1.5f)) - here)) /
           1.5f;
}

} // namespace

void Scatter::OnCreated() {
    int chances = 0;
    const auto between = [&](float low, float high) { return std::lerp(low, high, Speckle(seed, ++chances)); };
    for (const Growth& growth : growths) {
        if (growth.templates.empty()) continue;
        for (std::size_t which = 0; which < growth.places.size(); ++which) Put(growth, which, growth.places[which], 1);
        int left = growth.count;
        for (int tries = growth.count * triesForEach; left > 0 && tries > 0; --tries) {
            const Vector2 place(between(-0.5f, 0.5f) * land->size.x, between(-0.5f, 0.5f) * land->size.y);
            if (!Holds(growth.heights, land->HeightAt(place)) || !Holds(growth.steepness, Steepness(*land, place)))
                continue;
            if (Noise(place.x / 16 + static_cast<float>(seed) * 7.7f, place.y / 16) < growth.groups * 0.65f) continue;
            Put(growth, static_cast<std::size_t>(left), {place, between(0, 360)},
                between(growth.sizes.min, growth.sizes.max));
            --left;
        }
    }
}

void Scatter::Put(const Growth& growth, std::size_t which, const Vector3& place, float size) {
    const auto thing = Instantiate(growth.templates[which % growth.templates.size()], object);
    thing->transform->SetLocalPosition({place.x, land->HeightAt(place) - growth.sunk, place.y});
    thing->transform->SetLocalRotation(FromEuler({0, place.z, 0}));
    thing->transform->SetLocalScale(Vector3(size));
}

void Growth::Describe(TypeBuilder<Growth>& type) {
    type.Fields<&Growth::templates, &Growth::places, &Growth::count, &Growth::heights, &Growth::steepness,
                &Growth::sizes, &Growth::groups, &Growth::sunk>();
}
void Scatter::Describe(TypeBuilder<Scatter>& type) {
    type.Base<Component>();
    type.Fields<&Scatter::land, &Scatter::growths, &Scatter::seed>();
}

} // namespace engine
