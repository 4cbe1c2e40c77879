/*
 * Tells whether a point lies on one of a layout's buttons, counting only active and enabled
 * controls; a layout without controls has no button anywhere.
 */
#include "input/touch/on_screen_button_layout.h"

#include <algorithm>

#include "engine/reflection/type_builder.h"

namespace murkwell {

bool OnScreenButtonLayout::HasButtonAt(const Vector2& place) const {
    return std::ranges::any_of(
        controls, [&](const auto& control) { return control->IsActiveAndEnabled() && control->Contains(place); });
}

void OnScreenButtonLayout::Describe(TypeBuilder<OnScreenButtonLayout>& type) {
    type.Base<Component>();
    type.Fields<&OnScreenButtonLayout::enableTouchInput, &OnScreenButtonLayout::controls>();
}

} // namespace murkwell
