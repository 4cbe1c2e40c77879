/*
 * Gathers rectangles whose layout may be out of date and lays them out together in Run. Changed
 * ones are listed themselves or through the parent that arranges them; moved ones join them only
 * if their size differs from the one last arranged. From each, Run climbs to the outermost layout
 * that has a say and rebuilds from there down. What a rebuild marks in turn waits for the next
 * round.
 */
#include "engine/canvas/layouts.h"

#include <algorithm>
#include <set>
#include <utility>

#include "engine/canvas/fitters.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/layout_element.h"
#include "engine/objects/lifecycle.h"

namespace engine {
namespace {

constexpr int mostRounds = 8; // a layout that changes what it depends on must end somewhere

std::vector<Ref<RectTransform>> changed;
std::vector<Ref<RectTransform>> moved;

void List(std::vector<Ref<RectTransform>>& list, RectTransform& rectangle) {
    // Looks only at the last entry, which is cheap and catches several changes in a row to one
    // rectangle; InOrder merges other duplicates.
    if (list.empty() || list.back().Get() != &rectangle) list.emplace_back(rectangle);
}

RectTransform* ArrangedBy(const RectTransform& rectangle) {
    RectTransform* parent = rectangle.Parent();
    return parent && parent->neighbours.layout ? parent : nullptr;
}

// Climbs as long as each parent has a layout; a parent without one ends the chain, even if there
// is a layout above it.
RectTransform& TopOf(RectTransform& rectangle) {
    RectTransform* top = &rectangle;
    while (RectTransform* parent = ArrangedBy(*top)) top = parent;
    return *top;
}

int DepthOf(const RectTransform& rectangle) {
    int depth = 0;
    for (const RectTransform* at = rectangle.Parent(); at; at = at->Parent()) ++depth;
    return depth;
}

// Outer ones first: their size decides about those inside.
std::set<std::pair<int, RectTransform*>> InOrder(const std::vector<Ref<RectTransform>>& rectangles) {
    // Sorted by depth, then by address. Several changed rectangles under one top give equal
    // entries, so it is rebuilt once.
    std::set<std::pair<int, RectTransform*>> tops;
    for (const auto& rectangle : rectangles) {
        // A listed rectangle may have gone or been switched off since it was marked.
        if (!rectangle || !rectangle->object->IsActive()) continue;
        RectTransform& top = TopOf(*rectangle);
        tops.emplace(DepthOf(top), &top);
    }
    return tops;
}

} // namespace

void Layouts::MarkChanged(RectTransform& rectangle) {
    // The wish of a child goes into its parent's layout, so the parent is the one to lay out anew.
    if (RectTransform* parent = ArrangedBy(rectangle)) return List(changed, *parent);
    const auto& here = rectangle.neighbours;
    if (here.layout || here.sizeFitter) List(changed, rectangle);
}

void Layouts::MarkMoved(RectTransform& rectangle) { List(moved, rectangle); }

bool Layouts::IsSettled(const RectTransform& rectangle) {
    const LayoutGroup* layout = rectangle.neighbours.layout;
    return !layout || layout->arrangedSize == rectangle.Rect().Size();
}

void Layouts::Run() {
    for (int round = 0; round < mostRounds && !(changed.empty() && moved.empty()); ++round) {
        // The list is emptied before the loop, so what is marked meanwhile goes into a fresh list
        // and doesn't disturb the iteration.
        for (const auto& rectangle : std::exchange(moved, {})) {
            if (rectangle && !IsSettled(*rectangle)) List(changed, *rectangle);
        }
        for (const auto& [depth, top] : InOrder(std::exchange(changed, {}))) {
            Guarded(*top, "Layout", [top = top] { RebuildNow(*top); });
        }
    }
    // What is still listed after the last round is dropped and waits until it is marked again.
    changed.clear();
    moved.clear();
}

void Layouts::RebuildNow(RectTransform& rectangle) {
    // Widths are finished before heights are measured, because a graphic's preferred height and a
    // grid's column count depend on the width.
    for (const Axis axis : {Axis::X, Axis::Y}) {
        Measure(rectangle, axis);
        Arrange(rectangle, axis);
    }
}

void Layouts::Measure(RectTransform& rectangle, Axis axis) {
    if (LayoutGroup* layout = rectangle.neighbours.layout) {
        // Collected in the pass for X only; the pass for Y uses the same list and so must follow
        // it.
        if (axis == Axis::X) layout->CollectChildren();
        // Children come first, so that their stored wishes are fresh when this layout measures
        // itself.
        for (RectTransform* child : layout->children) Measure(*child, axis);
        layout->wishes[static_cast<int>(axis)] = layout->Measure(axis);
    }
    if (rectangle.neighbours.sizeFitter) rectangle.neighbours.sizeFitter->Apply(rectangle, axis);
}

void Layouts::Arrange(RectTransform& rectangle, Axis axis) {
    LayoutGroup* layout = rectangle.neighbours.layout;
    if (!layout) return;
    layout->Arrange(axis);
    // Outer before inner: the children have their lengths by now and can divide them among their
    // own.
    for (RectTransform* child : layout->children) Arrange(*child, axis);
    // Run compares with this size, so a rectangle marked as moved during its own layout isn't laid
    // out again if the size still matches.
    layout->arrangedSize = rectangle.Rect().Size();
}

LayoutWish Layouts::WishOf(const RectTransform& rectangle, Axis axis) {
    const auto& here = rectangle.neighbours;
    LayoutWish wish;
    if (here.layout) {
        // A layout's wish goes before a graphic's. It is the one stored by the last Measure for
        // this axis.
        wish = here.layout->wishes[static_cast<int>(axis)];
    } else if (here.graphic) {
        wish.preferred =
            axis == Axis::X ? here.graphic->PreferredWidth() : here.graphic->PreferredHeight(rectangle.Width());
    }
    if (here.element) here.element->Override(wish, axis);
    // A minimum of 50 without a preferred length gives 50. If neither says anything, -1 remains
    // and the rectangle keeps its length.
    if (wish.preferred >= 0 || wish.min > 0) wish.preferred = std::max(wish.preferred, wish.min);
    return wish;
}

} // namespace engine
