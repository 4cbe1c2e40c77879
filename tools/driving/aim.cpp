/*
 * Finds where on the screen an object can be pointed at, and whether a click there would arrive.
 * MiddleOf picks a graphic, refuses it when it is faded or cut away, and returns the middle of
 * what remains. CheckReach then casts a ray at such a point and compares what lies in front with
 * the object. Both report failure by throwing, which CanBeClicked turns into false. TurnTowards
 * stands apart and serves steering.
 */
#include "driving/aim.h"

#include <cmath>
#include <glm/common.hpp>
#include <stdexcept>

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/selectable.h"
#include "engine/math/rotations.h"
#include "engine/render/screen.h"
#include "ui/basic_button_wrapper.h"

using namespace engine;

namespace driving {
namespace {

constexpr float leastAlpha = 0.1f; // that a player notices

[[noreturn]] void Fail(const SceneObject& object, const std::string& reason) {
    throw std::runtime_error(object.Path() + " " + reason);
}

// The object counts as being inside itself, and a null inner is in nothing.
bool IsIn(const SceneObject& object, const Ref<SceneObject>& inner) {
    for (Ref<SceneObject> at = inner; at; at = at->Parent()) {
        if (at.Get() == &object) return true;
    }
    return false;
}

// Its own graphic, or the first below it, best one that pointers touch.
Ref<Graphic> ShownBy(const SceneObject& object) {
    const auto all = object.GetAllInChildren<Graphic>();
    Ref<Graphic> shown;
    for (const auto& graphic : all) {
        if (!graphic->IsActiveAndEnabled()) continue;
        // A graphic that pointers touch wins over an earlier one below the object that they pass
        // through; that one is only the fallback.
        if (graphic->isRaycastTarget || graphic->object.Get() == &object) return graphic;
        if (!shown) shown = graphic;
    }
    return shown;
}

float AlphaOf(const RectTransform& rectangle) {
    float alpha = 1;
    for (const RectTransform* at = &rectangle; at; at = at->Parent()) {
        // Groups multiply: 0.5 inside of 0.1 gives 0.05, which is less than leastAlpha. The
        // graphic's own colour isn't looked at.
        if (at->neighbours.group) alpha *= at->neighbours.group->Alpha();
    }
    return alpha;
}

// Left, bottom, right, top of what the screen and the masks around leave of it.
Vector4 VisibleArea(const RectTransform& rectangle) {
    Vector4 area = rectangle.AreaOnScreen();
    const auto cut = [&](const Vector4& by) {
        // Where the two don't overlap, left ends up beyond right or bottom above top, which
        // MiddleOf tests for.
        area = {glm::max(Vector2(area), Vector2(by)), glm::min(Vector2(area.z, area.w), Vector2(by.z, by.w))};
    };
    cut({0, 0, Screen::width, Screen::height});
    for (const RectTransform* at = rectangle.Parent(); at; at = at->Parent()) {
        if (at->neighbours.mask) cut(at->AreaOnScreen());
        // Tested after the mask, so an overlay's own mask still cuts but those further out don't.
        if (at->neighbours.isOverlay) break;
    }
    return area;
}

} // namespace

Vector2 MiddleOf(const SceneObject& object) {
    if (!object.IsActive()) Fail(object, "is not active");
    const auto shown = ShownBy(object);
    if (!shown) Fail(object, "shows nothing on a canvas");
    if (AlphaOf(shown->Rectangle()) < leastAlpha) Fail(object, "is faded out");
    const Vector4 area = VisibleArea(shown->Rectangle());
    if (area.x >= area.z || area.y >= area.w) Fail(object, "lies outside of the screen or of its mask");
    // Of a graphic from 900 to 1100 on a screen 1000 wide, 900 to 1000 is left, so its middle is
    // at 950.
    return {(area.x + area.z) / 2, (area.y + area.w) / 2};
}

void CheckReach(const SceneObject& object, const Vector2& point) {
    std::vector<RaycastHit> hits;
    Canvases::Raycast(point, hits);
    if (hits.empty()) Fail(object, "lets pointers through");
    const Ref<SceneObject> front = hits.front().object;
    const auto clicked = EventSystem::HandlerAround<PointerClickHandler>(front);
    const auto wanted = EventSystem::HandlerAround<PointerClickHandler>(Ref(const_cast<SceneObject*>(&object)));
    // It is also fine when something else is in front that hands its click to the same handler,
    // such as the background of a button whose label is wanted. Without the test of clicked, two
    // missing handlers would count as the same.
    if (!IsIn(object, front) && (!clicked || clicked != wanted)) Fail(object, "lies behind " + front->Path());
    const auto selectable = clicked ? clicked->Get<Selectable>() : nullptr;
    if (selectable && !selectable->IsUsable()) Fail(*clicked, "can't be used now");
    const auto button = clicked ? clicked->Get<murkwell::BasicButtonWrapper>() : nullptr;
    if (button && !button->CanBeClicked()) Fail(*clicked, "is still appearing");
}

bool CanBeClicked(const SceneObject& object) {
    try {
        CheckReach(object, MiddleOf(object));
        return true;
    } catch (const std::runtime_error&) {
        return false;
    }
}

float TurnTowards(const Transform& boat, const Vector3& place) {
    // Takes the shorter way round: from a heading of 350 to one of 10 the difference is -340,
    // which becomes 20.
    return std::remainder(HeadingOf(place - boat.Position()) - boat.EulerAngles().y, 360.0f);
}

} // namespace driving
