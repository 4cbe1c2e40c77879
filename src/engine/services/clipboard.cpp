/*
 * Passes text to and from the system's clipboard through SDL, and falls back on a string of its
 * own while SDL's video part isn't running.
 */
#include "engine/services/clipboard.h"

#include <SDL.h>

namespace engine {
namespace {

std::string kept;

bool HasWindow() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

} // namespace

std::string Clipboard::Text() {
    if (!HasWindow()) return kept;
    char* text = SDL_GetClipboardText();
    const std::string taken = text ? text : "";
    SDL_free(text);
    return taken;
}

void Clipboard::SetText(const std::string& text) {
    // Kept with a window too, so that Text still has it after video has ended.
    kept = text;
    if (HasWindow()) SDL_SetClipboardText(text.c_str());
}

} // namespace engine
