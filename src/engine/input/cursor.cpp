/*
 * Brings the window's mouse mode and arrow in line with Cursor's public fields, and builds the
 * quad for an arrow image of one's own. Apply compares the wanted state with SDL's and calls SDL
 * only where they differ. It also notes whether the mouse is outside, which DrawList reads.
 */
#include "engine/input/cursor.h"

#include <SDL.h>

#include "engine/canvas/draw_list.h"
#include "engine/input/devices.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

// Kept between frames, since DrawList hands out a pointer to it; each call overwrites it.
CanvasDrawList drawList;

// The system forgets where the arrow is while the mouse moves without end.
void PutArrowBack(SDL_Window* window) {
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(window, &width, &height);
    // Goes through a share of the screen, as the window's size may differ from the screen's, and
    // SDL counts y from the top.
    const Vector2 share = Devices::PointerPosition() / Vector2(Screen::width, Screen::height);
    SDL_WarpMouseInWindow(window, static_cast<int>(share.x * static_cast<float>(width)),
                          static_cast<int>((1 - share.y) * static_cast<float>(height)));
}

} // namespace

const CanvasDrawList* Cursor::DrawList() {
    if (!image || !isVisible || isOutside || lock == CursorLock::LOCKED || !Devices::IsMouseInUse()) return nullptr;
    const Vector2 corner = Devices::PointerPosition();
    const Vector2 size(image->width, image->height);
    // The y axis points up, so the image hangs below its corner.
    drawList.vertices = {{corner, {0, 1}},
                         {corner + Vector2(size.x, 0), {1, 1}},
                         {corner + Vector2(size.x, -size.y), {1, 0}},
                         {corner + Vector2(0, -size.y), {0, 0}}};
    drawList.indices = {0, 1, 2, 0, 2, 3};
    drawList.batches = {{.texture = image.Get(), .clip = {0, 0, Screen::width, Screen::height}, .indexCount = 6}};
    drawList.MarkChanged();
    return &drawList;
}

void Cursor::Apply() {
    SDL_Window* window = SDL_GetKeyboardFocus();
    if (!window) return;
    isOutside = !SDL_GetMouseFocus();
    // Window managers switch windows only while nobody holds the mouse.
    const bool isLeaving = SDL_GetModState() & (KMOD_ALT | KMOD_GUI);
    // While Alt or the GUI key is held, both holds are let go; they return by themselves
    // afterwards.
    const bool isEndless = !isLeaving && (lock == CursorLock::LOCKED || turnsView);
    const bool isConfined = !isLeaving && lock == CursorLock::CONFINED;
    if (isEndless != bool(SDL_GetRelativeMouseMode())) {
        SDL_SetRelativeMouseMode(SDL_bool(isEndless));
        if (!isEndless) PutArrowBack(window);
    }
    if (isConfined != bool(SDL_GetWindowMouseGrab(window))) SDL_SetWindowMouseGrab(window, SDL_bool(isConfined));
    const bool hasArrow = isVisible && !image;
    if (hasArrow != (SDL_ShowCursor(SDL_QUERY) == SDL_ENABLE)) SDL_ShowCursor(hasArrow ? SDL_ENABLE : SDL_DISABLE);
}

void Cursor::Forget() {
    lock = CursorLock::FREE;
    isVisible = true;
    turnsView = false;
    image = {};
    drawList = {};
}

} // namespace engine
