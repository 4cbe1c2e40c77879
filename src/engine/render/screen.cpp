/*
 * Switches the SDL window between its three modes and copies the outcome into Screen's static
 * fields. SetMode and Restore choose a size and hand it to SetSize, which changes the window, lets
 * ReadWindow read back what really came of it, and stores the wish in Preferences. Without a shown
 * window SetSize just keeps the numbers, and the functions that need a window do nothing.
 */
#include "engine/render/screen.h"

#include <SDL.h>

#include <algorithm>
#include <glm/common.hpp>

#include "engine/services/preferences.h"

namespace engine {
namespace {

// Outlives a change of mode: SetRefreshRate stores it at once, and GoFullScreen reads it whenever
// full screen begins.
int wantedRate = 0;

// A window keeps its size while the game fills the screen.
std::string Kept(const char* side, ScreenMode mode) {
    // Gives "screen.full-width" in full screen and "screen.width" otherwise, so the two sizes
    // never overwrite each other.
    return std::string(mode == ScreenMode::FULL_SCREEN ? "screen.full-" : "screen.") + side;
}

// None in headless runs, where nothing is shown.
SDL_Window* ShownWindow() {
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    return window && !(SDL_GetWindowFlags(window) & SDL_WINDOW_HIDDEN) ? window : nullptr;
}

IntVector2 SizeOf(SDL_Window* window) {
    IntVector2 size{0, 0};
    SDL_GetWindowSize(window, &size.x, &size.y);
    return size;
}

// SDL answers with a negative number when it fails; the first display then stands in.
int DisplayOf(SDL_Window* window) { return std::max(0, SDL_GetWindowDisplayIndex(window)); }

// What panels and the window's own frame leave of a display.
SDL_Rect RoomFor(SDL_Window* window, int display) {
    SDL_Rect room{0, 0, Screen::displaySize.x, Screen::displaySize.y};
    if (!window || SDL_GetDisplayUsableBounds(display, &room) != 0) return room;
    int top = 0;
    int left = 0;
    int bottom = 0;
    int right = 0;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    // The room is for the drawing area alone. A usable area of 1920 × 1040 with a frame of 30
    // above and 1 on the other sides leaves 1918 × 1009, starting at 1, 31.
    return {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};
}

// Displays change between runs.
IntVector2 KeptSize(ScreenMode mode, const IntVector2& fallback) {
    const IntVector2 size{Preferences::GetInt(Kept("width", mode), fallback.x),
                          Preferences::GetInt(Kept("height", mode), fallback.y)};
    IntVector2 largest = Screen::displaySize;
    if (mode == ScreenMode::WINDOWED) {
        const SDL_Rect room = RoomFor(ShownWindow(), Screen::display);
        largest = {room.w, room.h};
    }
    // The inner max keeps the upper limit from falling below the lower one, which clamp doesn't
    // allow: a room of 600 × 300 still gives 640 × 360.
    return glm::clamp(size, Screen::smallestWindow, glm::max(Screen::smallestWindow, largest));
}

// Reads Screen::mode, so it has to follow SetSize, which sets it.
void MaximiseAgain() {
    SDL_Window* window = ShownWindow();
    const bool wasMaximised = Preferences::GetInt("screen.maximised", 0) != 0;
    if (window && wasMaximised && Screen::mode == ScreenMode::WINDOWED) SDL_MaximizeWindow(window);
}

// Only neighbours are compared for equality, so isLess must bring equal values together.
template <class Values, class IsLess>
void SortUnique(Values& values, IsLess isLess) {
    std::ranges::sort(values, isLess);
    values.erase(std::ranges::unique(values).begin(), values.end());
}

void ReadDisplay(int display) {
    Screen::display = display;
    Screen::displays.clear();
    for (int index = 0; index < SDL_GetNumVideoDisplays(); ++index) {
        const char* name = SDL_GetDisplayName(index);
        Screen::displays.emplace_back(name ? name : "");
    }
    SDL_DisplayMode mode;
    // SDL reports 0 for an unknown rate; the earlier value then stays.
    if (SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate > 0)
        Screen::refreshRate = mode.refresh_rate;
    if (SDL_GetDesktopDisplayMode(display, &mode) != 0) return;
    Screen::displaySize = {mode.w, mode.h};
    // The desktop's own size and the current rate go in first, so neither list is empty even if
    // SDL names no modes. Doubles vanish in SortUnique.
    Screen::sizes = {Screen::displaySize};
    Screen::refreshRates = {Screen::refreshRate};
    for (int index = 0; index < SDL_GetNumDisplayModes(display); ++index) {
        if (SDL_GetDisplayMode(display, index, &mode) != 0) continue;
        Screen::sizes.emplace_back(mode.w, mode.h);
        if (mode.refresh_rate > 0) Screen::refreshRates.push_back(mode.refresh_rate);
    }
    SortUnique(Screen::sizes, [](auto& a, auto& b) { return std::pair(a.x, a.y) < std::pair(b.x, b.y); });
    SortUnique(Screen::refreshRates, std::less());
}

void GoFullScreen(SDL_Window* window, int width, int height) {
    // Zeros for the format and the rate leave both to SDL.
    const SDL_DisplayMode wanted{0, width, height, std::max(0, wantedRate), nullptr};
    SDL_DisplayMode closest;
    // The mode has to be set before full screen begins. If no mode comes close, the window keeps
    // the one it had.
    if (SDL_GetClosestDisplayMode(DisplayOf(window), &wanted, &closest)) SDL_SetWindowDisplayMode(window, &closest);
    SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN);
}

} // namespace

// Stores the wished size rather than the size that ReadWindow finds, which is in pixels and can
// differ on dense displays.
void Screen::SetSize(int newWidth, int newHeight, ScreenMode newMode) {
    mode = newMode;
    SDL_Window* window = ShownWindow();
    if (!window) {
        width = newWidth;
        height = newHeight;
        return;
    }
    if (mode == ScreenMode::FULL_SCREEN) {
        GoFullScreen(window, newWidth, newHeight);
    } else if (mode == ScreenMode::FULL_SCREEN_WINDOW) {
        SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
    } else {
        // Full screen ends first, so that the new size applies to an ordinary window.
        SDL_SetWindowFullscreen(window, 0);
        SDL_SetWindowSize(window, newWidth, newHeight);
    }
    ReadWindow();
    Preferences::SetText("screen.mode", NameOf(mode));
    // This mode shares its keys with the windowed one, so writing here would replace the window's
    // size by the display's.
    if (mode == ScreenMode::FULL_SCREEN_WINDOW) return;
    Preferences::SetInt(Kept("width", mode), newWidth);
    Preferences::SetInt(Kept("height", mode), newHeight);
}

void Screen::SetMode(ScreenMode newMode) {
    // Must run while mode still has its old value, as it writes only for a window. KeptSize can
    // then find that size when the window comes back.
    Remember();
    const IntVector2 size = newMode == ScreenMode::WINDOWED ? KeptSize(newMode, {1280, 720}) : displaySize;
    SetSize(size.x, size.y, newMode);
    MaximiseAgain();
}

void Screen::ToggleFullScreen() {
    if (!ShownWindow()) return;
    SetMode(mode == ScreenMode::WINDOWED ? ScreenMode::FULL_SCREEN_WINDOW : ScreenMode::WINDOWED);
}

void Screen::Remember() {
    SDL_Window* window = ShownWindow();
    if (!window || mode != ScreenMode::WINDOWED) return;
    Preferences::SetText("screen.mode", NameOf(mode));
    const bool isMaximised = SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED;
    Preferences::SetInt("screen.maximised", isMaximised);
    // The stored size stays the one from before, since a maximised size would leave nothing to go
    // back to.
    if (isMaximised) return; // it gets its earlier size back some day
    const IntVector2 size = SizeOf(window);
    Preferences::SetInt("screen.width", size.x);
    Preferences::SetInt("screen.height", size.y);
}

void Screen::Restore() {
    const auto kept = ParseEnum<ScreenMode>(Preferences::GetText("screen.mode"));
    // Without a mode that can be read, the window stays as it is.
    if (!kept) return;
    SDL_PumpEvents(); // they tell how wide the window's frame is
    const IntVector2 size = KeptSize(*kept, {width, height});
    SetSize(size.x, size.y, *kept);
    // Comes after SetSize, because the middle depends on the new size.
    if (mode == ScreenMode::WINDOWED) MoveToDisplay(display); // to its middle
    MaximiseAgain();
}

void Screen::SetRefreshRate(int rate) {
    wantedRate = rate;
    SDL_Window* window = ShownWindow();
    // Going full screen again with the present size is what applies the rate; in other modes it
    // waits.
    if (window && mode == ScreenMode::FULL_SCREEN) GoFullScreen(window, width, height);
}

void Screen::MoveToDisplay(int display) {
    SDL_Window* window = ShownWindow();
    if (!window) return;
    const SDL_Rect room = RoomFor(window, display);
    const IntVector2 size = SizeOf(window);
    // RoomFor has taken off the frame, so this is the corner of the drawing area: 1280 in a room
    // of 1918 that starts at 1 gives x = 1 + 319 = 320.
    SDL_SetWindowPosition(window, room.x + (room.w - size.x) / 2, room.y + (room.h - size.y) / 2);
    ReadWindow();
}

void Screen::ReadWindow() {
    SDL_Window* window = ShownWindow();
    if (!window) return;
    // Counts pixels, while SizeOf counts the units in which SDL places windows.
    SDL_GL_GetDrawableSize(window, &width, &height);
    ReadDisplay(DisplayOf(window));
}

} // namespace engine
