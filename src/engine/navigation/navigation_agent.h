#pragma once

#include <memory>

#include "engine/navigation/navigation.h"
#include "engine/objects/component.h"

namespace engine {

class AgentRoute;

// Moves its object over the navigation mesh: along x and z; its height is its own affair. Switched on, it is put on the
// nearest point of the mesh; switched off, it forgets its path, and anyone may move the object.
class NavigationAgent final : public Component {
public:
    static constexpr int order = 100;

    float speed = 3.5f;
    float acceleration = 8;
    float stoppingDistance = 0;
    bool turns = true; // towards where it goes
    float turningSpeed = 120;
    std::int32_t areas = allAreas;

    NavigationAgent();
    ~NavigationAgent() override;

    // The path is known when this returns.
    void SetDestination(const Vector3& destination);
    void SetPath(const NavigationPath& path);
    NavigationPath FindPath(const Vector3& to, std::int32_t throughAreas = allAreas) const;
    PathStatus Status() const; // of its path; INVALID without one
    bool IsOnMesh() const;
    std::vector<Vector3> CornersAhead() const; // of its path, the nearest of many
    const Vector3& Velocity() const { return velocity; }

    static void Describe(TypeBuilder<NavigationAgent>& type);

private:
    friend class Navigation;

    void OnEnabled() override;
    void OnDisabled() override;
    void StepOntoMesh();
    void ChangeMesh(); // on the way to the same goal
    void Move(float seconds);

    static constexpr float farthestStep = 10;

    std::unique_ptr<AgentRoute> route; // while it is on the mesh
    Vector3 velocity{0, 0, 0};
};

} // namespace engine
