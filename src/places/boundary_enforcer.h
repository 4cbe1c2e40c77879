#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace murkwell {

class WorldEventData;

// Keeps the boat on the chart: beyond a first distance from here there is a warning, and beyond a second one something
// comes for it. That comes again only after the boat was back within the first.
class BoundaryEnforcer final : public Component {
public:
    Ref<SceneObject> outOfBoundsWarning;
    float mainSoftBoundaryRadius = 0;
    float mainHardBoundaryRadius = 0;
    Asset<WorldEventData> leviathanAttackEvent;
    float checkIntervalSec = 0;

    static void Describe(TypeBuilder<BoundaryEnforcer>& type);

private:
    void OnFrame() override;
    void Check(float distance);
    bool IsAttackRunning() const;

    bool hasSpawnedLeviathan = false;
    double timeOfLastCheck = 0;
};

} // namespace murkwell
