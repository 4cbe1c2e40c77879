/*
 * Turns player input into a smoothly moving value and can bring that value back to a centre. Steer
 * reads the named axis through one shared function and says whether the player is steering; that
 * answer is meant for CameraRecentering::Move, which starts its wait anew each time it is true.
 */
#include "engine/cameras/camera_axis.h"

#include <algorithm>
#include <cmath>

#include "engine/reflection/type_builder.h"
#include "engine/tweens/easing.h"

namespace engine {
namespace {

Ref<Trackable> inputOwner;
std::function<float(const std::string&)> readInput;

} // namespace

void CameraInput::Set(Trackable* owner, std::function<float(const std::string&)> read) {
    inputOwner = owner;
    readInput = std::move(read);
}

// An owner that is gone counts as no input, so the function isn't called after its owner's end.
float CameraInput::Read(const std::string& axis) { return inputOwner && readInput ? readInput(axis) : 0; }

bool CameraAxis::Steer(float seconds) {
    const float wanted = input.empty() ? 0 : CameraInput::Read(input) * (isInverted ? -speed : speed);
    currentSpeed += (wanted - currentSpeed) * ShareOfWay(smoothing, seconds);
    value += currentSpeed * seconds;
    if (!isRound) {
        value = std::clamp(value, min, max);
    } else if (value < min || value > max) {
        // Works over several rounds too: from -180 to 180, 190 becomes -170 and -190 becomes 170.
        // It needs max above min.
        value -= std::floor((value - min) / (max - min)) * (max - min);
    }
    // Tells of input, not movement: the value may still glide on while this is false.
    return wanted != 0;
}

void CameraRecentering::Move(CameraAxis& axis, float centre, bool isSteered, float frameSeconds) {
    if (!isEnabled || isSteered) waited = moved = 0;
    if (!isEnabled || isSteered) return;
    waited += frameSeconds;
    if (waited < waitSeconds) return;
    // Taken once, at the start of the way back. Later frames shrink this distance, so a centre
    // that moves meanwhile is followed.
    if (moved == 0) distance = AngleTo(centre, axis.value);
    moved += frameSeconds;
    const float share = moved < seconds ? Ease(Easing::IN_OUT_SINE, moved / seconds) : 1;
    axis.value = AngleTo(0, centre + distance * (1 - share));
    if (share < 1) return;
    isEnabled = false;
    waited = moved = 0;
}

// From 350 to 10 gives 20, not -340.
float AngleTo(float from, float to) { return std::remainder(to - from, 360.0f); }

float ShareOfWay(float wholeSeconds, float frameSeconds) {
    // After wholeSeconds 1 % of the way is left, at any frame rate: two frames of half that time
    // leave 0.1 * 0.1. Zero seconds means at once.
    return wholeSeconds > 0 ? 1 - std::pow(0.01f, frameSeconds / wholeSeconds) : 1;
}

void CameraAxis::Describe(TypeBuilder<CameraAxis>& type) {
    type.Fields<&CameraAxis::value, &CameraAxis::min, &CameraAxis::max, &CameraAxis::isRound, &CameraAxis::input,
                &CameraAxis::speed, &CameraAxis::isInverted, &CameraAxis::smoothing>();
}

void CameraRecentering::Describe(TypeBuilder<CameraRecentering>& type) {
    type.Fields<&CameraRecentering::isEnabled, &CameraRecentering::waitSeconds, &CameraRecentering::seconds>();
}

} // namespace engine
