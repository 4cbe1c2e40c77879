#include "engine/render/gl/translator.h"

#include <SDL.h>

#include <algorithm>

#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/surfaces.h"
#include "engine/render/shapes.h"
#include "engine/render/window.h"

namespace engine {

// For drawing on another thread. It shares programs and textures with the window's.
class Translator::Context {
public:
    Context() {
        SDL_Window* const shownWindow = SDL_GL_GetCurrentWindow();
        const SDL_GLContext shownContext = SDL_GL_GetCurrentContext();
        SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        window = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
        if (window) context = SDL_GL_CreateContext(window);
        SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
        SDL_GL_MakeCurrent(shownWindow, shownContext);
    }
    ~Context() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
    }
    Context(const Context&) = delete;

    // On the calling thread. False when the machine offers no other context.
    bool Enter() { return context && SDL_GL_MakeCurrent(window, context) == 0; }
    static void Leave() {
        SDL_GL_MakeCurrent(nullptr, nullptr);
        SDL_TLSCleanup(); // as the thread is none of SDL's
    }

private:
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
};

// A card's driver takes little time, and may not keep what other threads have drawn with.
Translator::Translator() {
    if (Window::HasGraphicsCard()) return;
    for (unsigned count = std::min(std::thread::hardware_concurrency() / 2, 3u); count > 0; --count) {
        Context& context = *contexts.emplace_back(std::make_unique<Context>());
        threads.emplace_back([this, &context](const std::stop_token& stop) { Run(stop, context); });
    }
}

Translator::~Translator() {
    const std::lock_guard lock(mutex);
    tasks.clear(); // the threads would do them before they end
}

void Translator::Take(const DrawnPart& part) {
    if (threads.empty()) return;
    Task task{.program = &ProgramOf(part), .textures = {}};
    if (!taken.insert(task.program).second) return;
    BindLook(part);
    for (std::size_t unit = 0; unit < task.textures.size(); ++unit) {
        glActiveTexture(GL_TEXTURE0 + unit);
        glGetIntegerv(GL_TEXTURE_BINDING_2D, &task.textures[unit]);
    }
    glFlush(); // else other threads may not know them yet
    const std::lock_guard lock(mutex);
    tasks.push_back(task);
    ++unfinished;
    hasTasks.notify_one();
}

bool Translator::IsBusy() {
    const std::lock_guard lock(mutex);
    return unfinished > 0;
}

void Translator::Run(const std::stop_token& stop, Context& context) {
    DoTasks(stop, context.Enter());
    Context::Leave();
}

// Where it can't draw, the game will take its time itself.
void Translator::DoTasks(const std::stop_token& stop, bool canDraw) {
    const ShapeMesh box({Shape()});
    Surfaces surfaces;
    if (canDraw) surfaces.Sized({4, 4}).picture.Use();
    std::unique_lock lock(mutex);
    while (hasTasks.wait(lock, stop, [this] { return !tasks.empty(); })) {
        const Task task = tasks.front();
        tasks.pop_front();
        lock.unlock();
        if (canDraw) Do(task, box);
        lock.lock();
        --unfinished;
    }
}

void Translator::Do(const Task& task, const Mesh& mesh) {
    for (std::size_t unit = 0; unit < task.textures.size(); ++unit) BindTexture(unit, task.textures[unit]);
    glEnable(GL_DEPTH_TEST);
    DrawWith(*task.program, {.mesh = &mesh});
    glFinish();
}

} // namespace engine
