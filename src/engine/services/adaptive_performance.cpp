#include "engine/services/adaptive_performance.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

std::unique_ptr<AdaptivePerformance> instance;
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
    const float step = maxLevel > 0 ? (maxBound - minBound) / static_cast<float>(maxLevel) : 0;
    const float before = scale;
    scale = maxLevel > 0 ? minBound + step * static_cast<float>(maxLevel - level) : maxBound;
    return scale != before;
}

AdaptivePerformance* AdaptivePerformance::Instance() { return instance.get(); }

AdaptivePerformance& AdaptivePerformance::Provide() {
    instance = std::make_unique<AdaptivePerformance>();
    for (const auto& [type, make] : classes) {
        AdaptiveScaler& scaler = *instance->scalers.emplace_back(make());
        scaler.OnCreated();
        scaler.isInUse = true; // also a disabled one, until the next frame
        scaler.OnEnabled();
    }
    return *instance;
}

void AdaptivePerformance::AddScaler(std::type_index type, Maker make) {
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
        if (std::exchange(scaler->isInUse, isWanted) == isWanted) continue;
        scaler->level = 0;
        isWanted ? scaler->OnEnabled() : scaler->OnDisabled();
    }
}

void AdaptivePerformance::SetLevel(AdaptiveScaler& scaler, int level) {
    if (!scaler.isInUse) return;
    const int wanted = std::clamp(level, 0, scaler.maxLevel);
    while (scaler.level != wanted) {
        const bool isRise = scaler.level < wanted;
        scaler.level += isRise ? 1 : -1;
        isRise ? scaler.OnLevelIncrease() : scaler.OnLevelDecrease();
        scaler.OnLevel();
    }
}

template <class Fits>
AdaptivePerformance::Scalers AdaptivePerformance::Select(Fits fits) const {
    Scalers selected;
    for (const auto& scaler : scalers) {
        if (fits(*scaler)) selected.push_back(scaler.get());
    }
    return selected;
}

AdaptivePerformance::Scalers AdaptivePerformance::DisabledScalers() const {
    return Select([](const AdaptiveScaler& scaler) { return !scaler.isInUse; });
}

AdaptivePerformance::Scalers AdaptivePerformance::UnappliedScalers() const {
    return Select([](const AdaptiveScaler& scaler) { return scaler.isInUse && scaler.level == 0; });
}

AdaptivePerformance::Scalers AdaptivePerformance::AppliedScalers() const {
    return Select([](const AdaptiveScaler& scaler) { return scaler.isInUse && scaler.level > 0; });
}

AdaptivePerformance::Scalers AdaptivePerformance::AllScalers() const {
    Scalers all = DisabledScalers();
    for (const Scalers& group : {UnappliedScalers(), AppliedScalers()})
        all.insert(all.end(), group.begin(), group.end());
    return all;
}

void AdaptivePerformance::RunFrame() {
    if (instance && instance->isRunning) instance->TellEnabled();
}

void AdaptivePerformance::Clear() { instance.reset(); }

} // namespace engine
