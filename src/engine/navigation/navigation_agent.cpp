/*
 * Walks objects across the navigation mesh with a Detour path corridor. Enabled agents stand in
 * one shared list, and RunAgents moves them once per frame. SetDestination searches a path and
 * hands it to the agent's route; Move then takes up the object's present place, looks at the
 * corners ahead, changes the velocity and writes the new place back. A route belongs to one mesh,
 * so when another mesh becomes current, the agent gets a new route and searches again.
 */
#include "engine/navigation/navigation_agent.h"

#include <recastnavigation/DetourPathCorridor.h>

#include <array>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/navigation/navigation_mesh.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr int longestRoute = 2048;
// RunAgents iterates over this, so nothing called from Move may enable or disable an agent.
std::vector<Ref<NavigationAgent>> agents;

} // namespace

// An agent's place on the mesh and the way that it follows.
class AgentRoute {
public:
    // Until a path is given, the corridor is just the polygon stood on. The shared pointer keeps
    // the mesh alive for it, even after the surface has built another.
    AgentRoute(std::shared_ptr<NavigationMesh> onMesh, const MeshPlace& place) : mesh(std::move(onMesh)) {
        corridor.init(longestRoute);
        corridor.reset(place.polygon, &place.point.x);
    }

    void Follow(const NavigationPath& path) {
        // An empty path changes the status alone, as a corridor needs at least one polygon. The
        // corridor keeps its own position, so the path has to begin where the agent stands.
        status = path.status;
        if (path.polygons.empty()) return;
        goal = path.corners.back();
        corridor.setCorridor(&path.corners.back().x, path.polygons.data(), static_cast<int>(path.polygons.size()));
    }

    // As many as there are and fit in.
    template <std::size_t most>
    std::size_t FindCorners(std::array<Vector3, most>& corners, const dtQueryFilter& filter) {
        std::array<unsigned char, most> flags;
        std::array<dtPolyRef, most> polygons;
        return static_cast<std::size_t>(corridor.findCorners(&corners[0].x, flags.data(), polygons.data(),
                                                             static_cast<int>(most), &mesh->Query(), &filter));
    }

    // The next corner, and how far it is to the end if that is near.
    struct Ahead {
        Vector3 corner;
        float distance;
    };
    // Adds up the legs to at most four corners: 3 m to the first and 4 m on to the second give 7.
    // With more corners left, the sum is less than the whole way.
    Ahead LookAhead(const dtQueryFilter& filter) {
        std::array<Vector3, 4> corners;
        const std::size_t count = FindCorners(corners, filter);
        if (count == 0) return {Place(), 0};
        float distance = glm::distance(Place(), corners[0]);
        for (std::size_t index = 1; index < count; ++index) {
            distance += glm::distance(corners[index - 1], corners[index]);
        }
        return {corners[0], distance};
    }

    Vector3 Place() const { return {corridor.getPos()[0], corridor.getPos()[1], corridor.getPos()[2]}; }
    void MoveTo(const Vector3& point, const dtQueryFilter& filter) {
        // Slides along the mesh's edges instead of leaving it, and adapts the corridor's polygons
        // to the new place.
        corridor.movePosition(&point.x, &mesh->Query(), &filter);
    }

    const std::shared_ptr<NavigationMesh> mesh;
    PathStatus status = PathStatus::INVALID;
    Vector3 goal{0, 0, 0}; // also when the path ends before it

private:
    dtPathCorridor corridor;
};

NavigationAgent::NavigationAgent() = default;
NavigationAgent::~NavigationAgent() = default;

void NavigationAgent::OnEnabled() {
    agents.emplace_back(*this);
    StepOntoMesh();
}

void NavigationAgent::OnDisabled() {
    std::erase(agents, Ref<NavigationAgent>(*this));
    route = nullptr;
    velocity = {0, 0, 0};
}

// Takes over the mesh's height as well, which Move doesn't. With no place within 10 m the route
// stays null, and Move tries again in the next frame.
void NavigationAgent::StepOntoMesh() {
    route = nullptr;
    const auto mesh = NavigationMesh::Current();
    const auto place = mesh ? mesh->Nearest(Position(), farthestStep, areas) : std::nullopt;
    if (!place) return;
    route = std::make_unique<AgentRoute>(mesh, *place);
    transform->SetPosition(place->point);
}

void NavigationAgent::ChangeMesh() {
    // Read before StepOntoMesh drops the route. After SetDestination this is the point asked for,
    // not the end of a partial path, so the new mesh may lead all the way.
    const auto goal = route && route->status != PathStatus::INVALID ? std::optional(route->goal) : std::nullopt;
    StepOntoMesh();
    if (goal) SetDestination(*goal);
}

bool NavigationAgent::IsOnMesh() const { return route != nullptr; }

std::vector<Vector3> NavigationAgent::CornersAhead() const {
    if (Status() == PathStatus::INVALID) return {};
    std::array<Vector3, 64> corners;
    const std::size_t count = route->FindCorners(corners, FilterFor(areas));
    return {corners.begin(), corners.begin() + count};
}

PathStatus NavigationAgent::Status() const { return route ? route->status : PathStatus::INVALID; }

NavigationPath NavigationAgent::FindPath(const Vector3& to, std::int32_t throughAreas) const {
    return Navigation::FindPath(Position(), to, throughAreas);
}

void NavigationAgent::SetDestination(const Vector3& destination) {
    SetPath(FindPath(destination, areas));
    // Has to come after SetPath, which sets the goal to the path's last corner.
    if (route) route->goal = destination;
}

void NavigationAgent::SetPath(const NavigationPath& path) {
    if (route) route->Follow(path);
}

void NavigationAgent::Move(float seconds) {
    if (!route || route->mesh != NavigationMesh::Current()) ChangeMesh();
    if (!route) return;
    const dtQueryFilter filter = FilterFor(areas);
    const Vector3 position = Position();
    // Something else may have moved the object since the last frame; the corridor follows it, but
    // at the mesh's height.
    route->MoveTo({position.x, route->Place().y, position.z}, filter);
    const auto [corner, distance] = route->LookAhead(filter);
    // The limit below comes from v² = 2as: with an acceleration of 8 and 0.25 m left it is 2 m/s;
    // with 1 m left it would be 4, so the default speed of 3.5 holds.
    const float left = distance - stoppingDistance;
    // Slow enough to come to a stand at the end.
    const float most = left > 0 ? std::min(speed, std::sqrt(2 * acceleration * left)) : 0;
    velocity = MoveTowards(velocity, Normalized(corner - route->Place()) * most, acceleration * seconds);
    if (velocity == Vector3(0)) return;
    route->MoveTo(route->Place() + velocity * seconds, filter);
    // The corridor's place counts, as the mesh's edge may have cut the step short.
    transform->SetPosition({route->Place().x, position.y, route->Place().z});
    if (turns && most > 0) {
        transform->SetRotation(RotateTowards(transform->Rotation(), LookRotation(velocity), turningSpeed * seconds));
    }
}

void Navigation::RunAgents() {
    if (Time::delta <= 0) return;
    for (const auto& agent : agents) agent->Move(Time::delta);
}

void NavigationAgent::Describe(TypeBuilder<NavigationAgent>& type) {
    type.Base<Component>();
    type.Fields<&NavigationAgent::speed, &NavigationAgent::acceleration, &NavigationAgent::stoppingDistance,
                &NavigationAgent::turns, &NavigationAgent::turningSpeed, &NavigationAgent::areas>();
    type.Property<&NavigationAgent::IsOnMesh>("isOnMesh");
    type.Property<&NavigationAgent::Status>("status");
}

} // namespace engine
