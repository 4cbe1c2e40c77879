#pragma once

#include <string>

#include "engine/events/event.h"

namespace engine {

// The program as the system sees it: in front or not, paused, about to end, and the machine that it runs on.
class Application {
public:
    static inline bool runsInBackground = false; // else no frame runs while the window is minimised
    static inline int targetFrameRate = -1;      // frames a second; 0 and below leave it to the display
    static inline int verticalSync = 1;          // pictures of the display a frame, or 0 not to wait for it

    // Ends the run in an orderly way when this frame is over: first quitting is raised, then the components are told.
    static void Quit();
    static bool IsQuitting();
    static inline int exitStatus = 0; // that the program ends with
    static inline Event<> quitting;

    // The same for who goes away without a word: components hear of a pause first, in which games save, as on a phone.
    static void PauseAndQuit();
    // The player closes the window. That pauses and quits, unless somebody listens, who then decides.
    static void Close();
    static inline Event<> closing;

    static bool IsPaused();
    static bool IsAsleep(); // paused and not to run in the background: no frame runs

    // Where saves, preferences and settings lie. It exists.
    static const std::string& DataFolder();
    // Where the system wants the program of that name to keep its data.
    static std::string PersistentFolder(const std::string& program);
    static std::string ProgramFolder(); // with a slash at its end
    static inline bool isDevelopmentBuild = false;
    static std::size_t UsedMemory(); // bytes that the program has asked for and not given back
    static void Break();             // stops in the debugger, if one looks on

    // What the window and the driver say. The components hear of it at the start of the next frame.
    static void SetPaused(bool paused);
    static void SetFocused(bool focused);

    // Throws std::runtime_error while another process uses the folder.
    static void Start(std::string dataFolder);
    // The frame's steps.
    static void TellPauseAndFocus();
    static void TellQuitting();
};

} // namespace engine
