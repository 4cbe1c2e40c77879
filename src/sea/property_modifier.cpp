/*
 * Turns the distance from a modifier's middle into its strength.
 */
#include "sea/property_modifier.h"

#include <glm/geometric.hpp>

#include "engine/math/approach.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// With radii of 10 and 30, a point 20 away gets 1 - 0.5 = 0.5, and one beyond 30 gets 0.
float PropertyModifier::GetProportionStrengthForPoint(const Vector3& point) const {
    const float distance = glm::distance(Position(), point);
    if (distance > partialValueRadius) return 0;
    return 1 - FractionOf(distance, fullValueRadius, partialValueRadius);
}

void PropertyModifier::Describe(TypeBuilder<PropertyModifier>& type) {
    type.Base<Component>();
    type.Fields<&PropertyModifier::partialValueRadius, &PropertyModifier::fullValueRadius>();
}

} // namespace murkwell
