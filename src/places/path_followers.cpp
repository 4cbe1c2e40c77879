/*
 * Moves navigation agents along a route, after a moving target or to one fixed spot, and tells
 * others by events when they arrive or find no way. Each mover is started through its Init(), and
 * its OnFrame() then compares distances and hands the agent a new destination or path when needed.
 * While the agent is disabled, OnFrame() does nothing. The detector at the end turns contacts with
 * the player into an event.
 */
#include "places/path_followers.h"

#include <glm/geometric.hpp>

#include "core/custom_debug.h"
#include "core/vector_utils.h"
#include "engine/math/approach.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/contact.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// The start index has to lie on the route: SetDestination() looks it up with at(), which throws
// otherwise, and isInit then isn't set by this call.
void SimplePathFollow::Init(const RouteConfig& newRouteConfig) {
    routeConfig = newRouteConfig;
    pathIndex = routeConfig.startIndex;
    SetDestination();
    isInit = true;
}

void SimplePathFollow::MoveToClosestPathPoint() {
    if (!navMeshAgent->IsActiveAndEnabled()) return;
    pathIndex = VectorUtils::GetClosestIndex(*transform, routeConfig.route);
    SetDestination();
}

// Also tells whether the route is finished: without a loop the index stays one past either end,
// and OnFrame() then does nothing more.
bool SimplePathFollow::IsOnRoute() const {
    return pathIndex >= 0 && pathIndex < static_cast<int>(routeConfig.route.size());
}

void SimplePathFollow::SetDestination() {
    navMeshAgent->SetDestination(routeConfig.route.at(static_cast<std::size_t>(pathIndex))->Position());
}

void SimplePathFollow::OnFrame() {
    if (!isInit || !navMeshAgent->IsActiveAndEnabled() || !IsOnRoute()) return;
    const Vector3 waypoint = routeConfig.route[static_cast<std::size_t>(pathIndex)]->Position();
    if (glm::distance(Position(), waypoint) < waypointDistanceThreshold) return GoOn();
    // An agent that was switched off in between has forgotten its way.
    if (navMeshAgent->Status() == PathStatus::INVALID) SetDestination();
}

// On a route of three points, going forwards from 2 gives 3, which a loop turns into 0. Going
// backwards from 0 gives -1, which becomes 2. Without a loop, either one completes the path.
void SimplePathFollow::GoOn() {
    const bool isForwards = routeConfig.direction == RouteDirection::FORWARDS;
    pathIndex += isForwards ? 1 : -1;
    if (!IsOnRoute() && loop) pathIndex = isForwards ? 0 : static_cast<int>(routeConfig.route.size()) - 1;
    if (IsOnRoute()) {
        SetDestination();
    } else {
        OnPathComplete.Raise();
    }
}

void TargetFollow::Init(Ref<SceneObject> newTarget) {
    CustomDebug::EditorLog("[TargetFollow] Init()");
    Target = newTarget;
    // Makes the refresh wait count as over, so the next path isn't held back by one set for an
    // earlier target.
    timeOfLastPathSet = -std::numeric_limits<double>::infinity();
}

void TargetFollow::OnFrame() {
    if (!Target || !navMeshAgent->IsActiveAndEnabled()) return;
    // The aim has this object's own height, so only the horizontal distance counts here.
    if (glm::distance(Position(), AimBeyond(0)) < pathLockThreshold) return;
    if (Time::now <= timeOfLastPathSet + timeBetweenPathRefreshesSec) return;
    // The farthest aim is tried first, so the agent heads past the target where there is room and
    // settles for the target's own spot last.
    for (const float metres : {4.0f, 3.0f, 2.0f, 1.0f, 0.0f}) {
        if (TryPathTo(AimBeyond(metres))) return;
    }
    // The time of the last path is left unchanged, so the search isn't delayed and runs again in
    // the next frame.
    OnPathError.Raise();
}

// Behind the target, as seen from here and at the same height.
Vector3 TargetFollow::AimBeyond(float metres) const {
    const Vector3 target = Target->transform->Position();
    const Vector3 aim{target.x, Position().y, target.z};
    // Seen from (0, 0, 0), a target at (10, 3, 0) and 4 metres give (14, 0, 0).
    return aim + Normalized(aim - Position()) * metres;
}

bool TargetFollow::TryPathTo(const Vector3& aim) {
    const NavigationPath path = navMeshAgent->FindPath(aim, navMeshAgent->areas);
    const auto corners = path.FirstCorners();
    // A path that stops short of the aim is refused, and the agent keeps the one it has.
    if (corners.empty() || glm::distance(corners.back(), aim) >= arriveThreshold) return false;
    navMeshAgent->SetPath(path);
    timeOfLastPathSet = Time::now;
    return true;
}

void TargetMove::Init(const Ref<SceneObject>& target) {
    CustomDebug::EditorLog("[TargetMove] Init(" + target->name + ")");
    // Read once, so the goal stays where the target was at this moment even if the target moves
    // on.
    targetPosition = target->transform->Position();
    navMeshAgent->SetDestination(targetPosition);
}

void TargetMove::OnFrame() {
    if (!navMeshAgent->IsActiveAndEnabled()) return;
    if (glm::distance(Position(), targetPosition) >= waypointDistanceThreshold) return;
    CustomDebug::EditorLog("[TargetMove] reached its target");
    OnPathComplete.Raise();
}

// Solid contacts and triggers raise the same event, so listeners needn't know which kind of
// collider is used.
void SimplePlayerDetector::OnCollisionEntered(const Contact& contact) {
    if (IsPlayer(contact.other)) OnPlayerDetected.Raise();
}
void SimplePlayerDetector::OnTriggerEntered(Collider& other) {
    if (IsPlayer(other)) OnPlayerDetected.Raise();
}

void RouteConfig::Describe(TypeBuilder<RouteConfig>& type) {
    type.Fields<&RouteConfig::route, &RouteConfig::startIndex, &RouteConfig::direction>();
}
void SimplePathFollow::Describe(TypeBuilder<SimplePathFollow>& type) {
    type.Base<Component>();
    type.Fields<&SimplePathFollow::navMeshAgent, &SimplePathFollow::waypointDistanceThreshold,
                &SimplePathFollow::loop>();
    type.Property<&SimplePathFollow::pathIndex>("pathIndex");
}
void TargetFollow::Describe(TypeBuilder<TargetFollow>& type) {
    type.Base<Component>();
    type.Fields<&TargetFollow::navMeshAgent, &TargetFollow::arriveThreshold, &TargetFollow::timeBetweenPathRefreshesSec,
                &TargetFollow::pathLockThreshold>();
}
void TargetMove::Describe(TypeBuilder<TargetMove>& type) {
    type.Base<Component>();
    type.Fields<&TargetMove::navMeshAgent, &TargetMove::waypointDistanceThreshold>();
}
void SimplePlayerDetector::Describe(TypeBuilder<SimplePlayerDetector>& type) { type.Base<PlayerDetector>(); }

} // namespace murkwell
