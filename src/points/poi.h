#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// A place in the world that the boat can do something at.
class POI : public Component {
public:
    bool canBeGhostWindTarget = false;
    Ref<Transform> ghostWindTargetTransform;
    Ref<Transform> interactPointTargetTransform; // where the icon floats; else over the place itself

    virtual bool CanBeGhostWindTarget() const { return canBeGhostWindTarget; }

    static void Describe(TypeBuilder<POI>& type);
};

} // namespace murkwell
