/*
 * Runs a state machine on top of ClipPlayer: each state is a clip, and transitions decide which
 * one plays next. Once a frame RunFrame advances the enabled animators; each moves its clip on,
 * looks for an open transition, and otherwise shows its values or goes on to the following state.
 * Setting a parameter changes no state by itself but raises isAsked, so that the next Advance
 * looks at the transitions. The current state is a pointer into the controller's list, so it has
 * to be reset whenever the controller is replaced.
 */
#include "engine/animation/animator.h"

#include <algorithm>
#include <cmath>

#include "engine/console/log.h"
#include "engine/objects/enabled_list.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

EnabledList<Animator> animators;

} // namespace

void Animator::OnEnabled() {
    animators.Add(*this);
    // A state is still there when the component alone was switched off, and then it goes on from
    // where it was.
    if (!state) Reset();
}

void Animator::OnDisabled() {
    animators.Remove(*this);
    // Parameters and state are dropped just when the object itself is off, not when this component
    // was disabled on an active one.
    if (object->IsActive()) return;
    parameters.Clear();
    state = nullptr;
    End();
}

void Animator::SetController(Asset<AnimatorController> newController) {
    controller = std::move(newController);
    parameters.Clear();
    Reset();
}

// Without a controller or states the animator is left with no state, and Advance then does
// nothing.
void Animator::Reset() {
    state = nullptr;
    End();
    if (controller && !controller->states.empty()) Enter(controller->states.front());
}

// A value that was set comes first, then the controller's first value, then 0.
float Animator::GetFloat(const std::string& parameter) const {
    if (const Parameter* found = parameters.Find(parameter)) return found->value;
    return controller ? controller->parameters.GetOr(parameter, 0) : 0;
}

void Animator::Set(const std::string& parameter, float value, bool isTrigger) {
    if (!controller || !controller->parameters.Contains(parameter)) return;
    parameters[parameter] = {value, isTrigger};
    isAsked = true;
}

void Animator::Play(const std::string& name) {
    const AnimatorState* found = controller ? controller->FindState(name) : nullptr;
    if (!found) return Log::Warning("[Animator] " + Name() + " has no state " + name);
    Enter(*found);
}

const std::string& Animator::CurrentState() const {
    static const std::string none;
    return state ? state->name : none;
}

void Animator::Enter(const AnimatorState& next, float blend) {
    // The state must be in place before Begin, because Begin shows the clip at once and MomentFor
    // reads the state. Asking makes the next Advance look at the new state's transitions even if
    // no parameter changes.
    state = &next;
    isAsked = true;
    Begin(next, blend);
}

void Animator::Advance(double seconds) {
    if (!state) return;
    const double length = state->length;
    const double before = Moment();
    const double after = before + seconds;
    // With a length of 2, a step from 1.9 to 2.2 goes from round 0 to round 1, so a round is over.
    const bool isRoundOver = state->isLooping && length > 0 && std::floor(after / length) > std::floor(before / length);
    const bool endsNow = isRoundOver || (!state->isLooping && before < length && after >= length);
    // A notice may have begun another state or ended this one, so nothing read from the old state
    // may be used after this.
    if (!MoveOn(seconds)) return;
    if ((isAsked || endsNow) && FollowTransition(isRoundOver || IsAtEnd())) return;
    if (!IsAtEnd() || state->next.empty()) return Show();
    Play(state->next);
    const double left = after - length;
    // The rest of the step goes to the next state: with a length of 2, going from 1.9 by 0.3
    // leaves 0.2. The rest must be smaller than the step, or states of no length that follow each
    // other would recurse without end.
    if (left > 0 && left < seconds) Advance(left);
}

bool Animator::FollowTransition(bool isAtEnd) {
    // Cleared first, because Enter raises it again for the new state.
    isAsked = false;
    const AnimatorTransition* open = FindOpen(controller->transitions, isAtEnd);
    if (!open) open = FindOpen(state->transitions, isAtEnd);
    if (!open) return false;
    // Just the triggers of the transition taken are used up; others stay on for a later one.
    for (const AnimatorCondition& condition : open->conditions) UseUp(condition.parameter);
    Enter(*controller->FindState(open->to), open->blend);
    return true;
}

const AnimatorTransition* Animator::FindOpen(const std::vector<AnimatorTransition>& transitions, bool isAtEnd) const {
    const auto found = std::ranges::find_if(transitions, [&](const AnimatorTransition& transition) {
        // A state does not lead to itself all the time, but a trigger may begin it anew.
        const bool isSame = transition.to == state->name && !UsesTrigger(transition);
        // Transitions to a state that isn't there are passed over, so FollowTransition can use the
        // result of FindState unchecked.
        return !isSame && IsOpen(transition, isAtEnd) && controller->FindState(transition.to);
    });
    return found == transitions.end() ? nullptr : &*found;
}

bool Animator::IsOpen(const AnimatorTransition& transition, bool isAtEnd) const {
    if (transition.waitsForEnd && !isAtEnd) return false;
    // With no conditions this is true, so such a transition opens at the first look, or at the end
    // if it waits for that.
    return std::ranges::all_of(transition.conditions, [&](const AnimatorCondition& condition) {
        return condition.IsMetBy(GetFloat(condition.parameter));
    });
}

bool Animator::UsesTrigger(const AnimatorTransition& transition) const {
    return std::ranges::any_of(transition.conditions, [&](const AnimatorCondition& condition) {
        const Parameter* parameter = parameters.Find(condition.parameter);
        return parameter && parameter->isTrigger;
    });
}

void Animator::UseUp(const std::string& trigger) {
    Parameter* parameter = parameters.Find(trigger);
    // The entry is set to 0 and not removed, as GetFloat would otherwise fall back to the
    // controller's first value.
    if (parameter && parameter->isTrigger) *parameter = {};
}

float Animator::MomentFor(const ValueTrack& track, float moment) const {
    if (!track.parameter.empty()) return GetFloat(track.parameter);
    if (state->offsetParameter.empty() || !state->isLooping || state->length <= 0) return moment;
    // With a length of 2 and an offset of 0.25, moment 1.8 becomes 2.3 and wraps to 0.3.
    return std::fmod(moment + GetFloat(state->offsetParameter) * state->length, state->length);
}

void Animator::RunFrame() {
    animators.ForEach(
        [](Animator& animator) { Guarded(animator, "animator", [&] { animator.Advance(animator.FrameSeconds()); }); });
}

std::vector<std::string> Animator::Problems() const {
    if (!controller) return {Name() + ": the animator has no controller"};
    std::vector<std::string> problems = controller->Problems();
    // The controller checks its own names; this adds what its states can't find on this particular
    // object.
    for (const AnimatorState& checked : controller->states) {
        for (std::string& problem : ProblemsOf(checked)) problems.push_back(std::move(problem));
    }
    return problems;
}

void Animator::Describe(TypeBuilder<Animator>& type) {
    type.Base<ClipPlayer>();
    type.Field<&Animator::controller>("controller");
    type.Method<&Animator::Play>("Play");
    type.Method<&Animator::SetTrigger>("SetTrigger");
    type.Property<&Animator::CurrentState>("CurrentState");
}

} // namespace engine
