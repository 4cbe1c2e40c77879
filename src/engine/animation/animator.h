#pragma once

#include "engine/animation/animator_controller.h"
#include "engine/animation/clip_player.h"

namespace engine {

// Plays the states of a controller on its object. Game code steers it by parameters; those that the controller does not
// have are ignored. When its object is switched off, it goes back to the start.
class Animator final : public ClipPlayer {
public:
    const Asset<AnimatorController>& Controller() const { return controller; }
    void SetController(Asset<AnimatorController> newController); // starts anew

    void SetBool(const std::string& parameter, bool isOn) { Set(parameter, isOn, false); }
    void SetFloat(const std::string& parameter, float value) { Set(parameter, value, false); }
    // On until a transition has used it.
    void SetTrigger(const std::string& parameter) { Set(parameter, 1, true); }
    bool GetBool(const std::string& parameter) const { return GetFloat(parameter) != 0; }
    float GetFloat(const std::string& parameter) const;

    // Begins a state at once.
    void Play(const std::string& state);
    const std::string& CurrentState() const; // empty while it has none

    std::vector<std::string> Problems() const;

    static void RunFrame(); // the frame's step

    static void Describe(TypeBuilder<Animator>& type);

private:
    struct Parameter {
        float value = 0;
        bool isTrigger = false;
    };

    void OnEnabled() override;
    void OnDisabled() override;
    float MomentFor(const ValueTrack& track, float moment) const override;

    void Set(const std::string& parameter, float value, bool isTrigger);
    void Reset();
    void Enter(const AnimatorState& next, float blend = 0);
    void Advance(double seconds);
    bool FollowTransition(bool isAtEnd);
    const AnimatorTransition* FindOpen(const std::vector<AnimatorTransition>& transitions, bool isAtEnd) const;
    bool IsOpen(const AnimatorTransition& transition, bool isAtEnd) const;
    bool UsesTrigger(const AnimatorTransition& transition) const;
    void UseUp(const std::string& trigger);

    Asset<AnimatorController> controller;
    Dictionary<std::string, Parameter> parameters;
    const AnimatorState* state = nullptr;
    bool isAsked = false; // transitions may have opened since the last look
};

} // namespace engine
