#pragma once

#include <vector>

#include "engine/objects/component.h"

namespace engine {

// Several things that a camera shows together. Its object stands in their middle, for cameras to follow and to look at;
// one that follows it goes as far away as it must to have all of them in its view.
class CameraTargetGroup final : public Component {
public:
    struct Member {
        Ref<Transform> target;
        float weight = 1; // in the middle
        float radius = 0; // that must be seen around it, in metres

        static void Describe(TypeBuilder<Member>& type);
    };
    std::vector<Member> members;

    void Add(Ref<Transform> target, float weight = 1, float radius = 0) { members.push_back({target, weight, radius}); }
    void Clear() { members.clear(); }

    float DistanceToFit(float fieldOfView) const;

    static void RunFrame(); // the frame's step

    static void Describe(TypeBuilder<CameraTargetGroup>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void MoveToMiddle();
};

} // namespace engine
