#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "monsters/gale_cliffs_enums.h"
#include "places/path_followers.h"

// What lies in the waters of the hunters, for them to find.
namespace murkwell {

// A route that somebody can swim.
class EntityPath final : public Component {
public:
    std::vector<Ref<Transform>> route; // the waypoints

    static void Describe(TypeBuilder<EntityPath>& type);
};

// Where the hunter of the cliffs goes on after it has lost the boat, and how it leaves.
class GCMonsterRouteReference final : public Component {
public:
    std::vector<Ref<EntityPath>> Routes;
    std::vector<Ref<EntityPath>> ExitRoutes; // taken from their first waypoints on

    static void Describe(TypeBuilder<GCMonsterRouteReference>& type);
};

// Wakes the hunter of the cliffs when the boat touches it.
class GCMonsterSpawnTrigger final : public Component {
public:
    Ref<EntityPath> spawnRoute; // that the hunter comes along
    RouteDirection Direction = RouteDirection::FORWARDS;

    static void Describe(TypeBuilder<GCMonsterSpawnTrigger>& type);

private:
    void OnCollisionEntered(const Contact& contact) override;
    void OnTriggerEntered(Collider& other) override;
};

// A hole in a cliff. The hunter that swims into it shakes rocks loose.
class GCMonsterHole final : public Component {
public:
    GaleCliffsMonsterHole linkedHole = GaleCliffsMonsterHole::NONE;
    GaleCliffsIsland linkedIsland = GaleCliffsIsland::NONE;

    static void Describe(TypeBuilder<GCMonsterHole>& type);

private:
    void OnTriggerEntered(Collider& other) override;
};

} // namespace murkwell
