#include "engine/input/cursor.h"

#include <SDL.h>

namespace engine {

void Cursor::Apply() {
    SDL_Window* window = SDL_GetKeyboardFocus();
    if (!window) return;
    const bool isLocked = lock == CursorLock::LOCKED;
    const bool isConfined = lock == CursorLock::CONFINED;
    if (isLocked != bool(SDL_GetRelativeMouseMode())) SDL_SetRelativeMouseMode(SDL_bool(isLocked));
    if (isConfined != bool(SDL_GetWindowMouseGrab(window))) SDL_SetWindowMouseGrab(window, SDL_bool(isConfined));
    if (isVisible != (SDL_ShowCursor(SDL_QUERY) == SDL_ENABLE)) SDL_ShowCursor(isVisible ? SDL_ENABLE : SDL_DISABLE);
}

} // namespace engine
