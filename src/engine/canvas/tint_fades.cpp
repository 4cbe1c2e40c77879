/*
 * Moves the tints of graphics to target colours over time. Start notes a fade or sets the tint at
 * once, and Run, called once a frame, advances the shared list and drops fades that are done or
 * whose graphic is gone.
 */
#include "engine/canvas/tint_fades.h"

#include <algorithm>

#include "engine/math/colours.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

struct Fade {
    Ref<Graphic> graphic;
    Colour from;
    Colour to;
    float seconds;
    float passed = 0;
};
std::vector<Fade> fades;

} // namespace

void TintFades::Start(Graphic& graphic, const Colour& target, float seconds) {
    // Ends an earlier fade of the same graphic, so two never pull at one tint. The new one begins
    // at the tint reached so far.
    std::erase_if(fades, [&](const Fade& fade) { return fade.graphic.Get() == &graphic; });
    if (seconds <= 0 || graphic.tint == target) {
        Set(graphic, target);
    } else {
        fades.push_back({graphic, graphic.tint, target, seconds});
    }
}

void TintFades::Run() {
    for (Fade& fade : fades) {
        if (!fade.graphic) continue;
        fade.passed += Time::unscaledDelta;
        Set(*fade.graphic, Blend(fade.from, fade.to, std::min(fade.passed / fade.seconds, 1.0f)));
    }
    std::erase_if(fades, [](const Fade& fade) { return !fade.graphic || fade.passed >= fade.seconds; });
}

void TintFades::Set(Graphic& graphic, const Colour& tint) {
    graphic.tint = tint;
    graphic.MarkMoved();
}

} // namespace engine
