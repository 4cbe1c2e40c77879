#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/audio/speakers.h"
#include "engine/console/console.h"
#include "engine/objects/frame.h"
#include "engine/render/screen.h"
#include "engine/render/window.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/application.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

// Spreads frames evenly. Where the display already keeps the time, it waits for next to nothing.
class Pace {
public:
    void WaitForNextFrame() {
        using namespace std::chrono_literals;
        next = std::max(next + std::chrono::nanoseconds(1s) / Rate(), Clock::now());
        std::this_thread::sleep_until(next - 1ms);
    }
    static int Rate() {
        const int wanted = Application::targetFrameRate;
        return wanted > 0 ? wanted : Screen::refreshRate;
    }

private:
    Clock::time_point next = Clock::now();
};

// A frame may take as long as the player's choice and the display let it.
void Adapt(double frameSeconds) {
    AdaptivePerformance* device = AdaptivePerformance::Instance();
    const int rate = Application::verticalSync > 0 ? std::min(Pace::Rate(), Screen::refreshRate) : Pace::Rate();
    if (device) device->Watch(static_cast<float>(frameSeconds), 1.0f / static_cast<float>(rate));
}

// Nothing moves, sounds or ages until the window is back.
void SleepWhilePaused() {
    using namespace std::chrono_literals;
    Speakers::SetPaused(true);
    while (Application::IsAsleep()) {
        std::this_thread::sleep_for(50ms);
        Window::ReadEvents();
    }
    Speakers::SetPaused(false);
}

} // namespace

void Window::RunFrames() {
    Pace pace;
    auto last = Clock::now();
    while (!Application::IsQuitting()) {
        ReadEvents();
        Console::RunStandardInput();
        if (Application::IsAsleep()) {
            SleepWhilePaused();
            last = Clock::now();
        }
        const auto now = Clock::now();
        const double seconds = std::chrono::duration<double>(now - last).count();
        last = now;
        Adapt(seconds);
        Frame::Run(seconds);
        pace.WaitForNextFrame();
    }
}

} // namespace engine
