/*
 * Makes the picture cheaper when frames take too long and finer again when they have been smooth
 * for a while. Provide builds the service with one scaler of each registered class, and RunFrame
 * lets them know when they come into use or go out of it. Watch averages frame times over about a
 * second and gives the load to GoByFrameTime, which counts slow and smooth looks and has
 * MoveOneScaler pick whose level changes. A higher level means lower quality.
 */
#include "engine/services/adaptive_performance.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace engine {
namespace {

std::unique_ptr<AdaptivePerformance> instance;
// Outlives the service: after Clear, the next Provide builds its scalers from this list again.
std::vector<std::pair<std::type_index, std::unique_ptr<AdaptiveScaler> (*)()>> classes;

} // namespace

const std::array<const char*, 16> AdaptivePerformance::builtInNames{"Adaptive Frame Rate",
                                                                    "Adaptive Resolution",
                                                                    "Adaptive Batching",
                                                                    "Adaptive LOD",
                                                                    "Adaptive LUT",
                                                                    "Adaptive MSAA",
                                                                    "Adaptive Shadow Cascade",
                                                                    "Adaptive Shadow Distance",
                                                                    "Adaptive Shadow Resolution",
                                                                    "Adaptive Shadow Quality",
                                                                    "Adaptive Sorting",
                                                                    "Adaptive Transparency",
                                                                    "Adaptive View Distance",
                                                                    "Adaptive Physics",
                                                                    "Adaptive Decals",
                                                                    "Adaptive Layer Culling"};

bool AdaptiveScaler::ScaleChanged() {
    // With bounds 0.5 and 1 and a maxLevel of 4 a step is 0.125, so level 1 gives 0.875 and level
    // 4 gives 0.5. Without levels there is nothing to divide by, and the scale is maxBound.
    const float step = maxLevel > 0 ? (maxBound - minBound) / static_cast<float>(maxLevel) : 0;
    const float before = scale;
    scale = maxLevel > 0 ? minBound + step * static_cast<float>(maxLevel - level) : maxBound;
    return scale != before;
}

AdaptivePerformance* AdaptivePerformance::Instance() { return instance.get(); }

AdaptivePerformance& AdaptivePerformance::Provide(bool isRunning) {
    // A former service ends here with its scalers, so pointers to them must not be kept beyond
    // this call.
    instance = std::make_unique<AdaptivePerformance>();
    instance->isRunning = isRunning;
    for (const auto& [type, make] : classes) {
        AdaptiveScaler& scaler = *instance->scalers.emplace_back(make());
        scaler.OnCreated();
        // isInUse stays false then, and OnEnabled follows when Start calls TellEnabled.
        if (!isRunning) continue;
        scaler.isInUse = true; // also a disabled one, until the next frame
        scaler.OnEnabled();
    }
    return *instance;
}

void AdaptivePerformance::AddScaler(std::type_index type, Maker make) {
    // A class added twice would get two scalers. A service that exists already gains none from
    // this; the next Provide does.
    const bool isKnown = std::ranges::any_of(classes, [&](const auto& one) { return one.first == type; });
    if (!isKnown) classes.emplace_back(type, make);
}

void AdaptivePerformance::Start() {
    isRunning = true;
    TellEnabled();
}

void AdaptivePerformance::Stop() {
    isRunning = false;
    TellEnabled();
}

void AdaptivePerformance::TellEnabled() {
    for (const auto& scaler : scalers) {
        const bool isWanted = isRunning && scaler->isEnabled;
        // isInUse is what the scaler was told last, so the hooks below run only on a change and
        // not with each frame.
        if (std::exchange(scaler->isInUse, isWanted) == isWanted) continue;
        // Set directly, so no level hooks run; OnEnabled and OnDisabled find level 0.
        scaler->level = 0;
        isWanted ? scaler->OnEnabled() : scaler->OnDisabled();
    }
}

void AdaptivePerformance::SetLevel(AdaptiveScaler& scaler, int level) {
    // One out of use stays at level 0.
    if (!scaler.isInUse) return;
    const int wanted = std::clamp(level, 0, scaler.maxLevel);
    // One level at a time: from 0 to 3 the hooks run at 1, 2 and 3, so a scaler may rely on single
    // steps. A wish for 5 with a maxLevel of 3 ends at 3.
    while (scaler.level != wanted) {
        const bool isRise = scaler.level < wanted;
        scaler.level += isRise ? 1 : -1;
        isRise ? scaler.OnLevelIncrease() : scaler.OnLevelDecrease();
        scaler.OnLevel();
    }
}

void AdaptivePerformance::Watch(float frameSeconds, float wantedSeconds) {
    constexpr float longestFrame = 0.25f; // longer ones load something
    // A long frame is left out altogether, from the time as well as from the count, so loading
    // doesn't pass for slowness.
    if (!isRunning || frameSeconds > longestFrame) return;
    watchedSeconds += frameSeconds;
    ++watchedFrames;
    if (watchedSeconds < 1) return;
    // Takes the sums and starts them anew. 50 frames in one second average 0.02; with 1/60 wanted,
    // the load is 1.2. At least one frame was counted just above, so this never divides by zero.
    const float average = std::exchange(watchedSeconds, 0) / static_cast<float>(std::exchange(watchedFrames, 0));
    averageProcessorFrameTime = averageGraphicsFrameTime = average;
    GoByFrameTime(average / wantedSeconds);
}

void AdaptivePerformance::GoByFrameTime(float load) {
    // Up to a tenth over the wanted time still counts as smooth. Either kind of look ends the
    // other's row.
    const bool isSlow = load > 1.1f;
    slowLooks = isSlow ? slowLooks + 1 : 0;
    smoothLooks = isSlow ? 0 : smoothLooks + 1;
    action = Action::HOLD;
    // The count goes on, so while it stays slow, each look after the second lowers quality again.
    if (slowLooks >= 2) {
        const bool isUrgent = load > 1.5f;
        action = isUrgent ? Action::LOWER_QUALITY_FAST : Action::LOWER_QUALITY;
        // A load of 1.6 takes three steps at once. The scaler is chosen anew for each, so they may
        // fall on different ones.
        for (int step = isUrgent ? 3 : 1; step > 0; --step) MoveOneScaler(1);
        // What was too much will be so again.
        if (std::exchange(wasRaised, false)) patience = std::min(patience * 2, 240);
    } else if (smoothLooks >= patience) {
        action = Action::RAISE_QUALITY;
        // The next rise has to wait for the full patience again.
        smoothLooks = 0;
        // Stays false when nothing could be raised, so a later slowdown doesn't lengthen the
        // patience. After a real rise it doubles, from 8 to 16 and on to 240 at most.
        wasRaised = MoveOneScaler(-1);
    }
}

// What shows least goes down first and up last.
bool AdaptivePerformance::MoveOneScaler(int step) {
    // Only applied scalers have a level to give back. To lower quality, those at level 0 can serve
    // too, while those at their last level drop out.
    Scalers able = AppliedScalers();
    if (step > 0) {
        std::ranges::copy(UnappliedScalers(), std::back_inserter(able));
        std::erase_if(able, [](const AdaptiveScaler* scaler) { return scaler->level == scaler->maxLevel; });
    }
    if (able.empty()) return false;
    // Among equals it finds the first least and the last most. As applied scalers stand first, one
    // of them goes further down before an equal one at level 0 begins.
    const auto [least, most] = std::ranges::minmax_element(able, {}, &AdaptiveScaler::visualImpact);
    AdaptiveScaler& moved = step > 0 ? **least : **most;
    SetLevel(moved, moved.level + step);
    return true;
}

// The pointers are borrowed; the service keeps the scalers.
template <class Fits>
AdaptivePerformance::Scalers AdaptivePerformance::Select(Fits fits) const {
    Scalers selected;
    for (const auto& scaler : scalers) {
        if (fits(*scaler)) selected.push_back(scaler.get());
    }
    return selected;
}

AdaptivePerformance::Scalers AdaptivePerformance::DisabledScalers() const {
    // Goes by what the scaler was told, so a change of isEnabled shows only after the next
    // TellEnabled.
    return Select([](const AdaptiveScaler& scaler) { return !scaler.isInUse; });
}

AdaptivePerformance::Scalers AdaptivePerformance::UnappliedScalers() const {
    return Select([](const AdaptiveScaler& scaler) { return scaler.isInUse && scaler.level == 0; });
}

AdaptivePerformance::Scalers AdaptivePerformance::AppliedScalers() const {
    return Select([](const AdaptiveScaler& scaler) { return scaler.isInUse && scaler.level > 0; });
}

AdaptivePerformance::Scalers AdaptivePerformance::AllScalers() const {
    // The three groups exclude each other, so no scaler comes twice.
    Scalers all = DisabledScalers();
    for (const Scalers& group : {UnappliedScalers(), AppliedScalers()})
        all.insert(all.end(), group.begin(), group.end());
    return all;
}

void AdaptivePerformance::RunFrame() {
    // A stopped service needs no step, for Stop has told its scalers already.
    if (instance && instance->isRunning) instance->TellEnabled();
}

void AdaptivePerformance::Clear() { instance.reset(); }

} // namespace engine
