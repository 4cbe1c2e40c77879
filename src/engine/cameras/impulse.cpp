/*
 * Keeps a list of running impulses, shared by all sources and listeners, and works out how far
 * they move a camera at a given place. Firing adds an entry with a copy of the source's place and
 * range, so later changes to the source don't alter it. Shift only reads the list and adds up what
 * is still running.
 */
#include "engine/cameras/impulse.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <vector>

#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float swings = 3; // there and back, until it stands still

struct Impulse {
    Vector3 origin;
    Vector3 push;
    float range;
    double start;
    float seconds;

    bool IsOver() const { return Time::now >= start + seconds || Time::now < start; }
    Vector3 ShiftAt(const Vector3& position) const {
        const float passed = static_cast<float>(Time::now - start) / seconds;
        const float nearness = range > 0 ? std::max(1 - glm::distance(origin, position) / range, 0.0f) : 1;
        // The sine starts at 0, so nothing jumps, and the squared factor fades it out. With 0.6
        // seconds, after 0.05 the sine is at its first peak and the shift is about 0.84 of the
        // push, less with distance: 4 m away in a range of 10 leaves 0.6 of it.
        return push * (std::sin(passed * swings * glm::two_pi<float>()) * (1 - passed) * (1 - passed) * nearness);
    }
};
std::vector<Impulse> impulses;

} // namespace

void ImpulseSource::FireWith(const Vector3& otherPush) {
    std::erase_if(impulses, [](const Impulse& impulse) { return impulse.IsOver(); });
    // ShiftAt divides by the seconds, so an impulse without any must not get in.
    if (seconds > 0) impulses.push_back({Position(), otherPush, range, Time::now, seconds});
}

Vector3 ImpulseListener::Shift(const Vector3& position) const {
    Vector3 shift(0);
    for (const Impulse& impulse : impulses) {
        if (!impulse.IsOver()) shift += impulse.ShiftAt(position);
    }
    return shift * gain;
}

void ImpulseSource::Describe(TypeBuilder<ImpulseSource>& type) {
    type.Base<Component>();
    type.Fields<&ImpulseSource::push, &ImpulseSource::seconds, &ImpulseSource::range>();
    type.Method<&ImpulseSource::Fire>("Fire");
    type.Method<&ImpulseSource::FireWith>("FireWith");
}

void ImpulseListener::Describe(TypeBuilder<ImpulseListener>& type) {
    type.Base<Component>();
    type.Fields<&ImpulseListener::gain>();
}

} // namespace engine
