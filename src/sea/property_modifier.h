#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// A place where the fog or the water is different: wholly near its middle, and less and less towards its edge.
class PropertyModifier : public Component {
public:
    float partialValueRadius = 0; // of the edge
    float fullValueRadius = 0;

    float GetProportionStrengthForPoint(const Vector3& point) const; // from 0 to 1

    static void Describe(TypeBuilder<PropertyModifier>& type);
};

// The one that counts most there, the first of equal ones. Empty where none reaches.
template <class Modifier>
Ref<Modifier> StrongestModifierAt(const Vector3& point, const std::vector<Ref<Modifier>>& modifiers) {
    Ref<Modifier> strongest;
    float best = 0;
    for (const auto& modifier : modifiers) {
        const float strength = modifier ? modifier->GetProportionStrengthForPoint(point) : 0;
        if (strength <= best) continue;
        best = strength;
        strongest = modifier;
    }
    return strongest;
}

} // namespace murkwell
