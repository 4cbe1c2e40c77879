#pragma once

union SDL_Event;

namespace engine {

// The machine's controllers. SDL names their buttons and knows their families.
class Controllers {
public:
    // For runs with a window.
    static void Start();
    static void Stop();

    // They come, go or say something; other events are ignored.
    static void TakeEvent(const SDL_Event& event);
    // SDL's motors stop by themselves after a while: whoever is to go on is told again.
    static void KeepVibrating();
};

} // namespace engine
