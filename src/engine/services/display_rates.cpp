/*
 * Hands requests for refresh rates on to Screen, after a check that throws while fails is set.
 */
#include "engine/services/display_rates.h"

#include <stdexcept>

#include "engine/render/screen.h"

namespace engine {
namespace {

void Reach() {
    if (DisplayRates::fails) throw std::runtime_error("the display does not answer");
}

} // namespace

std::vector<int> DisplayRates::Supported() {
    Reach();
    return Screen::refreshRates;
}

void DisplayRates::Ask(int rate) {
    // Comes first, so that a call that throws leaves asked and the screen as they were.
    Reach();
    asked = rate;
    Screen::SetRefreshRate(rate);
}

} // namespace engine
