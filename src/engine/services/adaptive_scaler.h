#pragma once

#include <string>

#include "engine/reflection/enum_table.h"

namespace engine {

enum class VisualImpact { LOW, MEDIUM, HIGH };
inline EnumTable Describe(VisualImpact) {
    return EnumTable::Of<VisualImpact::LOW, VisualImpact::MEDIUM, VisualImpact::HIGH>();
}

// Makes one part of the picture cheaper, level by level. The game derives its own.
class AdaptiveScaler {
public:
    enum Target { PROCESSOR = 1, GRAPHICS_PROCESSOR = 2, FILL_RATE = 4 };

    virtual ~AdaptiveScaler() = default;

    std::string name;
    bool isEnabled = true;
    float scale = 1;
    VisualImpact visualImpact = VisualImpact::MEDIUM;
    int targets = PROCESSOR | GRAPHICS_PROCESSOR | FILL_RATE;
    int maxLevel = 1;
    float minBound = 0;
    float maxBound = 1;
    int overrideLevel = -1; // none

    int CurrentLevel() const { return level; }

protected:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    virtual void OnLevelIncrease() {}
    virtual void OnLevelDecrease() {}
    virtual void OnLevel() {} // after either

    // Works out the scale of the current level, from maxBound at 0 to minBound at maxLevel. True when it is another.
    bool ScaleChanged();

private:
    friend class AdaptivePerformance;

    int level = 0;
    bool isInUse = false; // was told that it is enabled
};

} // namespace engine
