/*
 * Keeps what holds for the whole process: the data folder and whether the game is paused, focused
 * or quitting. Setters only note the latest state; TellPauseAndFocus and TellQuitting pass changes
 * on to running components later. Start comes first, as it claims the folder and resets these
 * states.
 */
#include "engine/services/application.h"

#include <SDL.h>
#include <fcntl.h>
#include <malloc.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "engine/console/log.h"
#include "engine/objects/lifecycle.h"

namespace engine {
namespace {

// A state that components hear of between frames' work, not while the window reports it.
struct Condition {
    bool latest;
    bool told;

    // Counts the change as told, so it is true once. A window minimised and restored between two
    // calls leaves both equal, and nobody hears of it.
    bool HasChanged() {
        const bool changed = latest != told;
        told = latest;
        return changed;
    }
};

Condition paused{false, false};
Condition focused{true, true};
Condition quit{false, false};
std::string folder;
// The lock lasts while this is open; -1 means none.
int heldFolder = -1;

// Until this process uses another folder or ends, in whatever way. Where folders can't be held, nobody is kept out.
void HoldFolder() {
    // Gives up the former lock first, or a second Start with the same folder would shut itself
    // out.
    if (heldFolder >= 0) close(heldFolder);
    heldFolder = folder.empty() ? -1 : open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // LOCK_NB answers at once instead of waiting. Only EWOULDBLOCK means that another holds the
    // folder; other errors let the game go on.
    if (heldFolder < 0 || flock(heldFolder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    throw std::runtime_error("It is running already. A second one would write over what the first one saves.");
}

std::string TakeText(char* text) {
    if (!text) throw std::runtime_error(SDL_GetError());
    // SDL hands over the text, so it is copied and then freed with SDL's own function.
    std::string taken = text;
    SDL_free(text);
    return taken;
}

} // namespace

void Application::Start(std::string dataFolder) {
    folder = std::move(dataFolder);
    // HoldFolder can only open a folder that exists.
    if (!folder.empty()) std::filesystem::create_directories(folder);
    HoldFolder();
    paused = quit = {false, false};
    focused = {true, true};
}

void Application::Quit() { quit.latest = true; }
void Application::PauseAndQuit() {
    SetPaused(true);
    Quit();
}

// With listeners, whether to quit is up to them.
void Application::Close() { closing.HasListeners() ? closing.Raise() : PauseAndQuit(); }

bool Application::IsQuitting() { return quit.latest; }
bool Application::IsPaused() { return paused.told; }
// Sleep begins only after components were told of the pause, and ends as soon as the window is
// back or the game quits.
bool Application::IsAsleep() { return paused.told && paused.latest && !quit.latest && !runsInBackground; }
void Application::SetPaused(bool now) { paused.latest = now; }
void Application::SetFocused(bool now) { focused.latest = now; }

const std::string& Application::DataFolder() { return folder; }

std::string Application::PersistentFolder(const std::string& program) {
    return TakeText(SDL_GetPrefPath("", program.c_str()));
}

std::string Application::ProgramFolder() { return TakeText(SDL_GetBasePath()); }

std::size_t Application::UsedMemory() {
    const struct mallinfo2 memory = mallinfo2();
    // Large blocks that malloc maps on their own are counted apart, in hblkhd.
    return memory.uordblks + memory.hblkhd;
}

void Application::Break() {
    std::ifstream status("/proc/self/status");
    constexpr std::string_view key = "TracerPid:";
    for (std::string line; std::getline(status, line);) {
        // The number is 0 without a debugger, and SIGTRAP would then end the program.
        if (line.starts_with(key) && std::atoi(line.c_str() + key.size()) != 0) std::raise(SIGTRAP);
    }
}

void Application::TellPauseAndFocus() {
    if (focused.HasChanged()) {
        Lifecycle::ForEachRunning([](Component& component) {
            Guarded(component, "OnApplicationFocus", [&] { component.OnApplicationFocus(focused.told); });
        });
    }
    if (paused.HasChanged()) {
        Lifecycle::ForEachRunning([](Component& component) {
            Guarded(component, "OnApplicationPaused", [&] { component.OnApplicationPaused(paused.told); });
        });
    }
}

void Application::TellQuitting() {
    if (!quit.HasChanged()) return;
    Guarded("Application::quitting", [] { quitting.Raise(); });
    Lifecycle::ForEachRunning(
        [](Component& component) { Guarded(component, "OnApplicationQuit", [&] { component.OnApplicationQuit(); }); });
}

} // namespace engine
