/*
 * Holds the data side of the state machine: tests of conditions, lookup of states by name, and
 * checks of the names that content wrote. States, transitions and parameters refer to each other
 * by text, so a wrong name shows up when it is looked up or when Problems goes through them. The
 * Describe functions list the fields for reflection.
 */
#include "engine/animation/animator_controller.h"

#include <algorithm>

#include "engine/reflection/type_builder.h"

namespace engine {

// ABOVE and BELOW leave out the limit itself: with a value of 0.5, a parameter of 0.5 meets
// neither. ON is the default branch and accepts negative numbers too.
bool AnimatorCondition::IsMetBy(float parameterValue) const {
    switch (test) {
        case ConditionTest::OFF:
            return parameterValue == 0;
        case ConditionTest::ABOVE:
            return parameterValue > value;
        case ConditionTest::BELOW:
            return parameterValue < value;
        default:
            return parameterValue != 0;
    }
}

// Of states with the same name the first wins. The result points into the list, so it holds just
// as long as the list isn't changed.
const AnimatorState* AnimatorController::FindState(const std::string& name) const {
    const auto found = std::ranges::find(states, name, &AnimatorState::name);
    return found == states.end() ? nullptr : &*found;
}

std::vector<std::string> AnimatorController::Methods() const {
    std::vector<std::string> methods;
    for (const AnimatorState& state : states) {
        for (const Notice& notice : state.notices) methods.push_back(notice.method);
    }
    // The sort is needed for more than order: unique drops equal names just where they are
    // neighbours.
    std::ranges::sort(methods);
    methods.erase(std::unique(methods.begin(), methods.end()), methods.end());
    return methods;
}

std::vector<std::string> AnimatorController::Problems() const {
    std::vector<std::string> problems;
    const auto expectState = [&](const std::string& state) {
        // An empty name means that none is given, as for a state without a next one, and is no
        // problem.
        if (!state.empty() && !FindState(state)) problems.push_back(address + ": there is no state " + state);
    };
    const auto expectParameter = [&](const std::string& parameter) {
        if (parameter.empty() || parameters.Contains(parameter)) return;
        problems.push_back(address + ": there is no parameter " + parameter);
    };
    const auto check = [&](const std::vector<AnimatorTransition>& checked) {
        for (const AnimatorTransition& transition : checked) {
            expectState(transition.to);
            for (const AnimatorCondition& condition : transition.conditions) expectParameter(condition.parameter);
        }
    };
    check(transitions);
    for (const AnimatorState& state : states) {
        expectState(state.next);
        expectParameter(state.offsetParameter);
        check(state.transitions);
        // Tracks that run by time have an empty parameter, which the check lets through.
        for (const ValueTrack& track : state.values) expectParameter(track.parameter);
    }
    return problems;
}

void AnimatorCondition::Describe(TypeBuilder<AnimatorCondition>& type) {
    type.Fields<&AnimatorCondition::parameter, &AnimatorCondition::test, &AnimatorCondition::value>();
}

void AnimatorTransition::Describe(TypeBuilder<AnimatorTransition>& type) {
    type.Fields<&AnimatorTransition::to, &AnimatorTransition::conditions, &AnimatorTransition::waitsForEnd,
                &AnimatorTransition::blend>();
}

void AnimatorState::Describe(TypeBuilder<AnimatorState>& type) {
    // The clip's own fields, such as its length and notices, come in through the base.
    type.Base<Clip>();
    type.Fields<&AnimatorState::name, &AnimatorState::next, &AnimatorState::offsetParameter,
                &AnimatorState::transitions>();
}

void AnimatorController::Describe(TypeBuilder<AnimatorController>& type) {
    type.Base<DataAsset>();
    type.Fields<&AnimatorController::parameters, &AnimatorController::states, &AnimatorController::transitions>();
}

} // namespace engine
