/*
 * Turns what a physics step found into calls to components on both sides of a touch. AddOverlap
 * and AddContact collect findings, Compare matches them against the touches known from before and
 * queues notices, and Tell delivers these. End marks the touches of a collider, and TellEnded,
 * also run first by Tell, removes and reports them. Findings and known touches are both ordered by
 * their pairs of ids, with the smaller id first, so that one pass can match them. Callbacks run
 * apart from the comparison, as they may change the scene.
 */
#include "engine/physics/touches.h"

#include <algorithm>
#include <tuple>

#include "engine/objects/lifecycle.h"
#include "engine/physics/body.h"
#include "engine/physics/contact.h"

namespace engine {
namespace {

// Bullet knows contacts a little before they happen.
bool IsFirm(const btPersistentManifold& manifold) {
    for (int index = 0; index < manifold.getNumContacts(); ++index) {
        const btManifoldPoint& point = manifold.getContactPoint(index);
        // The distance is negative when the shapes are inside each other. A gap still counts if
        // the solver has already pushed there, as such bodies may never quite meet.
        if (point.getDistance() <= 0 || point.getAppliedImpulse() > 0) return true;
    }
    return false;
}

std::vector<Vector3> PointsOf(const btPersistentManifold& manifold) {
    std::vector<Vector3> points;
    for (int index = 0; index < manifold.getNumContacts(); ++index) {
        points.push_back(FromBullet(manifold.getContactPoint(index).getPositionWorldOnB()));
    }
    return points;
}

template <class Call>
void ForEachComponent(const Ref<SceneObject>& object, const char* callback, Call call) {
    if (!object) return;
    const auto& components = object->Components();
    const std::size_t count = components.size();
    // A callback can add or remove components. Taking the smaller count leaves out those added
    // meanwhile and stays within the list if it shrank.
    for (std::size_t index = 0; index < std::min(count, components.size()); ++index) {
        Component& component = *components[index];
        KeepAlive running(component);
        Guarded(component, callback, [&] { call(component); });
        // The callback may have destroyed the object, and the component list with it.
        if (!object) return;
    }
}

} // namespace

void Touches::AddOverlap(const Piece& a, const Piece& b) {
    // Ordering the pair makes the direction irrelevant: 7 meeting 3 and 3 meeting 7 are both
    // stored as 3 and 7.
    findings.push_back(a.id < b.id ? Finding{&a, &b, nullptr} : Finding{&b, &a, nullptr});
}

void Touches::AddContact(const Piece& a, const Piece& b, const btPersistentManifold& manifold) {
    findings.push_back(a.id < b.id ? Finding{&a, &b, &manifold} : Finding{&b, &a, &manifold});
}

bool Touches::IsBefore(const Finding& finding, const Touch& touch) {
    return std::tuple(finding.a->id, finding.b->id) < std::tuple(touch.a.id, touch.b.id);
}

Touches::Side Touches::SideOf(const Piece& piece) {
    // Without a body, the collider's own object takes its place, and TellSide then calls that
    // object just once.
    return {piece.id, piece.collider, piece.form.body ? piece.form.body->component.object : piece.collider.object};
}

void Touches::Begin(const Finding& finding, std::vector<Touch>& now) {
    // A contact that isn't firm yet doesn't become known, so it is tried again after the next
    // step.
    if (finding.manifold && !IsFirm(*finding.manifold)) return;
    now.push_back({SideOf(*finding.a), SideOf(*finding.b), finding.manifold == nullptr});
    Notice notice{Kind::ENTERED, now.back(), {}};
    // The points are copied now because Bullet changes its manifolds in later steps, while the
    // notice waits for Tell.
    if (finding.manifold) notice.points = PointsOf(*finding.manifold);
    notices.push_back(std::move(notice));
}

// Merges two sorted lists. With (1,2) and (1,5) known and (1,2) and (1,3) found, the first goes
// on, (1,3) begins when (1,5) is reached, and (1,5) has ended. The new list comes out sorted
// again, ready for the next step.
void Touches::Compare() {
    const auto idsOf = [](const Finding& finding) { return std::tuple(finding.a->id, finding.b->id); };
    std::sort(findings.begin(), findings.end(), [&](auto& a, auto& b) { return idsOf(a) < idsOf(b); });
    std::vector<Touch> now;
    now.reserve(known.size() + findings.size());
    std::vector<Notice> partings;
    auto finding = findings.begin();
    for (Touch& touch : known) {
        for (; finding != findings.end() && IsBefore(*finding, touch); ++finding) Begin(*finding, now);
        const bool isFound = finding != findings.end() && idsOf(*finding) == std::tuple(touch.a.id, touch.b.id);
        // A collider that became a trigger meanwhile, or was one, is touched anew.
        const bool goesOn = isFound && touch.isTrigger == (finding->manifold == nullptr);
        if (isFound && !goesOn) Begin(*finding, now);
        if (isFound) ++finding;
        if (goesOn && touch.isTrigger) notices.push_back({Kind::STAYED, touch, {}});
        // An ended touch stays known even if it wasn't found, because TellEnded reports it; a
        // parting here would report it twice.
        if (goesOn || touch.hasEnded) {
            now.push_back(std::move(touch));
        } else {
            partings.push_back({Kind::LEFT, std::move(touch), {}});
        }
    }
    for (; finding != findings.end(); ++finding) Begin(*finding, now);
    // Partings follow the rest, so an object that passes from one trigger to another enters the
    // new one before it leaves the old one.
    std::move(partings.begin(), partings.end(), std::back_inserter(notices));
    known = std::move(now);
    // Findings point to pieces and manifolds that may not last until the next step. Known touches
    // keep ids and references instead.
    findings.clear();
}

void Touches::End(int id) {
    for (Touch& touch : known) {
        if (touch.a.id == id || touch.b.id == id) touch.hasEnded = true;
    }
}

void Touches::Tell() {
    // The notices are taken out first, so callbacks can't change the list being walked, and none
    // is told twice.
    const auto current = std::exchange(notices, {});
    TellEnded();
    for (const Notice& notice : current) TellBoth(notice);
}

void Touches::TellEnded() {
    // The stable partition keeps the remaining touches in order of their ids, which Compare relies
    // on.
    const auto firstEnded =
        std::stable_partition(known.begin(), known.end(), [](const Touch& touch) { return !touch.hasEnded; });
    if (firstEnded == known.end()) return;
    // The ended touches leave the known list before anyone is told, so a callback that switches
    // off another collider can safely lead to End.
    const std::vector<Touch> ended(std::make_move_iterator(firstEnded), std::make_move_iterator(known.end()));
    known.erase(firstEnded, known.end());
    for (const Touch& touch : ended) TellBoth({Kind::LEFT, touch, {}});
}

void Touches::TellBoth(const Notice& notice) {
    TellSide(notice, notice.touch.a, notice.touch.b);
    TellSide(notice, notice.touch.b, notice.touch.a);
}

void Touches::TellSide(const Notice& notice, const Side& own, const Side& other) {
    // Both colliders must still exist, since the callbacks get them by reference. An earlier
    // callback may have destroyed one.
    if (!own.collider || !other.collider) return;
    const Ref<SceneObject> object = own.collider->object;
    const auto tell = [&](const char* callback, auto call) {
        ForEachComponent(object, callback, call);
        // The object that carries the body hears of touches of colliders below it, but not twice
        // if the collider sits on it.
        if (own.bodyObject != object) ForEachComponent(own.bodyObject, callback, call);
    };
    Collider& collider = *other.collider;
    if (!notice.touch.isTrigger) {
        const Contact contact{*own.collider, collider, notice.points};
        if (notice.kind == Kind::ENTERED) {
            tell("OnCollisionEntered", [&](Component& component) { component.OnCollisionEntered(contact); });
        } else {
            tell("OnCollisionLeft", [&](Component& component) { component.OnCollisionLeft(contact); });
        }
    } else if (notice.kind == Kind::ENTERED) {
        tell("OnTriggerEntered", [&](Component& component) { component.OnTriggerEntered(collider); });
    } else if (notice.kind == Kind::STAYED) {
        tell("OnTriggerStayed", [&](Component& component) { component.OnTriggerStayed(collider); });
    } else {
        tell("OnTriggerLeft", [&](Component& component) { component.OnTriggerLeft(collider); });
    }
}

} // namespace engine
