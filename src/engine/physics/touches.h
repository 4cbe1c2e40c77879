#pragma once

#include <vector>

#include "engine/physics/collider.h"

class btPersistentManifold;

namespace engine {

struct Piece;

// Knows which colliders touch, and tells both sides when that begins and ends.
class Touches {
public:
    // While Bullet steps: a trigger and something in it.
    void AddOverlap(const Piece& a, const Piece& b);
    // After the step: two solid colliders and where they meet.
    void AddContact(const Piece& a, const Piece& b, const btPersistentManifold& manifold);
    void Compare();
    // The collider is switched off: all that it touched ends.
    void End(int id);

    void Tell();
    void TellEnded();

private:
    struct Side {
        int id;
        Ref<Collider> collider;
        Ref<SceneObject> bodyObject;
    };
    struct Touch {
        Side a, b;
        bool isTrigger;
        bool hasEnded = false;
    };
    enum class Kind { ENTERED, STAYED, LEFT };
    struct Notice {
        Kind kind;
        Touch touch;
        std::vector<Vector3> points;
    };
    // What the current step has found.
    struct Finding {
        const Piece* a; // the older one
        const Piece* b;
        const btPersistentManifold* manifold; // none for triggers
    };
    static bool IsBefore(const Finding& finding, const Touch& touch);
    static Side SideOf(const Piece& piece);
    void Begin(const Finding& finding, std::vector<Touch>& now);
    static void TellSide(const Notice& notice, const Side& own, const Side& other);
    static void TellBoth(const Notice& notice);

    std::vector<Finding> findings;
    std::vector<Touch> known; // by the ids of both sides
    std::vector<Notice> notices;
};

} // namespace engine
