/*
 * Keeps the canvases in a picture of their own and lays it over the screen. Update finds the cells
 * that changed, redraws those and now and then reads back what they cover; Show then copies the
 * picture, or draws the canvases directly when too much has changed. Update has to run first in a
 * frame, since Show relies on its choice and its covered cells.
 */
#include "engine/render/gl/canvas_layer.h"

#include <ranges>
#include <utility>

#include "engine/objects/time.h"
#include "engine/render/gl/canvas_pass.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/target.h"
#include "engine/render/screen.h"
#include "engine/render/window.h"

namespace engine {

void CanvasLayer::Update(const std::vector<const CanvasDrawList*>& lists) {
    const Cells changed = FindChanges(lists);
    outdated.Add(changed);
    unread.Add(changed);
    restless.Add(changed);
    cover.Forget(changed);
    // With 10 covered cells, 5 changed ones are enough. The outdated cells stay marked meanwhile,
    // so the picture catches up once it is used again.
    isOutOfUse = changed.Count() * 2 >= covered.Count();
    if (isOutOfUse) return;
    if (outdated.Count() > 0) Redraw(lists);
    if (!Window::HasGraphicsCard()) ReadCover();
}

Cells CanvasLayer::FindChanges(const std::vector<const CanvasDrawList*>& lists) {
    Cells changed;
    const Target* const before = picture.get();
    if (&Target::Sized(picture, {Screen::width, Screen::height}) != before) changed.Mark(Vector2(-1), Vector2(1));
    // Canvases beyond the new count are about to be dropped by resize, and what they covered must
    // be redrawn without them.
    for (const SeenCanvas& canvas : seen | std::views::drop(lists.size())) changed.Add(canvas.Covered());
    seen.resize(lists.size());
    covered = {};
    for (std::size_t at = 0; at < lists.size(); ++at) {
        seen[at].Look(*lists[at], changed);
        covered.Add(seen[at].Covered());
    }
    return changed;
}

void CanvasLayer::Redraw(const std::vector<const CanvasDrawList*>& lists) {
    picture->Use();
    RedrawCanvases(lists, outdated.Areas());
    outdated = {};
}

// Looking at what the device has drawn holds it up, so what goes on changing has to wait.
void CanvasLayer::ReadCover() {
    constexpr int rest = 16; // frames
    if (Time::frame < lastReading + rest) return;
    lastReading = Time::frame;
    Cells calm = unread;
    // A cell that changed since the last reading stays in unread for a later one: changed at frame
    // 20, it is passed over at 32 and read at 48 if it has been still since.
    calm.Remove(std::exchange(restless, {}));
    if (calm.Count() == 0) return;
    glBindFramebuffer(GL_FRAMEBUFFER, picture->id);
    cover.Read(calm, picture->size);
    unread.Remove(calm);
}

void CanvasLayer::Show(const std::vector<const CanvasDrawList*>& lists) const {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    if (isOutOfUse) return DrawCanvases(lists);
    const std::vector<Vector4> areas = covered.Areas();
    LayOver(*picture, cover.Within(areas, Cover::PART), cover.Within(areas, Cover::NOTHING));
}

void CanvasLayer::LayOver(const Target& picture, std::span<const Vector4> clear, std::span<const Vector4> solid) {
    glViewport(0, 0, Screen::width, Screen::height);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    BindTexture(unit::picture, picture.colour);
    SetFilter(GL_NEAREST);
    FillAreas("copy", nullptr, clear);
    // Nothing below shows through these areas, so they are copied without the cost of blending.
    glDisable(GL_BLEND);
    FillAreas("copy", nullptr, solid);
}

void CanvasLayer::ShowSample(const Target& picture, std::span<const Vector4> areas) {
    Cells all;
    all.Mark(Vector2(-1), Vector2(1));
    Cover().Read(all, picture.size);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    LayOver(picture, areas, areas);
}

} // namespace engine
