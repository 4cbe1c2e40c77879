/*
 * Sets up the button for one character: Init stores the speaker with the node of the talk and
 * fills in the visuals, and OnEnabled connects the click.
 */
#include "docks/speaker_button.h"

#include "engine/reflection/type_builder.h"
#include "story/speaker_data.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

// The speaker must be set, as its portrait and name key are read at once.
void SpeakerButton::Init(Asset<SpeakerData> speaker, const std::string& node, bool highlightThis) {
    speakerData = speaker;
    scriptRootNode = node;
    questAttentionCallout->SetActive(highlightThis);
    // Read at the time of the call; a portrait that changes later needs another Init.
    speakerPortraitImage->SetSprite(speaker->CurrentSmallPortrait());
    localizedSpeakerNameField->SetReference(LanguageManager::CHARACTER_TABLE, speaker->speakerNameKey);
}

void SpeakerButton::OnEnabled() { Listen(BasicButtonWrapper->OnClick, &SpeakerButton::OnClick); }

void SpeakerButton::Describe(TypeBuilder<SpeakerButton>& type) {
    type.Base<Component>();
    type.Fields<&SpeakerButton::BasicButtonWrapper, &SpeakerButton::localizedSpeakerNameField,
                &SpeakerButton::speakerPortraitImage, &SpeakerButton::questAttentionCallout>();
}

} // namespace murkwell
