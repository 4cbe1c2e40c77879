/*
 * Keeps the list of enabled canvases, fits each to the screen and passes raycasts, drawing and
 * change marks on to its CanvasContents. Enabling enters a canvas in the list and in its
 * rectangle's neighbours, and disabling undoes both. Whatever lies on a canvas finds it by walking
 * up the parents, which is how change marks reach the right contents.
 */
#include "engine/canvas/canvas.h"

#include <algorithm>

#include "engine/canvas/canvas_contents.h"
#include "engine/canvas/layouts.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/scroll_view.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

// In the order of enabling, not of sortOrder. OnDisabled takes the pointers out again.
std::vector<Canvas*> enabledCanvases;

} // namespace

Canvas::Canvas() : contents(std::make_unique<CanvasContents>(*this)) {}
Canvas::~Canvas() = default;

float Canvas::ScaleFactor() const {
    // The smaller ratio lets the whole reference size fit: 1280 x 1024 against 1920 x 1080 gives
    // min(0.667, 0.948) = 0.667.
    return std::min(Screen::width / referenceSize.x, Screen::height / referenceSize.y);
}

void Canvas::FitScreen() {
    auto& rectangle = static_cast<RectTransform&>(*transform);
    const float scale = ScaleFactor();
    const Vector2 screen(Screen::width, Screen::height);
    if (rectangle.LocalScale() != Vector3(scale)) rectangle.SetLocalScale(Vector3(scale));
    rectangle.SetPivot({0.5f, 0.5f});
    // Size times scale is the screen again, so the side with room to spare gets more units: 1024 /
    // 0.667 = 1536 instead of 1080.
    rectangle.SetSizeDelta(screen / scale);
    rectangle.SetAnchoredPosition(screen / 2.0f);
}

void Canvas::OnEnabled() {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    // Both checks come before anything is registered, so a canvas that fails them leaves no trace
    // in the list.
    if (!rectangle) throw std::logic_error("a canvas needs an object with a rectangle");
    if (rectangle->Parent()) throw std::logic_error("a canvas can't lie on another one");
    rectangle->neighbours.canvas = this;
    enabledCanvases.push_back(this);
    contents->MarkTreeChanged();
    FitScreen();
}

void Canvas::OnDisabled() {
    // A canvas that never got into the list stops here, before its rectangle is used, which may
    // not exist.
    if (std::erase(enabledCanvases, this) == 0) return;
    contents->Clear();
    RectTransform::Of(object.Get())->neighbours.canvas = nullptr;
}

void Canvas::Raycast(const Vector2& screenPoint, std::vector<RaycastHit>& hits) {
    hits.clear();
    if (IsActiveAndEnabled()) contents->Raycast(screenPoint, hits);
}

const CanvasDrawList& Canvas::DrawList() const { return contents->DrawList(); }

Canvas* Canvas::Around(const RectTransform& rectangle) {
    for (const SceneObject* at = rectangle.object.Get(); at; at = at->Parent().Get()) {
        const RectTransform* here = RectTransform::Of(at);
        if (here && here->neighbours.canvas) return here->neighbours.canvas;
    }
    return nullptr;
}

void Canvas::MarkTreeChanged(const RectTransform& rectangle) {
    if (Canvas* canvas = Around(rectangle)) canvas->contents->MarkTreeChanged();
}

void Canvas::MarkScopesChanged(const RectTransform& rectangle) {
    if (Canvas* canvas = Around(rectangle)) canvas->contents->MarkScopesChanged();
}

void Canvas::Describe(TypeBuilder<Canvas>& type) {
    type.Base<Component>();
    type.Fields<&Canvas::referenceSize, &Canvas::sortOrder, &Canvas::acceptsPointers>();
    type.Property<&Canvas::ScaleFactor>("scaleFactor");
}

std::vector<Canvas*> Canvases::InOrder() {
    auto canvases = enabledCanvases;
    // Stable, so canvases with equal sortOrder keep the order in which they were enabled.
    std::stable_sort(canvases.begin(), canvases.end(),
                     [](const Canvas* a, const Canvas* b) { return a->sortOrder < b->sortOrder; });
    return canvases;
}

std::vector<const CanvasDrawList*> Canvases::DrawLists() {
    std::vector<const CanvasDrawList*> lists;
    for (const Canvas* canvas : InOrder()) lists.push_back(&canvas->DrawList());
    return lists;
}

void Canvases::Raycast(const Vector2& screenPoint, std::vector<RaycastHit>& hits) {
    hits.clear();
    const auto canvases = InOrder();
    // From front to back. The contents append to hits without emptying it, so the front canvas's
    // hits stay first.
    std::for_each(canvases.rbegin(), canvases.rend(), [&](Canvas* canvas) {
        if (canvas->acceptsPointers) canvas->contents->Raycast(screenPoint, hits);
    });
}

void Canvases::RebuildNow() {
    FitScreen();
    // Layouts work with the sizes that FitScreen has just set, so it must run before them.
    Layouts::Run();
    ScrollView::SettleAll();
}

void Canvases::FitScreen() {
    for (Canvas* canvas : enabledCanvases) canvas->FitScreen();
}

void Canvases::Draw() {
    for (Canvas* canvas : enabledCanvases) canvas->contents->Draw(canvas->ScaleFactor());
}

} // namespace engine
