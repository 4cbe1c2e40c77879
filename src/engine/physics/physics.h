#pragma once

#include <optional>
#include <vector>

#include "engine/math/vectors.h"
#include "engine/objects/layers.h"
#include "engine/physics/collider.h"

namespace engine {

struct Ray {
    Vector3 origin{0, 0, 0};
    Vector3 direction{0, 0, 1}; // of any length but 0
    float length = 1e6f;
    LayerMask layers{LayerMask::all};
    bool hitsTriggers = true;
};

struct RayHit {
    Ref<Collider> collider;
    Vector3 point{0, 0, 0};
    Vector3 normal{0, 1, 0};
    float distance = 0;
};

// The simulated world. Objects take part in it through their colliders and rigid bodies; here the game asks what is
// where. Answers know the colliders as they stood at the first question of this update or fixed step; a ray does not
// hit a collider that it starts in.
class Physics {
public:
    static inline Vector3 gravity{0, -9.81f, 0};
    // Colliders of two layers pass through each other and give no notices, unless content lets them meet: all do at
    // first.
    static void SetMeeting(LayerMask some, LayerMask others, bool doMeet);
    static bool DoMeet(int layer, int other);

    static std::optional<RayHit> Cast(const Ray& ray);
    // One hit a collider, the nearest first, and no more than most.
    static void CastAll(const Ray& ray, std::vector<RayHit>& hits, std::size_t most = 1000);
    // What touches the sphere, in the order in which it was switched on.
    static void OverlapSphere(const Vector3& centre, float radius, LayerMask layers, std::vector<Ref<Collider>>& found,
                              bool findsTriggers = true);

    // Of all solid colliders without a body that reach between two heights: three corners a triangle.
    static std::vector<Vector3> StandingTriangles(LayerMask layers, float lowest, float highest);

    // The frame's steps.
    static void BeginFixedStep(); // objects stand where physics has them
    static void Simulate();
    static void TellContacts();
    static void TellDestroyed();    // who touched what is about to be destroyed hears of it while it still exists
    static void ShowBetweenSteps(); // moving bodies stand where they are drawn
    // Forgets everything.
    static void Clear();
};

} // namespace engine
