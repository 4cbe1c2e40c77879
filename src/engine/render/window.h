#pragma once

#include <string>

namespace engine {

class Texture;

// What the game draws on: a window with OpenGL ES 3 or, for runs without a screen, a surface that nobody sees. The
// thread that opens it has the drawing context from then on.
class Window {
public:
    enum class Kind { VISIBLE, HIDDEN };

    // Throws when the machine can't draw.
    static void Open(const std::string& title, Kind kind);
    static bool IsOpen();
    static void SetIcon(const Texture& picture);
    static void Close();

    // Without one, the processor draws.
    static bool HasGraphicsCard() { return hasGraphicsCard; }

    // Shows what was drawn.
    static void Show();

    // Hands on what the player and the system did since the last call: to the devices, the screen and the application.
    static void ReadEvents();
    // Runs frames and shows them, as often as the application asks for, until it quits.
    static void RunFrames();

    // Over the game, until the player closes it. Runs without a screen only log it.
    static void ShowNote(const std::string& title, const std::string& text);
    // Tells the player why the game ends, with or without an open window.
    static void ShowFailure(const std::string& title, const std::string& reason);

private:
    static inline bool hasGraphicsCard = true;
};

} // namespace engine
