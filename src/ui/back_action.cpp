/*
 * Sets up a press action for going back on the given control; no handler is attached here, so that
 * is left to the caller.
 */
#include "ui/back_action.h"

#include "core/game_manager.h"
#include "engine/audio/audio_clip.h"

namespace murkwell {

Shared<MurkwellPlayerActionPress> MakeBackAction(const Shared<InputAction>& control) {
    auto action = MakeShared<MurkwellPlayerActionPress>("prompt.back", control);
    action->evaluateWhenPaused = true;
    action->SubmitAudioClip = Game().DefaultSubmitAudio();
    return action;
}

} // namespace murkwell
