/*
 * Empties SDL's event queue and turns events into calls to the devices, the screen, the keyboard,
 * the controllers and the application. ReadEvents first brings text input in line with what the
 * devices want, then hands events one by one to TakeEvent, which passes window events on to
 * TakeWindowEvent and unknown types to the controllers. Keys and buttons become controls of the
 * table; places become pixels of the screen, counted upwards from its lower edge.
 */
#include <SDL.h>

#include <cmath>

#include "engine/input/control_table.h"
#include "engine/input/controllers.h"
#include "engine/input/devices.h"
#include "engine/input/keyboard.h"
#include "engine/render/screen.h"
#include "engine/render/window.h"
#include "engine/services/application.h"

namespace engine {
namespace {

// The table of controls has the keys in the order of their codes, in two rows.
Control ControlOf(SDL_Scancode key) {
    // Adds the key's distance from the start of its row: SDL_SCANCODE_D lies 3 after
    // SDL_SCANCODE_A, so it gets the control 3 places after "A".
    const auto after = [&](Control first, SDL_Scancode firstKey) {
        return Control{static_cast<std::uint16_t>(first.place + (key - firstKey))};
    };
    if (key >= SDL_SCANCODE_A && key <= SDL_SCANCODE_APPLICATION) return after(ControlNamed("A"), SDL_SCANCODE_A);
    if (key >= SDL_SCANCODE_LCTRL && key <= SDL_SCANCODE_RGUI) {
        return after(ControlNamed("LeftControl"), SDL_SCANCODE_LCTRL);
    }
    // Codes outside both rows, such as SDL_SCANCODE_UNKNOWN, which is 0.
    return noControl;
}
// The ends of a row must lie equally far apart in both tables, here 97 places and below 7. A
// control too many or too few in between stops the build instead of shifting the keys after it.
static_assert(ControlNamed("Menu").place - ControlNamed("A").place == SDL_SCANCODE_APPLICATION - SDL_SCANCODE_A);
static_assert(ControlNamed("RightCommand").place - ControlNamed("LeftControl").place ==
              SDL_SCANCODE_RGUI - SDL_SCANCODE_LCTRL);

Control ControlOfMouse(int button) {
    switch (button) {
        case SDL_BUTTON_LEFT:
            return ControlNamed("Mouse.Left");
        case SDL_BUTTON_RIGHT:
            return ControlNamed("Mouse.Right");
        case SDL_BUTTON_MIDDLE:
            return ControlNamed("Mouse.Middle");
        case SDL_BUTTON_X1:
            return ControlNamed("Mouse.Button4");
        case SDL_BUTTON_X2:
            return ControlNamed("Mouse.Button5");
        default:
            return noControl;
    }
}

// From a place in the window, (0, 0) to (1, 1) from its upper left corner.
Vector2 PixelAt(float x, float y) {
    // SDL counts y downwards, the screen upwards: 0.25 from the top of a screen 1080 high is pixel
    // 810.
    return {x * static_cast<float>(Screen::width), (1 - y) * static_cast<float>(Screen::height)};
}

// In the window's own units, from its upper left corner.
void PointAt(SDL_Window* window, int x, int y) {
    // Stay 1 if SDL doesn't know the window and writes nothing, so that the division below still
    // works.
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(window, &width, &height);
    Devices::MovePointer(
        PixelAt(static_cast<float>(x) / static_cast<float>(width), static_cast<float>(y) / static_cast<float>(height)));
}

void MovePointer(const SDL_MouseMotionEvent& motion) {
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    // In relative mode the pointer is held in place, and only its movement means something.
    if (!SDL_GetRelativeMouseMode()) return PointAt(window, motion.x, motion.y);
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(window, &width, &height);
    // Goes by way of a share, since window units and pixels may differ: 10 units in a window 1000
    // wide are 20 pixels on a screen 2000 wide. The minus turns y upwards.
    const Vector2 share = Vector2(motion.xrel, -motion.yrel) / Vector2(width, height);
    Devices::MovePointerBy(share * Vector2(Screen::width, Screen::height));
}

// The window has moved or grown below the mouse.
void FindPointer() {
    SDL_Window* window = SDL_GetMouseFocus();
    // Without mouse focus the pointer is outside. While another device is in use, the mouse must
    // not pull the pointer to itself.
    if (!window || !Devices::IsMouseInUse() || SDL_GetRelativeMouseMode()) return;
    int x = 0;
    int y = 0;
    int left = 0;
    int top = 0;
    // No motion event tells of this, so the place comes from the desktop: a mouse at 500 over a
    // window that starts at 200 is at 300 in it.
    SDL_GetGlobalMouseState(&x, &y);
    SDL_GetWindowPosition(window, &left, &top);
    PointAt(window, x - left, y - top);
}

bool TogglesFullScreen(const SDL_Keysym& key) {
    return key.scancode == SDL_SCANCODE_F11 || (key.scancode == SDL_SCANCODE_RETURN && (key.mod & KMOD_ALT));
}

void TurnWheel(const SDL_MouseWheelEvent& wheel) {
    // A turn of -1.5 sets the wheel down to 1.5. One that goes only sideways has 0 here and sets
    // nothing.
    const Control control = wheel.preciseY > 0 ? ControlNamed("Mouse.WheelUp") : ControlNamed("Mouse.WheelDown");
    if (wheel.preciseY != 0) Devices::SetValue(control, std::abs(wheel.preciseY));
}

// A minimised one comes back, for it may have a question.
void CloseWindow(Uint32 window) {
    if (Application::IsPaused()) SDL_RestoreWindow(SDL_GetWindowFromID(window));
    Application::Close();
}

void TakeWindowEvent(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_CLOSE:
            return CloseWindow(event.windowID);
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            return Application::SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
            return Application::SetPaused(false);
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return Application::SetFocused(true);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            // Releases go to another window from now on, so held keys would stay down.
            Devices::ReleaseAll();
            return Application::SetFocused(false);
        case SDL_WINDOWEVENT_SIZE_CHANGED:
        case SDL_WINDOWEVENT_DISPLAY_CHANGED:
            // Comes before FindPointer, which multiplies by the screen's size.
            Screen::ReadWindow();
            return FindPointer();
        case SDL_WINDOWEVENT_MOVED:
            return FindPointer();
        default:
            return;
    }
}

void TakeEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: // the system ends the program
            return Application::PauseAndQuit();
        case SDL_WINDOWEVENT:
            return TakeWindowEvent(event.window);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // Held keys repeat. Their value is known already, and a held F11 would switch back and
            // forth.
            if (event.key.repeat) return;
            // The devices don't see this press, only the release that follows it.
            if (event.type == SDL_KEYDOWN && TogglesFullScreen(event.key.keysym)) return Screen::ToggleFullScreen();
            return Devices::SetValue(ControlOf(event.key.keysym.scancode), event.key.state == SDL_PRESSED);
        case SDL_KEYMAPCHANGED:
            return Keyboard::ReadLayout();
        case SDL_TEXTINPUT:
            return Devices::TypeText(event.text.text);
        case SDL_MOUSEMOTION:
            return MovePointer(event.motion);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return Devices::SetValue(ControlOfMouse(event.button.button), event.button.state == SDL_PRESSED);
        case SDL_MOUSEWHEEL:
            return TurnWheel(event.wheel);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            // Finger places are shares of the window already, so they need no division. The last
            // argument is false once the finger lifts.
            return Devices::SetTouch(event.tfinger.fingerId, PixelAt(event.tfinger.x, event.tfinger.y),
                                     event.type != SDL_FINGERUP);
        default:
            return Controllers::TakeEvent(event);
    }
}

// Input methods would take keys from the helm.
void ListenForText() {
    // Goes on only when the wish and SDL's state differ, so starting and stopping happen once per
    // change.
    if (Devices::IsTextWanted() == bool(SDL_IsTextInputActive())) return;
    Devices::IsTextWanted() ? SDL_StartTextInput() : SDL_StopTextInput();
}

} // namespace

void Window::ReadEvents() {
    ListenForText();
    for (SDL_Event event; SDL_PollEvent(&event);) TakeEvent(event);
}

} // namespace engine
