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
#include "engine/input/input_device.h"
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

    // The box goes away. Whoever started the talk calls it when the talk is complete.
    void Hide();
    void ShowPortrait(const std::string& speakerId);
    void ShowPortrait(const SpeakerData& speaker);
    void HidePortrait(bool clearLastPortraitFromMemory);
    void ClearDialogue();
    void ClearDialogueViewListener() { onDialogueLineFinished = nullptr; } // a late press finishes no line

    static void Describe(TypeBuilder<MurkwellDialogueView>& type);

private:
    void OnCreated() override;
    std::function<void()> onDialogueLineFinished;
};

} // namespace murkwell
