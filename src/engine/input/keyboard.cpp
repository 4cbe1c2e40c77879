#include "engine/input/keyboard.h"

#include <SDL.h>

#include "engine/input/control_table.h"
#include "engine/math/dictionary.h"

namespace engine {
namespace {

Dictionary<Control, std::string> prints;

// Digits stand on their keys in all layouts, if only with Shift.
bool DependsOnLayout(Control key) {
    const bool isLetter = key <= ControlNamed("Z");
    const bool isSign = key >= ControlNamed("Minus") && key <= ControlNamed("Slash");
    return isLetter || isSign || key == ControlNamed("Oem102");
}

// Keyboards for other scripts have Latin letters as well.
std::string PrintOf(SDL_Keycode code) {
    constexpr SDL_Keycode lastOfLatin = 0x24f;
    if (code <= SDLK_SPACE || code > lastOfLatin) return "";
    const bool isSmall = code >= 0xe0 && code <= 0xfe && code != 0xf7;
    return SDL_GetKeyName(isSmall ? code - 0x20 : code);
}

} // namespace

const std::string& Keyboard::PrintOn(Control key) {
    static const std::string none;
    const std::string* print = prints.Find(key);
    return print ? *print : none;
}

void Keyboard::SetPrint(Control key, std::string print) { prints[key] = std::move(print); }

// The table of controls has the keys in the order of their codes.
void Keyboard::ReadLayout() {
    for (Control key = ControlNamed("A"); key <= ControlNamed("Oem102"); ++key.place) {
        const auto code = static_cast<SDL_Scancode>(SDL_SCANCODE_A + key.place - ControlNamed("A").place);
        if (DependsOnLayout(key)) SetPrint(key, PrintOf(SDL_GetKeyFromScancode(code)));
    }
    layoutChanged.Raise();
}

void Keyboard::Forget() { prints = {}; }

} // namespace engine
