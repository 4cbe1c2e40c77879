#pragma once

#include "engine/animation/clip.h"
#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/reflection/enum_table.h"

namespace engine {

enum class ConditionTest { ON, OFF, ABOVE, BELOW };
inline EnumTable Describe(ConditionTest) {
    return EnumTable::Of<ConditionTest::ON, ConditionTest::OFF, ConditionTest::ABOVE, ConditionTest::BELOW>();
}

struct AnimatorCondition {
    std::string parameter;
    ConditionTest test = ConditionTest::ON;
    float value = 0; // for ABOVE and BELOW

    bool IsMetBy(float parameterValue) const;
    static void Describe(TypeBuilder<AnimatorCondition>& type);
};

// Leads to another state as soon as all its conditions are met.
struct AnimatorTransition {
    std::string to;
    std::vector<AnimatorCondition> conditions;
    bool waitsForEnd = false; // of the state, or of its round when it loops
    float blend = 0;          // seconds in which the moved values get there

    static void Describe(TypeBuilder<AnimatorTransition>& type);
};

struct AnimatorState : Clip {
    std::string name;
    std::string next;            // after its end; without one it stays there
    std::string offsetParameter; // shifts what a looping state shows by this share of its length
    std::vector<AnimatorTransition> transitions;

    static void Describe(TypeBuilder<AnimatorState>& type);
};

// What an animator can do: states, of which the first is the start, and what leads from one to the other.
class AnimatorController final : public DataAsset {
public:
    Dictionary<std::string, float> parameters; // with their first values; truth values and triggers are 0 or 1
    std::vector<AnimatorState> states;
    std::vector<AnimatorTransition> transitions; // from any state, asked before the state's own

    const AnimatorState* FindState(const std::string& name) const;

    // The operations that its states call, for tests that a creature gets the notices it waits for.
    std::vector<std::string> Methods() const;
    // States and parameters that are named but not there.
    std::vector<std::string> Problems() const;

    static void Describe(TypeBuilder<AnimatorController>& type);
};

} // namespace engine
