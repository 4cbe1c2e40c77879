/*
 * The story runs on a timeline that reports its stages and its end, while a routine offers the
 * player a way to skip it. Both ways out meet in DoCutsceneComplete, which lets only the first one
 * through, then fades the sound, marks the story as viewed and loads the game.
 */
#include "story/cutscenes/intro_illustrated_cutscene.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/audio/audio_source.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "platform/chroma_manager.h"
#include "saves/save_data.h"
#include "sound/fade_audio.h"
#include "start/scene_loader.h"

namespace murkwell {
namespace {

constexpr float secondsBeforeSkipping = 2;
constexpr float secondsToSkip = 2;

} // namespace

void IntroIllustratedCutscene::OnFirstFrame() {
    // The skip action is registered on this same layer, so the two have to agree for the hold to
    // be heard.
    Input().SetActiveActionLayer(ActionLayer::SYSTEM);
    Input().HidePointerFor(this);
    StartRoutine(OfferSkipping());
}

Routine IntroIllustratedCutscene::OfferSkipping() {
    co_await Seconds(secondsBeforeSkipping);
    // The story may have ended during the wait. An action added now would come after
    // DoCutsceneComplete had done its removal.
    if (isComplete) co_return;
    // The prompt appears 2 seconds in and then asks for a hold of 2 seconds, so a stray press
    // doesn't end the story.
    skipAction = MakeShared<MurkwellPlayerActionHold>("prompt.skip", Input().Controls->Skip, secondsToSkip);
    skipAction->showInControlArea = true;
    skipAction->allowPreholding = true;
    skipAction->OnPressComplete.Add(this, &IntroIllustratedCutscene::OnCutsceneSkipped);
    Input().AddActionListener({skipAction}, ActionLayer::SYSTEM);
}

void IntroIllustratedCutscene::OnDisabled() {
    // The input manager can be gone before this object when the game shuts down. After a finished
    // story the action was already removed once, and this removal is then a repeat.
    if (Game().Input) Input().RemoveActionListener({skipAction}, ActionLayer::SYSTEM);
}

void IntroIllustratedCutscene::OnCutsceneComplete() {
    CustomDebug::EditorLog("[IntroIllustratedCutscene] OnCutsceneComplete()");
    if (Game().ChromaManager) Game().ChromaManager->StopAllAnimations();
    DoCutsceneComplete();
}

void IntroIllustratedCutscene::OnCutsceneSkipped() {
    CustomDebug::EditorLog("[IntroIllustratedCutscene] OnCutsceneSkipped()");
    DoCutsceneComplete();
}

void IntroIllustratedCutscene::DoCutsceneComplete() {
    CustomDebug::EditorLog("[IntroIllustratedCutscene] DoCutsceneComplete()");
    // The exchange sets the flag and returns its old value. If a skip and the timeline's end both
    // arrive, the second finds true and leaves, so the game isn't loaded twice.
    if (std::exchange(isComplete, true)) return;
    FadeOut(*audioSource, audioFadeOutDuration);
    Input().RemoveActionListener({skipAction}, ActionLayer::SYSTEM);
    // Recorded before the load begins, while this scene is still in charge.
    Record().SetHasViewedIntroCutscene(true);
    Game().Loader->LoadGameFromCutscene();
}

void IntroIllustratedCutscene::OnCutsceneStage1Begin() { ShowLights(MurkwellChromaAnimation::INTRO_1); }
void IntroIllustratedCutscene::OnCutsceneStage2Begin() { ShowLights(MurkwellChromaAnimation::INTRO_2); }
void IntroIllustratedCutscene::OnCutsceneStage3Begin() { ShowLights(MurkwellChromaAnimation::INTRO_3); }

void IntroIllustratedCutscene::Describe(TypeBuilder<IntroIllustratedCutscene>& type) {
    using Cutscene = IntroIllustratedCutscene;
    type.Base<Component>();
    type.Fields<&Cutscene::audioSource, &Cutscene::audioFadeOutDuration>();
    type.Method<&Cutscene::OnCutsceneComplete>("OnCutsceneComplete");
    type.Method<&Cutscene::OnCutsceneStage1Begin>("OnCutsceneStage1Begin");
    type.Method<&Cutscene::OnCutsceneStage2Begin>("OnCutsceneStage2Begin");
    type.Method<&Cutscene::OnCutsceneStage3Begin>("OnCutsceneStage3Begin");
}

} // namespace murkwell
