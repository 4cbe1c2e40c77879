/*
 * Lets an image pulse between white and grey whenever it is enabled, as long as the flag in
 * ScreenSideSwitcher says that the player hasn't switched yet.
 */
#include "ui/screen_side_switcher_ui.h"

#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/reflection/type_builder.h"
#include "ui/screen_side_switcher.h"

namespace murkwell {
namespace {

constexpr Colour dimmed{0.5f, 0.5f, 0.5f, 1};
constexpr float pulseSeconds = 0.35f;

} // namespace

void ScreenSideSwitcherUI::OnEnabled() {
    // A pulse killed by disabling can leave the image at a shade in between.
    image->SetColour({1, 1, 1, 1});
    if (Game().ScreenSideSwitcher->hasUsedSideSwitchers) return;
    pulse = TweenColour(*image, dimmed, pulseSeconds).Ease(Easing::IN_OUT_SINE).Loop(TweenLoop::PING_PONG);
}

void ScreenSideSwitcherUI::Describe(TypeBuilder<ScreenSideSwitcherUI>& type) {
    type.Base<Component>();
    type.Fields<&ScreenSideSwitcherUI::image>();
}

} // namespace murkwell
