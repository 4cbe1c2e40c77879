#include "story/murkwell_dialogue_view.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void MurkwellDialogueView::OnCreated() {}
void MurkwellDialogueView::RunLine(const DialogueLine&, std::function<void()> finished) { finished(); }
void MurkwellDialogueView::RunOptions(const std::vector<DialogueOption>&, std::function<void(int)> chosen) {
    chosen(0);
}
void MurkwellDialogueView::Hide() {}
void MurkwellDialogueView::ShowPortrait(const std::string&) {}
void MurkwellDialogueView::ShowPortrait(const SpeakerData&) {}
void MurkwellDialogueView::HidePortrait(bool) {}
void MurkwellDialogueView::ClearDialogue() {}

void MurkwellDialogueView::Describe(TypeBuilder<MurkwellDialogueView>& type) { type.Base<Component>(); }

} // namespace murkwell
