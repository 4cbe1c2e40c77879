#pragma once

#include <GLES3/gl3.h>

#include <array>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <set>
#include <thread>
#include <vector>

#include "engine/render/gl/program.h"

namespace engine {

class Mesh;
struct DrawnPart;

// Draws with shaders on threads of its own. Where the processor draws, the device translates them there and keeps them
// on disk. Then it has them at once when the game draws with them.
class Translator {
public:
    Translator();
    ~Translator();
    Translator(const Translator&) = delete;

    // The shader with which that part is drawn.
    void Take(const DrawnPart& part);
    bool IsBusy();

private:
    class Context;
    struct Task {
        const Program* program;
        std::array<GLint, unit::count> textures;
    };
    void Run(const std::stop_token& stop, Context& context);
    void DoTasks(const std::stop_token& stop, bool canDraw);
    static void Do(const Task& task, const Mesh& mesh);

    std::set<const Program*> taken;
    std::mutex mutex; // for the next two
    std::deque<Task> tasks;
    std::size_t unfinished = 0;
    std::condition_variable_any hasTasks;
    std::vector<std::unique_ptr<Context>> contexts;
    std::vector<std::jthread> threads;
};

} // namespace engine
