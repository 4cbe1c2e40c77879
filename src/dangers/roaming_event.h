#pragma once

#include "dangers/world_event.h"
#include "engine/objects/layers.h"

namespace engine {
class NavigationAgent;
}

namespace murkwell {

// What roams the open water, and comes only where it finds some.
class RoamingWorldEvent : public WorldEvent {
public:
    Ref<NavigationAgent> navMeshAgent;
    float maxTravelDistance = 0; // metres
    float finishDelaySec = 0;
    LayerMask forbiddenSpawnLayers;

    void Activate() override; // calls Begin where there is open water

    static void Describe(TypeBuilder<RoamingWorldEvent>& type);

protected:
    virtual void Begin() = 0;
    virtual void FadeAway() = 0;
    // At least half of its distance away, where that can be found.
    void PickDestination();
    bool IsTimeOver() const;

    Vector3 destination{0, 0, 0};

private:
    void Leave() override;
    bool PlaceOnOpenWater();
    Vector3 RandomNavMeshLocation() const;

    double spawnTime = 0;
};

} // namespace murkwell
