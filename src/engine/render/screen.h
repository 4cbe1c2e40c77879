#pragma once

#include <string>
#include <vector>

#include "engine/math/vectors.h"
#include "engine/reflection/enum_table.h"

namespace engine {

enum class ScreenMode { FULL_SCREEN, FULL_SCREEN_WINDOW, WINDOWED };
inline EnumTable Describe(ScreenMode) {
    return EnumTable::Of<ScreenMode::FULL_SCREEN, ScreenMode::FULL_SCREEN_WINDOW, ScreenMode::WINDOWED>();
}

// The window's drawing area in pixels, and the display that shows it. Headless runs have 1280 × 720.
class Screen {
public:
    static inline int width = 1280;
    static inline int height = 720;
    static IntVector2 Size() { return {width, height}; }
    static inline ScreenMode mode = ScreenMode::WINDOWED;
    // What notches and system bars cover, from the left, lower, right and upper edge.
    static inline Vector4 covered{0, 0, 0, 0};
    static constexpr IntVector2 smallestWindow{640, 360};
    // The part that nothing covers.
    static Rect SafeArea() {
        return {covered.x, covered.y, width - covered.x - covered.z, height - covered.y - covered.w};
    }

    // Kept for the next run. A full-screen window always has the display's size.
    static void SetSize(int width, int height, ScreenMode mode);
    // Full screen takes the display's size; a window comes back in its own.
    static void SetMode(ScreenMode mode);
    static void ToggleFullScreen();
    // Counts in full screen; 0 and below leave it to the display.
    static void SetRefreshRate(int rate);
    static void MoveToDisplay(int display);

    // What the display is, and the sizes and rates that it can change to, the smallest first.
    static inline IntVector2 displaySize{1280, 720};
    static inline std::vector<IntVector2> sizes{{1280, 720}};
    static inline std::vector<std::string> displays; // the names of all that there are
    static inline int display = 0;                   // the one that shows the window
    static inline std::vector<int> refreshRates{60};
    static inline int refreshRate = 60;

    // The window tells of a change.
    static void ReadWindow();
    // Notes the size that the player has given to the window, for the next run.
    static void Remember();
    // As it was when the last run ended.
    static void Restore();
};

} // namespace engine
