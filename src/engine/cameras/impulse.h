#pragma once

#include "engine/objects/component.h"

namespace engine {

// Shakes cameras, as blows and explosions do.
class ImpulseSource final : public Component {
public:
    Vector3 push{0, -0.5f, 0}; // how far a camera is thrown first, in metres
    float seconds = 0.6f;      // until it stands still
    float range = 0;           // metres from the source at which nothing is felt; 0 reaches everywhere

    void Fire() { FireWith(push); }
    void FireWith(const Vector3& otherPush);

    static void Describe(TypeBuilder<ImpulseSource>& type);
};

// Lets the camera on its object be shaken.
class ImpulseListener final : public Component {
public:
    float gain = 1;

    Vector3 Shift(const Vector3& position) const; // at this moment

    static void Describe(TypeBuilder<ImpulseListener>& type);
};

} // namespace engine
