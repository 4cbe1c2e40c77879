#pragma once

#include <array>
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/services/adaptive_scaler.h"

namespace engine {

// A device's service that watches its heat and speed, and lowers the levels of scalers to keep both in bounds. For a
// desktop the game provides one that goes by how long frames take; tests provide one and play the device.
class AdaptivePerformance {
public:
    enum class Action { HOLD, RAISE_QUALITY, LOWER_QUALITY, LOWER_QUALITY_FAST };
    using Scalers = std::vector<AdaptiveScaler*>;

    // nullptr on devices without it.
    static AdaptivePerformance* Instance();
    static bool IsInCharge() { return Instance() && Instance()->isRunning; }
    // The service is there from now on, with one object of each class that was added.
    static AdaptivePerformance& Provide(bool isRunning = true);
    template <class Scaler>
    static void AddScaler() {
        AddScaler(typeid(Scaler), []() -> std::unique_ptr<AdaptiveScaler> { return std::make_unique<Scaler>(); });
    }
    // Of the scalers that such services bring along, from the frame rate to the culling of layers.
    static const std::array<const char*, 16> builtInNames;

    bool IsRunning() const { return isRunning; }
    void Start();
    void Stop(); // all scalers are told that they are disabled

    Scalers DisabledScalers() const;
    Scalers UnappliedScalers() const; // at level 0
    Scalers AppliedScalers() const;
    Scalers AllScalers() const; // in this order

    // What the device does and measures.
    void SetLevel(AdaptiveScaler& scaler, int level); // step by step
    // For desktops, with each frame: how long it took and how long it may take. Scalers go down after two slow seconds,
    // and up again after some smooth ones.
    void Watch(float frameSeconds, float wantedSeconds);
    Action action = Action::HOLD;
    float renderScale = 1;
    float temperatureLevel = 0;
    float temperatureTrend = 0;
    int warningLevel = 0;         // 1: it will soon slow down, 2: it does
    float processorFrameTime = 0; // in seconds, like the others
    float graphicsFrameTime = 0;
    float averageProcessorFrameTime = 0;
    float averageGraphicsFrameTime = 0;

    static void RunFrame(); // the frame's step: scalers that were enabled or disabled hear of it
    static void Clear();

private:
    using Maker = std::unique_ptr<AdaptiveScaler> (*)();
    static void AddScaler(std::type_index type, Maker make);
    void TellEnabled();
    void GoByFrameTime(float load);
    bool MoveOneScaler(int step); // false when none can
    template <class Fits>
    Scalers Select(Fits fits) const;

    std::vector<std::unique_ptr<AdaptiveScaler>> scalers;
    bool isRunning = true;

    float watchedSeconds = 0; // until the next look at them
    int watchedFrames = 0;
    int slowLooks = 0; // one after the other
    int smoothLooks = 0;
    int patience = 8;       // smooth looks before quality goes up
    bool wasRaised = false; // since it last went down
};

} // namespace engine
