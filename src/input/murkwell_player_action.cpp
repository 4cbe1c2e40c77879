/*
 * Turns the state of a control, or a press forced by other code, into events for begin, end, hold
 * and completion. The base Update raises the first three; each kind of action calls it first and
 * then applies its own rule for completion. An action counts as begun until Reset, not just until
 * release. Reset also shuts out input until the next LateUpdate, so an action needs both calls in
 * each frame.
 */
#include "input/murkwell_player_action.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/time.h"
#include "input/on_screen_control_manager.h"
#include "sound/audio_player.h"

namespace murkwell {
namespace {

// Null while there is no game manager, so callers test the result.
Ref<AudioPlayer> Sounds() { return GameManager::Instance ? Game().AudioPlayer : nullptr; }

void TellButtonHeld(bool isHeld) {
    if (const auto sounds = Sounds()) sounds->SetIsButtonHeld(isHeld);
}

} // namespace

void MurkwellPlayerActionBase::Update() {
    if (!enabled || !canProcessEvents) return;
    if (IsPressedNow() || (forcePressed && !hasForcedPressBegun)) Begin();

    // Letting go of a control that was already down before the action came raises nothing, unless
    // allowPreholding is set. A forced press gives no release on the control, so
    // forcePressedLastFrame stands in for it.
    const bool endsPress = WasReleased() && (hasDispatchedPressBeginEvent || allowPreholding);
    if (endsPress || forcePressedLastFrame) OnPressEnd.Raise();

    if (!IsHeld() && !forcePressed) return;
    OnPressHold.Raise();
    // A control that was already down reports no new press, so its begin event comes from here,
    // after the first hold event.
    if (!hasDispatchedPressBeginEvent && allowPreholding) Begin();
}

void MurkwellPlayerActionBase::Begin() {
    // Without this, Update would begin a forced press anew in each frame that it lasts.
    hasForcedPressBegun = forcePressed;
    OnPressBegin.Raise();
    hasDispatchedPressBeginEvent = true;
}

void MurkwellPlayerActionBase::Complete() {
    OnPressComplete.Raise();
    // Ends a forced press, so that MurkwellPlayerActionPress completes once for it and not in each
    // frame.
    forcePressed = false;
}

void MurkwellPlayerActionBase::LateUpdate() {
    canProcessEvents = true;
    forcePressedLastFrame = false;
}

void MurkwellPlayerActionBase::Reset() {
    hasDispatchedPressBeginEvent = false;
    canProcessEvents = false;
    hasForcedPressBegun = false;
}

void MurkwellPlayerActionBase::Enable() {
    if (enabled) return;
    // Virtual, so the progress of derived actions goes too.
    Reset();
    enabled = true;
    forcePressed = false;
    OnEnableStatusChanged.Raise(true);
}

void MurkwellPlayerActionBase::Disable(bool dispatchPressEnd) {
    if (!enabled) return;
    enabled = false;
    forcePressed = false;
    Reset();
    OnEnableStatusChanged.Raise(false);
    if (dispatchPressEnd) OnPressEnd.Raise();
}

void MurkwellPlayerActionBase::ClearListeners() {
    // OnPressHoldEmptied and the events for status and prompts keep their listeners.
    for (auto* event : {&OnPressComplete, &OnPressBegin, &OnPressEnd, &OnPressHold}) event->Clear();
}

void MurkwellPlayerActionBase::SetPromptString(std::string key) {
    promptString = std::move(key);
    OnPromptStringChanged.Raise(promptString);
}

void MurkwellPlayerActionBase::ForcePointerDown() {
    // A repeated call while the action is already forced must not begin the press again.
    if (!forcePressed) hasForcedPressBegun = false;
    forcePressed = true;
}

void MurkwellPlayerActionBase::ForcePointerUp() {
    forcePressed = false;
    forcePressedLastFrame = true;
}

bool MurkwellPlayerActionBase::GetIsTouchInputAccurate() const {
    if (!requireAccurateTouchInput || !GameManager::Instance || !OnScreenControlManager::IsInUse()) return true;
    const auto touched = Game().OnScreenControlManager->ActiveActionTouchInputElement;
    return touched && touched->MatchesAction(*this);
}

void MurkwellPlayerActionPress::Update() {
    MurkwellPlayerActionBase::Update();
    // CanComplete is asked after the base Update because listeners may have disabled or reset the
    // action there.
    if (!CanComplete() || !(IsPressedNow() || IsForcePressed())) return;
    const auto sounds = Sounds();
    if (SubmitAudioClip && sounds) sounds->PlaySFX(SubmitAudioClip, AudioLayer::SFX_UI, 1, 1);
    Complete();
}

void MurkwellPlayerActionHold::Update() {
    MurkwellPlayerActionBase::Update();
    if (!CanComplete()) return;
    const float before = currentHoldTime;
    MoveProgress();
    if (usesHoldSFX) SoundHold();
    // From 0.25 with a delta of 0.5 the time is clamped to 0 and the event is raised; in the next
    // frame before is 0, so it isn't raised again.
    if (before > 0 && currentHoldTime == 0) OnPressHoldEmptied.Raise();
    if (currentHoldTime < holdTimeRequiredSec) return;
    Complete();
    TellButtonHeld(false);
    const auto sounds = Sounds();
    if (usesHoldSFX && sounds) sounds->OnHoldActionComplete();
}

void MurkwellPlayerActionHold::MoveProgress() {
    if (IsWorked()) {
        currentHoldTime += Time::unscaledDelta;
    } else if (!maintainHoldProgress) {
        currentHoldTime = std::max(0.0f, currentHoldTime - Time::unscaledDelta);
    }
}

void MurkwellPlayerActionHold::SoundHold() const {
    if (playerAction->WasPressed()) TellButtonHeld(true);
    if (WasReleased()) TellButtonHeld(false);
}

void MurkwellPlayerActionHold::Reset() {
    MurkwellPlayerActionBase::Reset();
    currentHoldTime = 0;
    // A reset in mid-hold would otherwise leave the audio player told that the button is held.
    TellButtonHeld(false);
}

void MurkwellPlayerActionHoldDelegate::Update() {
    MurkwellPlayerActionBase::Update();
    if (!CanComplete()) return;
    currentHoldTime = IsWorked() ? currentHoldTime + Time::delta : 0;
    if (hasBeenResolved) Complete();
}

void MurkwellPlayerActionHoldDelegate::Reset() {
    MurkwellPlayerActionBase::Reset();
    currentHoldTime = 0;
    hasBeenResolved = false;
}

void MurkwellPlayerActionAxis::Update() {
    MurkwellPlayerActionBase::Update();
    // Asks the axis itself, so a forced press can begin this action but doesn't complete it.
    if (CanComplete() && axis->WasPressed()) OnPressComplete.Raise();
}

void MurkwellPlayerActionTwoAxis::Update() {
    MurkwellPlayerActionBase::Update();
    if (CanComplete() && axes->WasPressed()) OnPressComplete.Raise();
}

Shared<InputAction> MurkwellPlayerActionTwoAxis::GetPrimaryPlayerAction() const {
    CustomDebug::LogError("[MurkwellPlayerActionTwoAxis] Can't use GetPrimaryPlayerAction() on a two axis action");
    return {};
}

Shared<InputAction> MurkwellPlayerActionTwoAxis::GetSecondaryPlayerAction() const {
    CustomDebug::LogError("[MurkwellPlayerActionTwoAxis] Can't use GetSecondaryPlayerAction() on a two axis action");
    return {};
}

} // namespace murkwell
