#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/input/touch_controls.h"
#include "engine/objects/scene_object.h"

namespace murkwell {

// The buttons that come and go together, as those of a window.
class OnScreenButtonLayout final : public Component {
public:
    bool enableTouchInput = true; // pointers reach the canvases meanwhile
    std::vector<Ref<TouchButton>> controls;

    void ShowButtons() { object->SetActive(true); }
    void HideButtons() { object->SetActive(false); }
    bool HasButtonAt(const Vector2& place) const;

    static void Describe(TypeBuilder<OnScreenButtonLayout>& type);
};

} // namespace murkwell
