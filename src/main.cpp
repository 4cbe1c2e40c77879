/*
 * Starts the game with its title and folders, runs frames until the loop returns, then stops the
 * engine and hands back its exit status; a std::exception on the way is shown to the player and
 * gives 1.
 */
#include <exception>

#include "engine/render/window.h"
#include "engine/services/application.h"
#include "engine/services/gallery.h"
#include "game.h"

int main() {
    using engine::Application;
    try {
        murkwell::StartGame({.title = "Murkwell",
                             .contentFolder = Application::ProgramFolder() + "content",
                             .dataFolder = Application::PersistentFolder("murkwell")});
        engine::Gallery::folder = engine::Gallery::PicturesFolder();
        engine::Window::RunFrames();
        engine::Stop();
        return Application::exitStatus;
    } catch (const std::exception& error) {
        engine::Window::ShowFailure("Murkwell", error.what());
        return 1;
    }
}
