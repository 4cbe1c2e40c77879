/*
 * Shows the lines of a talk: text, nameplate, portrait, sounds and the box around them. The runner
 * hands each line to RunLine with a callback; the text player reports when typing starts and when
 * the text is complete, and a press or an automatic flag then calls the callback through
 * FinishLine. Hide and StepAside mark the box so that the next line fades it in again. Flags on
 * the runner let scripts skip the typing or the press for a single line.
 */
#include "story/murkwell_dialogue_view.h"

#include <algorithm>
#include <limits>

#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/rect_transform.h"
#include "engine/math/colours.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "settings/settings_save_data.h"
#include "sound/audio_player.h"
#include "story/markup.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/speaker_data.h"
#include "texts/language_manager.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

void Play(const AssetReference<AudioClip>& clip, AudioLayer layer) { Game().AudioPlayer->PlaySFX(clip, layer); }

} // namespace

void MurkwellDialogueView::OnCreated() {
    container->SetActive(false);
    characterNameContainer->SetActive(false);
    optionsContainer->SetActive(false);
    Events().TriggerDialogueOptionsToggled(false);
    dialogueTextField->object->SetActive(false);
    MakeActions();
    textEffectPlayer->onTypingStarted.Add(this, &MurkwellDialogueView::OnTypingStarted);
    textEffectPlayer->onFullyShown.Add(this, &MurkwellDialogueView::OnTextFullyShown);
    // Both pointers lead here: the runner's own, and the one by which the quest grid words call
    // StepAside.
    Runner().view = this;
    Screens().dialogueView = this;
    Runner().onNodeComplete.Add(this, &MurkwellDialogueView::OnNodeComplete);
}

void MurkwellDialogueView::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &MurkwellDialogueView::OnSettingChanged);
    // Takes over the current speed now, without waiting for the setting to change.
    RefreshTextSpeed();
}

// A window that opens over the last line ends its fading, too.
void MurkwellDialogueView::OnDisabled() {
    // The mark is set by Hide and StepAside, so a box still in use by a line stays active.
    if (needsEnabling) container->SetActive(false);
}

void MurkwellDialogueView::RunLine(const DialogueLine& line, std::function<void()> finished) {
    CloseOptions();
    onDialogueLineFinished = std::move(finished);
    needsDismissing = false;
    // Infinity keeps OnContinuePressed from going on before the text is complete. Both resets come
    // before Show, so they cannot overwrite what its callbacks set.
    lineCompleteTime = std::numeric_limits<double>::infinity();
    textEffectPlayer->Show(Markup::Parse(line.text, line.attributes));
    if (!Screens().IsShowing(UIWindowType::DIALOGUE))
        ApplicationEvents::Instance->TriggerUIWindowToggled(UIWindowType::DIALOGUE, true);

    const Asset<SpeakerData> speaker = speakerDataLookup->Find(line.speaker);
    if (speaker) {
        lastSpeakerData = speaker;
        ShowPortrait(*speaker);
    }
    // A line without a known speaker still uses the last speaker's sounds and leaves the portrait
    // standing, but gets no nameplate.
    if (lastSpeakerData) PlayParalinguistics(*lastSpeakerData, line);
    ShowNameplate(speaker.Get());
    // Reads the state that ShowNameplate has just set, so it must come after it.
    PaintBox(characterNameContainer->IsActiveSelf(), line.HasTag("system-alert"));
    MakeRoomForPanels();
    FadeIn();
    ActivateContinueAction();
    lineDisplayTime = Time::now;
    // Without this flag the runner would end the talk with no completion event or sound.
    Runner().DidPlayAnyLines = true;
}

void MurkwellDialogueView::ShowNameplate(const SpeakerData* speaker) {
    const bool hasNameplate = speaker && !speaker->hideNameplate;
    if (hasNameplate) characterNameTextField->SetReference(LanguageManager::CHARACTER_TABLE, speaker->CurrentNameKey());
    characterNameContainer->SetActive(hasNameplate);
}

// A nameplate outranks the alert: a named speaker gets the speech box with white text even on an
// alert line. Without one, an alert is black text on a white box, and other lines are white on
// black.
void MurkwellDialogueView::PaintBox(bool hasNameplate, bool isSystemAlert) {
    const bool isAlert = isSystemAlert && !hasNameplate;
    dialogBoxBackground->SetSprite(hasNameplate ? speechBackgroundSprite : plainBackgroundSprite);
    dialogBoxBackground->SetColour(hasNameplate || isAlert ? white : black);
    dialogueTextField->SetColour(isAlert ? black : white);
}

// On some screens the player goes on while somebody talks.
void MurkwellDialogueView::MakeRoomForPanels() {
    const auto& cargo = Screens().inventorySlidePanel;
    const bool needsRoom = cargo && cargo->willShow;
    // Goes on only when the need has changed, so the offsets move once each way and do not add up
    // line after line.
    if (std::exchange(hasRoomForPanels, needsRoom) == needsRoom) return;
    auto& box = static_cast<RectTransform&>(*container->transform);
    // With room (200, 50), the left edge moves in by 200 and the right by 50; the negated values
    // later move both back exactly.
    const Vector2 room = needsRoom ? roomForPanels : -roomForPanels;
    box.SetOffsets(box.OffsetMin() + Vector2(room.x, 0), box.OffsetMax() - Vector2(room.y, 0));
}

void MurkwellDialogueView::FadeIn() {
    // A fade still running from Hide would otherwise switch the container off under the new line.
    fadeOut.Stop();
    dialogueTextField->object->SetActive(true);
    dialogueTextContainer->SetActive(true);
    container->SetActive(true);
    // Only the first line after Hide or StepAside fades in; between lines the box just stays.
    if (!std::exchange(needsEnabling, false)) return;
    dialogueTextContainerEffect->SetEffectFactor(0);
    dialogueTextContainerEffect->Show();
}

void MurkwellDialogueView::PlayParalinguistics(const SpeakerData& speaker, const DialogueLine& line) const {
    if (line.tags.empty()) return;
    // Compares each enum name in lower case with the line's tags, so one line can play several
    // sounds. Types for which the speaker has no sound are passed over.
    for (const auto& [name, value] : EnumTableOf<ParalinguisticType>().members) {
        std::string tag(name);
        // The letter is taken as unsigned because tolower is undefined for negative values.
        std::ranges::transform(tag, tag.begin(), [](unsigned char letter) { return std::tolower(letter); });
        if (!line.HasTag(tag)) continue;
        const auto sound = speaker.GetParalinguisticByType(static_cast<ParalinguisticType>(value));
        if (sound.IsSet()) Play(sound, AudioLayer::SFX_VOCALS);
    }
}

void MurkwellDialogueView::OnTypingStarted() {
    // Clearing the flag while reading it limits the effect to this one line.
    if (std::exchange(Runner().ShouldImmediatelyResolveNextLine, false)) textEffectPlayer->Skip();
}

void MurkwellDialogueView::OnTextFullyShown() {
    needsDismissing = true;
    lineCompleteTime = Time::now;
    // The state above is set first, since FinishLine clears needsDismissing again and may bring on
    // the next line.
    if (std::exchange(Runner().ShouldAutoResolveNextLine, false)) FinishLine();
}

// One press completes the typing and a later one goes on, each after its own delay. With a typing
// delay of 0.2 and a line shown at 10.0, a press at 10.1 does nothing, while one at 10.3 skips.
void MurkwellDialogueView::OnContinuePressed() {
    if (textEffectPlayer->IsTyping() && Time::now > lineDisplayTime + delayBeforeCanSkipTypewriter) {
        textEffectPlayer->Skip();
        return Play(skipSFX, AudioLayer::SFX_UI);
    }
    if (!needsDismissing || Time::now <= lineCompleteTime + delayAfterLineCompleteBeforeCanContinue) return;
    Play(continueSFX, AudioLayer::SFX_UI);
    FinishLine();
}

void MurkwellDialogueView::FinishLine() {
    // Cleared before the callback, so that another press cannot finish the same line twice and a
    // line begun by the callback keeps its own state.
    needsDismissing = false;
    if (onDialogueLineFinished) onDialogueLineFinished();
}

void MurkwellDialogueView::Hide() {
    CloseOptions();
    DeactivateContinueAction();
    needsEnabling = true;
    dialogueTextField->object->SetActive(false);
    characterNameContainer->SetActive(false);
    HidePortrait(true);
    // Ends an earlier fade, so that only one routine is left to switch the container off.
    fadeOut.Stop();
    fadeOut = StartRoutine(FadeOut());
}

// Unlike Hide, this works at once and keeps portrait, nameplate and options as they are, for a
// window that opens in the middle of a talk.
void MurkwellDialogueView::StepAside() {
    needsEnabling = true;
    fadeOut.Stop();
    container->SetActive(false);
}

Routine MurkwellDialogueView::FadeOut() {
    dialogueTextContainerEffect->Hide();
    // Waits as long as the effect lasts; switching the container off sooner would cut the fade
    // short.
    co_await Seconds(dialogueTextContainerEffect->duration);
    container->SetActive(false);
}

// Empties the box but leaves the container and the portrait in place.
void MurkwellDialogueView::ClearDialogue() {
    DeactivateContinueAction();
    characterNameContainer->SetActive(false);
    dialogueTextContainer->SetActive(false);
    textEffectPlayer->Show("");
}

void MurkwellDialogueView::ShowPortrait(const std::string& speakerId) {
    if (const auto speaker = speakerDataLookup->Find(speakerId)) ShowPortrait(*speaker);
}

void MurkwellDialogueView::ShowPortrait(const SpeakerData& speaker) {
    const auto portrait = speaker.CurrentPortrait();
    // A speaker without a portrait leaves the present one standing, and the same portrait is not
    // built again for each line.
    if (!portrait || portrait == lastSpeakerPortrait) return;
    HidePortrait(false);
    lastSpeakerPortrait = portrait;
    Instantiate(portrait, characterPortraitContainer);
}

void MurkwellDialogueView::HidePortrait(bool clearLastPortraitFromMemory) {
    for (const auto& portrait : characterPortraitContainer->Children()) Destroy(portrait);
    // Forgetting the portrait lets the same speaker's be built anew after Hide; ShowPortrait
    // passes false because it sets the new one itself.
    if (clearLastPortraitFromMemory) lastSpeakerPortrait = {};
}

void MurkwellDialogueView::OnNodeComplete(std::string nodeName) {
    // Recorded before the event, so listeners already find the node among the visited ones.
    Record().visitedNodes.Add(nodeName);
    Events().TriggerNodeVisited(nodeName);
}

void MurkwellDialogueView::OnSettingChanged(SettingType setting) {
    if (setting == SettingType::TEXT_SPEED) RefreshTextSpeed();
}

void MurkwellDialogueView::RefreshTextSpeed() {
    const auto settings = Game().SettingsSaveData();
    // An empty list must stop here, as the highest index would be -1 and clamp needs bounds in
    // order.
    if (!settings || typewriterSpeeds.empty()) return;
    const int fastest = static_cast<int>(typewriterSpeeds.size()) - 1;
    textEffectPlayer->charactersPerSecond =
        typewriterSpeeds[static_cast<std::size_t>(std::clamp(settings->textSpeed, 0, fastest))];
}

void MurkwellDialogueView::Describe(TypeBuilder<MurkwellDialogueView>& type) {
    type.Base<Component>();
    type.Fields<&MurkwellDialogueView::speakerDataLookup, &MurkwellDialogueView::dialogueTextField,
                &MurkwellDialogueView::container, &MurkwellDialogueView::dialogueTextContainer,
                &MurkwellDialogueView::dialogueTextContainerEffect, &MurkwellDialogueView::optionsContainer,
                &MurkwellDialogueView::optionButtonPrefab, &MurkwellDialogueView::characterPortraitContainer,
                &MurkwellDialogueView::characterNameContainer, &MurkwellDialogueView::characterNameTextField,
                &MurkwellDialogueView::textEffectPlayer, &MurkwellDialogueView::delayBeforeCanSkipTypewriter,
                &MurkwellDialogueView::delayAfterLineCompleteBeforeCanContinue, &MurkwellDialogueView::skipSFX,
                &MurkwellDialogueView::continueSFX, &MurkwellDialogueView::dialogBoxBackground,
                &MurkwellDialogueView::plainBackgroundSprite, &MurkwellDialogueView::speechBackgroundSprite,
                &MurkwellDialogueView::typewriterSpeeds, &MurkwellDialogueView::roomForPanels>();
}

} // namespace murkwell
