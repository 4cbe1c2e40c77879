#pragma once

#include <vector>

#include "engine/objects/component.h"

namespace engine {

// A smooth way through the world.
class DollyTrack final : public Component {
public:
    std::vector<Vector3> points; // beside its object
    bool isClosed = false;

    float Length() const; // in metres
    // So many metres from the start. A closed track goes on past its end.
    Vector3 PointAt(float metres) const;

    static void Describe(TypeBuilder<DollyTrack>& type);

private:
    struct Step {
        Vector3 point;
        float metres; // from the start
    };
    const std::vector<Step>& Steps() const;

    mutable std::vector<Step> steps; // worked out when somebody asks first
};

// Carries its object along a track and turns it ahead.
class DollyCart final : public Component {
public:
    Ref<DollyTrack> track;
    float position = 0; // metres from the start
    float speed = 0;    // metres a second; below 0 it goes back

    void OnFrame() override;

    static void Describe(TypeBuilder<DollyCart>& type);
};

} // namespace engine
