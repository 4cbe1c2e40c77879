#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"

namespace murkwell {

// An eye: now and then it looks for something in a cone ahead of it, with nothing in between.
class FieldOfView final : public Component {
public:
    float timeBetweenSearchesSec = 0.25f;
    float viewRadius = 0; // metres
    float viewAngle = 0;  // degrees from side to side
    LayerMask playerMask;
    LayerMask obstacleMask;
    Ref<SceneObject> TrackedObject; // what the last search saw

    void FindTarget() { TrackedObject = FindTargetForMask(playerMask); }
    Ref<SceneObject> FindTargetForMask(LayerMask mask) const;

    static void Describe(TypeBuilder<FieldOfView>& type);

private:
    void OnFrame() override;
    bool Sees(const Transform& target) const;

    double timeOfLastSearch = 0;
};

} // namespace murkwell
