#pragma once

#include <limits>
#include <vector>

#include "boat/player_detector.h"
#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace engine {
class NavigationAgent;
}

// How creatures get about. Each drives a navigation agent, and rests while that is switched off.
namespace murkwell {

enum class RouteDirection { FORWARDS, BACKWARDS };
inline EnumTable Describe(RouteDirection) {
    return EnumTable::Of<RouteDirection::FORWARDS, RouteDirection::BACKWARDS>();
}

struct RouteConfig {
    std::vector<Ref<Transform>> route; // the waypoints
    int startIndex = 0;
    RouteDirection direction = RouteDirection::FORWARDS;

    static void Describe(TypeBuilder<RouteConfig>& type);
};

// Goes from waypoint to waypoint.
class SimplePathFollow : public Component {
public:
    Ref<NavigationAgent> navMeshAgent;
    float waypointDistanceThreshold = 0; // metres from which on it has reached one
    bool loop = false;                   // begins again at the other end
    Event<> OnPathComplete;

    void Init(const RouteConfig& newRouteConfig);
    void MoveToClosestPathPoint();
    const std::vector<Ref<Transform>>& Waypoints() const { return routeConfig.route; }

    static void Describe(TypeBuilder<SimplePathFollow>& type);

protected:
    void OnFrame() override;

private:
    bool IsOnRoute() const;
    void GoOn();
    void SetDestination();

    RouteConfig routeConfig;
    int pathIndex = 0; // of the waypoint that it is on its way to; outside the route when it has finished
    bool isInit = false;
};

// Goes after something that moves.
class TargetFollow final : public Component {
public:
    Ref<NavigationAgent> navMeshAgent;
    float arriveThreshold = 0; // metres from its aim at which a path may end
    float timeBetweenPathRefreshesSec = 0.25f;
    float pathLockThreshold = 0; // metres from the target within which it keeps its path
    Event<> OnPathError;         // nothing leads there
    Ref<SceneObject> Target;

    void Init(Ref<SceneObject> newTarget);

    static void Describe(TypeBuilder<TargetFollow>& type);

private:
    void OnFrame() override;
    Vector3 AimBeyond(float metres) const;
    bool TryPathTo(const Vector3& aim);

    double timeOfLastPathSet = -std::numeric_limits<double>::infinity();
};

// Goes to where something was. Once there, it says so in every frame.
class TargetMove final : public Component {
public:
    Ref<NavigationAgent> navMeshAgent;
    float waypointDistanceThreshold = 0; // metres from which on it is there
    Event<> OnPathComplete;

    void Init(const Ref<SceneObject>& target);

    static void Describe(TypeBuilder<TargetMove>& type);

private:
    void OnFrame() override;

    Vector3 targetPosition{0, 0, 0};
};

// Tells of every touch of the boat, also while it is touched already.
class SimplePlayerDetector final : public PlayerDetector {
public:
    static void Describe(TypeBuilder<SimplePlayerDetector>& type);

private:
    void OnCollisionEntered(const Contact& contact) override;
    void OnTriggerEntered(Collider& other) override;
};

} // namespace murkwell
