#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/input/input_action.h"
#include "engine/localisation/localised_string.h"
#include "input/action_layer.h"

namespace engine {
class AudioClip;
}

namespace murkwell {

// Something that the player can do right now: it turns a control, or an on-screen button, into events, and carries
// what its prompt shows. Its owner gives it to the input manager, which updates it while its layer is live.
// After it was added, reset or enabled it ignores its control until the late update of a frame.
class MurkwellPlayerActionBase : public Trackable {
public:
    MurkwellPlayerActionBase(std::string promptString, Shared<InputControl> playerAction)
        : playerAction(std::move(playerAction)), promptString(std::move(promptString)) {}

    const Shared<InputControl> playerAction;
    Event<> OnPressComplete; // the action has served its purpose
    Event<> OnPressBegin;
    Event<> OnPressEnd;
    Event<> OnPressHold; // in each frame
    Event<bool> OnEnableStatusChanged;
    std::string promptString; // a key of the table "Strings"
    Event<std::string> OnPromptStringChanged;
    Event<> OnPromptArgumentsChanged;
    ActionLayer actionLayer = ActionLayer::NONE; // the one that it was added to last
    std::vector<TextArgument> LocalizationArguments;
    bool showInControlArea = false;
    bool showInTooltip = false;
    bool evaluateWhenPaused = false;
    bool allowPreholding = false;           // a control that is held already counts as a press
    int priority = 0;                       // the lowest is updated first
    bool requireAccurateTouchInput = false; // only its own on-screen button may press it

    // The controls whose pictures a prompt shows; there may be none.
    virtual Shared<InputAction> GetPrimaryPlayerAction() const = 0;
    virtual Shared<InputAction> GetSecondaryPlayerAction() const = 0;
    virtual void Update();
    virtual void LateUpdate();
    virtual void Reset();

    bool Enabled() const { return enabled; }
    void Enable();
    void Disable(bool dispatchPressEnd);
    void ClearListeners(); // of presses
    void SetPromptString(std::string key);
    void TriggerPromptArgumentsChanged() { OnPromptArgumentsChanged.Raise(); }

    // An on-screen button or a prompt holds the action down.
    void ForcePointerDown();
    void ForcePointerUp();
    bool IsForcePressed() const { return forcePressed; }

    bool HasBegun() const { return enabled && (hasDispatchedPressBeginEvent || allowPreholding); }
    bool IsHeld() const { return playerAction->IsPressed(); }
    bool WasReleased() const { return playerAction->WasReleased(); }
    bool GetIsTouchInputAccurate() const;

protected:
    bool CanComplete() const { return canProcessEvents && HasBegun(); }
    bool IsPressedNow() const { return playerAction->WasPressed() && GetIsTouchInputAccurate(); }
    bool IsWorked() const { return (IsHeld() && GetIsTouchInputAccurate()) || forcePressed; }
    void Complete();

private:
    void Begin();

    bool enabled = true;
    bool hasDispatchedPressBeginEvent = false;
    bool canProcessEvents = false;
    bool forcePressed = false;
    bool forcePressedLastFrame = false;
    bool hasForcedPressBegun = false;
};

// For actions that one control works.
class MurkwellPlayerActionSingle : public MurkwellPlayerActionBase {
public:
    using MurkwellPlayerActionBase::MurkwellPlayerActionBase;
    Shared<InputAction> GetPrimaryPlayerAction() const override { return playerAction.As<InputAction>(); }
    Shared<InputAction> GetSecondaryPlayerAction() const override { return {}; }
};

// Complete as soon as the control goes down.
class MurkwellPlayerActionPress final : public MurkwellPlayerActionSingle {
public:
    Asset<AudioClip> SubmitAudioClip; // may be absent

    using MurkwellPlayerActionSingle::MurkwellPlayerActionSingle;
    void Update() override;
};

// Complete when the control was held long enough, and in each frame after that until it is reset.
class MurkwellPlayerActionHold final : public MurkwellPlayerActionSingle {
public:
    MurkwellPlayerActionHold(std::string promptString, Shared<InputControl> control, float holdTimeRequiredSec)
        : MurkwellPlayerActionSingle(std::move(promptString), std::move(control)),
          holdTimeRequiredSec(holdTimeRequiredSec) {}

    Event<> OnPressHoldEmptied; // let go, and all progress is lost
    float holdTimeRequiredSec;
    bool usesHoldSFX = true;
    float currentHoldTime = 0; // unscaled seconds
    bool maintainHoldProgress = false;
    bool showAlertOnHold = false;

    bool CanRegisterHold() const { return HasBegun(); }
    void Update() override;
    void Reset() override;

private:
    void MoveProgress();
    void SoundHold() const;
};

// Complete when its owner says so.
class MurkwellPlayerActionHoldDelegate final : public MurkwellPlayerActionSingle {
public:
    bool hasBeenResolved = false;
    float currentHoldTime = 0; // scaled seconds

    using MurkwellPlayerActionSingle::MurkwellPlayerActionSingle;
    void Resolve() { hasBeenResolved = true; }
    void Update() override;
    void Reset() override;
};

// Two directions; a press of either completes it.
class MurkwellPlayerActionAxis final : public MurkwellPlayerActionBase {
public:
    MurkwellPlayerActionAxis(std::string promptString, Shared<OneAxisInput> control)
        : MurkwellPlayerActionBase(std::move(promptString), control), axis(std::move(control)) {}

    float Value() const { return axis->Value(); }
    Shared<InputAction> GetPrimaryPlayerAction() const override { return axis->negative; }
    Shared<InputAction> GetSecondaryPlayerAction() const override { return axis->positive; }
    void Update() override;

private:
    const Shared<OneAxisInput> axis;
};

// Four directions. No single control stands for it in a prompt.
class MurkwellPlayerActionTwoAxis final : public MurkwellPlayerActionBase {
public:
    MurkwellPlayerActionTwoAxis(std::string promptString, Shared<TwoAxisInput> control)
        : MurkwellPlayerActionBase(std::move(promptString), control), axes(std::move(control)) {}

    Vector2 Value() const { return axes->Value(); }
    Shared<InputAction> GetPrimaryPlayerAction() const override;
    Shared<InputAction> GetSecondaryPlayerAction() const override;
    void Update() override;

private:
    const Shared<TwoAxisInput> axes;
};

} // namespace murkwell
