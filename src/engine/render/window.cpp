/*
 * Opens the process's one SDL window with an OpenGL ES 3 context, swaps its buffers, shows message
 * boxes and takes everything down again. Opening goes in a fixed order: the environment for
 * software drawing, the video driver, the window with its context, and only then what needs them,
 * such as the renderer's name. The static variables below are shared by all these steps, and a
 * null window means closed. A step that fails goes through Fail, which closes what was opened so
 * far before it throws.
 */
#include "engine/render/window.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <thread>

#include "engine/console/log.h"
#include "engine/input/controllers.h"
#include "engine/input/keyboard.h"
#include "engine/render/screen.h"
#include "engine/render/texture.h"
#include "engine/services/application.h"

namespace engine {
namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
int swapInterval = -1;

[[noreturn]] void Fail(const std::string& what) {
    // Copied before Close, whose own SDL calls may replace or clear the message.
    const std::string reason = SDL_GetError();
    Window::Close();
    throw std::runtime_error(what + (reason.empty() ? "" : ": " + reason));
}

bool IsSoftware(std::string_view renderer) {
    constexpr std::string_view names[] = {"llvmpipe", "softpipe", "SwiftShader"};
    return std::ranges::any_of(names, [&](auto name) { return renderer.find(name) != std::string_view::npos; });
}

// Software draws on all processors unless told otherwise. With a quarter of them left to the game, a picture is ready
// as soon, and costs less.
void LeaveProcessorsToTheGame() {
    // Whole numbers: 8 processors give 6 threads, 2 give 1. A single one gives 0, with which
    // llvmpipe draws in the calling thread.
    const unsigned drawing = std::thread::hardware_concurrency() * 3 / 4;
    // Has to be set before the context exists, since the driver reads it when it starts. The false
    // keeps a value that the user has set.
    setenv("LP_NUM_THREADS", std::to_string(drawing).c_str(), false);
}

void StartVideo(Window::Kind kind) {
    const bool isHidden = kind == Window::Kind::HIDDEN;
    // Fingers come as events of their own. SDL would otherwise report them as a mouse too, and one
    // touch would count twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // Else closing the window would also bring SDL_QUIT, which quits without asking those who
    // listen for closing.
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");
    // Ctrl+C then ends a hidden run at once, rather than becoming an event that waits to be read.
    if (isHidden) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    if (SDL_VideoInit(isHidden ? "offscreen" : nullptr) != 0) Fail("There is no screen to draw on");
    // Drivers tried in vain may leave a message although a later one started. Fail would give it
    // as the reason.
    SDL_ClearError();
    // Where no screen answers, SDL takes a driver that draws for nobody.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!isHidden && (driver == "offscreen" || driver == "dummy" || driver == "evdev")) {
        Fail("There is no screen to draw on");
    }
}

// With the terminal that it was started in, as with any other order to end; unless nohup has set it free.
void EndWithTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

void OpenWindow(const std::string& title, Window::Kind kind) {
    // SDL heeds these only for windows and contexts created afterwards.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0); // it only shows flat pictures, which software draws quicker so
    const Uint32 use = kind == Window::Kind::HIDDEN ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE;
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, Screen::width,
                              Screen::height, SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | use);
    if (!window) Fail("The window does not open");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("This machine offers no OpenGL ES 3");
}

} // namespace

void Window::Open(const std::string& title, Kind kind) {
    // A second call changes nothing, not even the title or the kind.
    if (window) return;
    LeaveProcessorsToTheGame();
    StartVideo(kind);
    OpenWindow(title, kind);
    // glGetString needs the context, which SDL made current on this thread when creating it.
    hasGraphicsCard = !IsSoftware(reinterpret_cast<const char*>(glGetString(GL_RENDERER)));
    Screen::ReadWindow();
    if (kind == Kind::HIDDEN) return;
    EndWithTerminal();
    SDL_SetWindowMinimumSize(window, Screen::smallestWindow.x, Screen::smallestWindow.y);
    Screen::Restore();
    Controllers::Start();
    Keyboard::ReadLayout();
}

bool Window::IsOpen() { return window != nullptr; }

void Window::SetIcon(const Texture& picture) {
    if (!window) return;
    auto* pixels = const_cast<std::uint8_t*>(picture.Pixels().data()); // which SDL only reads
    // The surface borrows the texture's pixels, in rows of width * 4 bytes: 256 for a picture 64
    // wide. Freeing it leaves them alone, and the window keeps a copy of its own.
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(pixels, picture.width, picture.height, 32, picture.width * 4,
                                                           SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

// Copes with a half opened window, because Fail calls it too. The context goes before its window,
// and both before the video system.
void Window::Close() {
    Controllers::Stop();
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    context = nullptr;
    window = nullptr;
    SDL_VideoQuit();
    SDL_Quit();
}

void Window::Show() {
    if (swapInterval != Application::verticalSync) {
        swapInterval = Application::verticalSync;
        SDL_GL_SetSwapInterval(swapInterval);
    }
    SDL_GL_SwapWindow(window);
}

void Window::ShowNote(const std::string& title, const std::string& text) {
    Log::Information(title + ": " + text);
    // In a hidden run the box would wait for a click that never comes.
    const bool isSeen = window && !(SDL_GetWindowFlags(window) & SDL_WINDOW_HIDDEN);
    if (isSeen) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), window);
}

void Window::ShowFailure(const std::string& title, const std::string& reason) {
    // Printed first, for the box may fail where there is no screen. With a null window it has no
    // parent.
    std::fprintf(stderr, "%s: %s\n", title.c_str(), reason.c_str());
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), reason.c_str(), window);
}

} // namespace engine
