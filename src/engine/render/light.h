#pragma once

#include <vector>

#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace engine {

enum class LightKind { SUN, POINT, SPOT };
inline EnumTable Describe(LightKind) { return EnumTable::Of<LightKind::SUN, LightKind::POINT, LightKind::SPOT>(); }

// Lights the scene from its object: a sun shines along its forward direction everywhere, a lamp up to its range. Of
// several suns the brightest counts.
class Light final : public Component {
public:
    LightKind kind = LightKind::POINT;
    Colour colour{1, 1, 1, 1};
    float intensity = 1;
    float range = 10;        // metres
    float spotAngle = 45;    // degrees from one edge of the cone to the other
    bool castsShadow = true; // only suns do
    bool burnsByDay = true;  // or only while windows are lit

    static const std::vector<Light*>& AllEnabled();

    static void Describe(TypeBuilder<Light>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
