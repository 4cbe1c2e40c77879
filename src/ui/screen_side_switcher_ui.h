#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/tweens/tween.h"

namespace murkwell {

// The mark of the other half of the screen. It pulses until the player has switched once.
class ScreenSideSwitcherUI final : public Component {
public:
    Ref<Image> image;

    static void Describe(TypeBuilder<ScreenSideSwitcherUI>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override { pulse.Kill(); }

    Tween pulse;
};

} // namespace murkwell
