#include "engine/render/window.h"

#include <SDL.h>

#include <stdexcept>
#include <string_view>

#include "engine/render/screen.h"

namespace engine {
namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;

[[noreturn]] void Fail(const std::string& what) {
    const std::string reason = SDL_GetError();
    Window::Close();
    throw std::runtime_error(what + (reason.empty() ? "" : ": " + reason));
}

void StartVideo(Window::Kind kind) {
    const bool isHidden = kind == Window::Kind::HIDDEN;
    if (SDL_VideoInit(isHidden ? "offscreen" : nullptr) != 0) Fail("There is no screen to draw on");
    // Where no screen answers, SDL takes a driver that draws for nobody.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!isHidden && (driver == "offscreen" || driver == "dummy" || driver == "evdev")) {
        Fail("There is no screen to draw on");
    }
}

void OpenWindow(const std::string& title, Window::Kind kind) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    const Uint32 use = kind == Window::Kind::HIDDEN ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE;
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, Screen::width,
                              Screen::height, SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | use);
    if (!window) Fail("The window does not open");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("This machine offers no OpenGL ES 3");
}

} // namespace

void Window::Open(const std::string& title, Kind kind) {
    if (window) return;
    StartVideo(kind);
    OpenWindow(title, kind);
    Screen::ReadWindow();
}

bool Window::IsOpen() { return window != nullptr; }

void Window::Close() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    context = nullptr;
    window = nullptr;
    SDL_VideoQuit();
}

void Window::Show() { SDL_GL_SwapWindow(window); }

} // namespace engine
