/*
 * Draws lines into the picture for the kinds that a tester names after debug.show. OnCreated
 * registers that command, Choose looks the names up in kinds and puts their functions into draws,
 * and OnFrame calls these while the component is enabled. Each function searches the scenes anew
 * and keeps nothing for the next frame. They share the small Draw helpers, which lift each point
 * above the sea before it goes to DebugLines.
 */
#include "debug/shown_lines.h"

#include <algorithm>

#include "boat/player_detector.h"
#include "engine/cameras/dolly.h"
#include "engine/math/rotations.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/debug_lines.h"
#include "monsters/field_of_view.h"
#include "monsters/gc_monster_places.h"
#include "monsters/range_sensor.h"
#include "places/path_followers.h"

namespace murkwell {
namespace {

constexpr Colour routeColour{1, 0.8f, 0.2f, 1}, wayColour{1, 0.45f, 0.1f, 1}, safeColour{0.3f, 1, 0.4f, 1},
    senseColour{0.4f, 0.75f, 1, 1}, alarmedColour{1, 0.15f, 0.15f, 1}, meshColour{0.75f, 0.5f, 1, 1};
constexpr float aboveWaves = 1.5f; // metres

// Changes the height alone: a point at y = -20 is drawn at 1.5, and one at y = 4 stays at 4.
// Without it a route on the sea bed would lie under the water.
Vector3 OverWaves(const Vector3& place) { return {place.x, std::max(place.y, aboveWaves), place.z}; }

// DrawMesh calls DebugLines without the last two arguments in place of going through here, because
// land is to hide its lines.
void Draw(const Vector3& from, const Vector3& to, const Colour& colour) {
    DebugLines::Add(OverWaves(from), OverWaves(to), colour, 0, false);
}

// Joins each point to the one before it. It begins at 1, so no points or a single one draw
// nothing. The line stays open unless the caller repeats the first point at the end.
void Draw(const std::vector<Vector3>& points, const Colour& colour) {
    for (std::size_t at = 1; at < points.size(); ++at) Draw(points[at - 1], points[at], colour);
}

void Draw(const std::vector<Ref<Transform>>& waypoints, const Colour& colour) {
    std::vector<Vector3> points;
    for (const auto& waypoint : waypoints) {
        // Empty waypoints are skipped, and the line runs on between their neighbours: A, none, C
        // becomes one line from A to C.
        if (waypoint) points.push_back(waypoint->Position());
    }
    Draw(points, colour);
}

// From one heading to another, seen from above.
void DrawArc(const Vector3& centre, float radius, float from, float degrees, const Colour& colour) {
    constexpr int pieces = 48;
    std::vector<Vector3> points;
    for (int at = 0; at <= pieces; ++at) {
        // 48 pieces need 49 points, hence <= in the loop. A full circle takes 7.5 degrees a piece;
        // from 30 over 90 degrees, the middle point (24) is at 30 + 45 = 75.
        const float heading = from + degrees * static_cast<float>(at) / pieces;
        points.push_back(centre + FromEuler({0, heading, 0}) * Vector3(0, 0, radius));
    }
    Draw(points, colour);
}

// The centre and size are in the collider's own space, so the corners go through its matrix and
// turn with it. They lie at the height of the centre, as y is 0: a size of (4, 2, 6) puts the
// corner {1, 1} at (2, 0, 3) from it.
void DrawBox(const Collider& collider, const Vector3& centre, const Vector3& size, const Colour& colour) {
    std::vector<Vector3> corners;
    // The fifth corner repeats the first, which closes the outline.
    for (const auto& [x, z] : {std::pair{-1, -1}, {1, -1}, {1, 1}, {-1, 1}, {-1, -1}}) {
        const Vector3 corner = centre + size * Vector3(x, 0, z) * 0.5f;
        corners.push_back(Vector3(collider.transform->LocalToWorld() * Vector4(corner, 1)));
    }
    Draw(corners, colour);
}

void DrawOutline(const Collider& collider, const Colour& colour) {
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
        DrawBox(*box, box->centre, box->size, colour);
    } else {
        // Other shapes become a circle round the middle of their bounds, with half the width along
        // x as its radius.
        const Bounds bounds = collider.Bounds();
        DrawArc(bounds.centre, bounds.extents.x, 0, 360, colour);
    }
}

void DrawRoutes() {
    for (const auto& path : Scenes::FindAll<EntityPath>()) Draw(path->route, routeColour);
    for (const auto& follower : Scenes::FindAll<SimplePathFollow>()) Draw(follower->Waypoints(), routeColour);
    for (const auto& track : Scenes::FindAll<DollyTrack>()) {
        // A track is drawn as straight pieces of 2 metres, and std::min cuts the last one short: 5
        // metres give 0 to 2, 2 to 4 and 4 to 5.
        for (float metres = 0; metres < track->Length(); metres += 2) {
            Draw(track->PointAt(metres), track->PointAt(std::min(metres + 2, track->Length())), routeColour);
        }
    }
    for (const auto& agent : Scenes::FindAll<NavigationAgent>()) {
        const auto corners = agent->CornersAhead();
        // The corners leave out where the agent is now, so this joins it to the first. An agent
        // without corners ahead draws nothing.
        if (!corners.empty()) Draw(agent->Position(), corners[0], wayColour);
        Draw(corners, wayColour);
    }
}

void DrawSenses() {
    for (const auto& sensor : Scenes::FindAll<RangeSensor>()) {
        const Colour& colour = sensor->DetectsPlayer() ? alarmedColour : senseColour;
        DrawArc(sensor->Position(), sensor->RangeNow(), 0, 360, colour);
    }
    for (const auto& detector : Scenes::FindAll<PlayerDetector>()) {
        const auto reach = detector->object->Get<Collider>();
        if (reach) DrawOutline(*reach, detector->IsPlayerHere() ? alarmedColour : senseColour);
    }
    for (const auto& eye : Scenes::FindAll<FieldOfView>()) {
        const Colour& colour = eye->TrackedObject ? alarmedColour : senseColour;
        // The arc begins half the angle before the heading: an eye that looks to 90 with a
        // viewAngle of 60 covers 60 to 120. The two lines below close it to a wedge.
        const float first = ToEuler(eye->transform->Rotation()).y - eye->viewAngle / 2;
        DrawArc(eye->Position(), eye->viewRadius, first, eye->viewAngle, colour);
        for (const float heading : {first, first + eye->viewAngle}) {
            const Vector3 edge = FromEuler({0, heading, 0}) * Vector3(0, 0, eye->viewRadius);
            Draw(eye->Position(), eye->Position() + edge, colour);
        }
    }
}

void DrawSafeZones() {
    const int layer = Layers::Named("SafeZones");
    for (const auto& collider : Scenes::FindAll<Collider>()) {
        if (collider->object->layer == layer) DrawOutline(*collider, safeColour);
    }
}

// Land hides it: it is as wide as the world.
void DrawMesh() {
    const auto ends = Navigation::Edges();
    // The ends come in pairs, two for each edge. Comparing at + 1 keeps an empty list from reading
    // past its end.
    for (std::size_t at = 0; at + 1 < ends.size(); at += 2) {
        DebugLines::Add(OverWaves(ends[at]), OverWaves(ends[at + 1]), meshColour);
    }
}

struct Kind {
    const char* name;
    void (*draw)();
};
// The names are what a tester types. The help text and the message in Choose repeat them by hand,
// so a new kind has to be added there too.
constexpr Kind kinds[] = {
    {"routes", &DrawRoutes}, {"senses", &DrawSenses}, {"zones", &DrawSafeZones}, {"mesh", &DrawMesh}};

} // namespace

void ShownLines::OnCreated() {
    // Nothing is chosen yet, so it starts disabled until Choose finds a kind to draw.
    SetEnabled(false);
    Console::Add(this, {{"debug.show", &ShownLines::Choose, 0, Console::anyCount,
                         "Shows lines in the picture: routes, senses, zones (where the boat is safe), mesh. Without a "
                         "name they are gone."}});
}

void ShownLines::Choose(const ConsoleArguments& arguments) {
    // Each call replaces the former choice: "debug.show routes mesh" and then "debug.show zones"
    // leaves the zones alone. An unknown name is reported and skipped while the others still
    // count.
    draws.clear();
    for (const ConsoleArgument& argument : arguments) {
        const auto kind = std::ranges::find(kinds, argument.Text(), &Kind::name);
        if (kind == std::end(kinds)) {
            Console::Print("There is no " + argument.Text() + " to show: only routes, senses, zones and mesh.");
        } else {
            draws.push_back(kind->draw);
        }
    }
    SetEnabled(!draws.empty());
}

void ShownLines::OnFrame() {
    for (const auto draw : draws) draw();
}

void ShownLines::Describe(TypeBuilder<ShownLines>& type) { type.Base<Component>(); }

} // namespace murkwell
