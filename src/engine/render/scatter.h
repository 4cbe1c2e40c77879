#pragma once

#include <vector>

#include "engine/assets/object_template.h"
#include "engine/objects/component.h"
#include "engine/render/land.h"
#include "engine/render/particle_settings.h"

namespace engine {

// One kind of things that grow or lie on a land.
struct Growth {
    std::vector<Asset<ObjectTemplate>> templates; // each as often as the others
    std::vector<Vector3> places;                  // x, z and a turn in degrees, for those that have their own
    int count = 0;                                // of the others, which chance puts
    FloatRange heights{2, 1000};                  // metres above the sea where they stand
    FloatRange steepness{0, 0.7f};                // how far the ground there may rise in a metre
    FloatRange sizes{0.8f, 1.3f};
    float groups = 0; // from 0, anywhere, to 1, only close together
    float sunk = 0;   // metres

    static void Describe(TypeBuilder<Growth>& type);
};

// Puts things on the ground of a land that lies at its object, always in the same way for a seed.
class Scatter final : public Component {
public:
    Asset<Land> land;
    std::vector<Growth> growths;
    int seed = 1;

    static void Describe(TypeBuilder<Scatter>& type);

private:
    struct Place {
        Vector2 where;
        float turn = 0; // degrees
        float size = 1;
    };

    void OnCreated() override;
    void Strew(const Growth& growth);
    bool Allows(const Growth& growth, const Vector2& place) const;
    void Put(const Growth& growth, std::size_t which, const Place& place);
    float Between(float low, float high); // by chance

    int draws = 0;
};

} // namespace engine
