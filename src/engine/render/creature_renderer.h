#pragma once

#include <array>

#include "engine/math/dictionary.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// One way in which a body bends. Animators and game code mix movements by their weights.
struct Movement {
    static constexpr std::size_t jointCount = 33;

    float weight = 0;
    // Where the body points at places from its tail to its head, in degrees about x, y and z.
    std::vector<Vector3> turns;
    float sides = 0; // degrees by which its sides, as wings, bend up
    // With a pace, it goes to and fro so many times a second, and so many waves run along the body to its tail.
    float pace = 0;
    float waves = 0;
    float phase = 0; // from 0 to 1 in each round; another start for each of several arms
    // Degrees a second at which a body that turns right has all of it; then its weight follows the turning.
    float fullTurn = 0;

    std::array<Vector3, jointCount> bends{}; // the turns at each joint of the spine

    void SpreadTurns();
    static void Describe(TypeBuilder<Movement>& type);
};

// Shows a mesh that lies along z, and bends it. What is at the object's own place stays there; waves run around it.
class CreatureRenderer final : public Renderer {
public:
    Asset<Mesh> mesh;
    // Objects right below this one that the body carries, such as a jaw, a lamp or what it strikes with. They are
    // placed as on the straight body.
    std::vector<Ref<Transform>> carried;

    // One of those that content gives it.
    void SetWeight(const std::string& movement, float weight);

    const Mesh* Shape(const View& view) override;

    static void Describe(TypeBuilder<CreatureRenderer>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    struct Joint {
        Vector3 position{0, 0, 0};
        glm::mat3 axes{1};
        Vector2 sides{0, 0};    // radians at the edges, now and a quarter of a round later
        Vector3 aside{0, 0, 0}; // from the middle of its waves
    };
    struct Rider {
        Ref<Transform> object;
        Vector3 position; // on the straight body
        Quaternion rotation;
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void BendIntoTurn();
    void Bend();
    void BendSpine();
    Joint JointAt(std::size_t index) const; // without its position
    Joint JointBeside(float place) const;   // in metres along the straight body
    Vector3 Bent(const Vector3& point, const Joint& joint) const;
    void Carry() const;

    Dictionary<std::string, Movement> movements; // animators point into it: it never grows
    std::array<Joint, Movement::jointCount> spine;
    std::vector<Rider> riders;
    float heading = 0; // degrees
    float turning = 0; // degrees a second
    Mesh bent;
    const Mesh* bentForm = nullptr; // which of its forms is bent as the spine is
    float shownFinest = 0;
};

} // namespace engine
