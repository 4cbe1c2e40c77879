#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "engine/dialogue/dialogue_view.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/text/typewriter.h"
#include "input/murkwell_player_action.h"
#include "settings/settings_enums.h"

namespace murkwell {

class BasicButtonWrapper;
class SpeakerData;
class SpeakerDataLookup;
class TextOptionButton;

// Shows conversations: a box whose text types itself, the speaker's name and portrait, and buttons for the answers.
class MurkwellDialogueView final : public Component, public DialogueView {
public:
    void RunLine(const DialogueLine& line, std::function<void()> finished) override;
    void DismissLine(std::function<void()> dismissed) override { dismissed(); }
    void RunOptions(const std::vector<DialogueOption>& options, std::function<void(int)> chosen) override;

    bool IsShowingOptions() const { return optionsContainer->IsActiveSelf(); }
    // The box goes away. Whoever started the talk calls it when the talk is complete.
    void Hide();
    void StepAside(); // until the talk has something to show again
    void ShowPortrait(const std::string& speakerId);
    void ShowPortrait(const SpeakerData& speaker);
    void HidePortrait(bool clearLastPortraitFromMemory);
    void ClearDialogue();
    void ClearDialogueViewListener() { onDialogueLineFinished = nullptr; } // a late press finishes no line

    static void Describe(TypeBuilder<MurkwellDialogueView>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void MakeActions();
    void ShowNameplate(const SpeakerData* speaker);
    void PaintBox(bool hasNameplate, bool isSystemAlert);
    void MakeRoomForPanels();
    void FadeIn();
    Routine FadeOut();
    void PlayParalinguistics(const SpeakerData& speaker, const DialogueLine& line) const;

    void OnTypingStarted();
    void OnTextFullyShown();
    void OnContinuePressed();
    void FinishLine();

    void AddOptionButton(const DialogueOption& option, int index);
    void ClearOptions();
    void CloseOptions();
    void OnOptionClicked(int index);
    void OnExitPressed();
    Routine LetOptionsBeChosen();
    void OnInputChanged();

    void ActivateContinueAction();
    void DeactivateContinueAction();
    void OnNodeComplete(std::string nodeName);
    void OnSettingChanged(SettingType setting);
    void RefreshTextSpeed();

    // Set in the scene.
    Asset<murkwell::SpeakerDataLookup> speakerDataLookup;
    Ref<Text> dialogueTextField;
    Ref<SceneObject> container; // the whole box
    Ref<SceneObject> dialogueTextContainer;
    Ref<TransitionEffect> dialogueTextContainerEffect;
    Ref<SceneObject> optionsContainer;
    Asset<ObjectTemplate> optionButtonPrefab;
    Ref<SceneObject> characterPortraitContainer;
    Ref<SceneObject> characterNameContainer;
    Ref<LocalisedText> characterNameTextField;
    Ref<Typewriter> textEffectPlayer;
    float delayBeforeCanSkipTypewriter = 0;            // scaled seconds, from the line's appearance
    float delayAfterLineCompleteBeforeCanContinue = 0; // scaled seconds, from its last letter
    AssetReference<AudioClip> skipSFX;
    AssetReference<AudioClip> continueSFX;
    Ref<Image> dialogBoxBackground;
    Asset<Sprite> plainBackgroundSprite;
    Asset<Sprite> speechBackgroundSprite; // with a nameplate
    std::vector<float> typewriterSpeeds;  // letters a second, for each value of the setting
    Vector2 roomForPanels{0, 0};          // left and right of the box, besides its margins

    Shared<MurkwellPlayerActionPress> continueLineAction;
    Shared<MurkwellPlayerActionPress> exitLineAction;
    Shared<MurkwellPlayerActionPress> exitLineActionSecondary;
    bool isContinueActionActive = false;

    std::function<void()> onDialogueLineFinished;
    double lineDisplayTime = 0;
    double lineCompleteTime = 0;
    bool needsEnabling = true;
    bool needsDismissing = false; // fully shown, and the player has yet to go on
    RoutineHandle fadeOut;

    std::function<void(int)> onOptionSelected;
    std::vector<Ref<TextOptionButton>> allButtons;
    Ref<BasicButtonWrapper> firstValidOptionButton;
    RoutineHandle optionsRoutine;

    bool hasRoomForPanels = false;
    Asset<ObjectTemplate> lastSpeakerPortrait;
    Asset<SpeakerData> lastSpeakerData; // also from earlier talks
};

} // namespace murkwell
