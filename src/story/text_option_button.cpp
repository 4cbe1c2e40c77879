/*
 * Dresses one answer button of a talk and reports its click. Init keeps a copy of the option and
 * the handler, and derives text, icon, background and callout from the line's tags and from the
 * visited nodes in the save. DoSelect adds the line to those nodes and calls the handler, so it
 * needs Init to have run.
 */
#include "story/text_option_button.h"

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {
namespace {

// Scripts write backslashes before what would else be markup.
std::string AsShown(std::string text) {
    std::erase(text, '\\');
    // For a text that is empty or all spaces the search gives npos. The min brings that down to
    // the size, where substr gives an empty text instead of throwing.
    return text.substr(std::min(text.find_first_not_of(' '), text.size()));
}

} // namespace

void TextOptionButton::Init(const DialogueOption& option, int index, int shownIndex,
                            std::function<void(int index)> handler) {
    dialogueOption = option;
    cachedIndex = index;
    onClick = std::move(handler);
    const DialogueLine& line = dialogueOption.line;
    textField->SetText(AsShown(line.text));

    const bool isExit = line.HasTag("exit");
    const bool isPaint = line.HasTag("paint");
    const bool isRepeated = line.HasTag("repeat");
    const bool wasChosen = Record().visitedNodes.Contains(line.id);
    // An exit doesn't look chosen even when it was, and a repeatable answer does so only with the
    // tag "always-mark-visited".
    const bool looksChosen = wasChosen && !isExit && (!isRepeated || line.HasTag("always-mark-visited"));
    HasQuickExit = isExit && option.isAvailable;
    // The callout goes away once the answer was given, but stays on a repeatable one.
    attentionCallout->SetActive(line.HasTag("quest") && (isRepeated || !wasChosen));
    backgroundImage->SetSprite(looksChosen ? visitedBackground : defaultBackground);
    // A line without either tag gets the paint icon too, but the next step hides it. With both
    // tags the exit icon wins.
    iconImage->SetSprite(isExit ? exitIcon : paintIcon);
    iconImage->object->SetActive(isExit || isPaint);

    // Makes the answers appear one after another: with a delay of 0.1 the third one waits 0.3
    // seconds.
    BasicButtonWrapper->timeUntilTransition = perOptionAppearDelaySec * static_cast<float>(shownIndex);
    BasicButtonWrapper->SetInteractable(option.isAvailable);
    BasicButtonWrapper->OnClick.Add(this, &TextOptionButton::DoSelect);
}

void TextOptionButton::DoSelect() {
    // Recorded before the handler runs, so options that it sets up already find this line visited.
    Record().visitedNodes.Add(dialogueOption.line.id);
    onClick(cachedIndex);
}

void TextOptionButton::Describe(TypeBuilder<TextOptionButton>& type) {
    type.Base<Component>();
    type.Fields<&TextOptionButton::BasicButtonWrapper, &TextOptionButton::perOptionAppearDelaySec,
                &TextOptionButton::textField, &TextOptionButton::iconImage, &TextOptionButton::exitIcon,
                &TextOptionButton::paintIcon, &TextOptionButton::attentionCallout, &TextOptionButton::backgroundImage,
                &TextOptionButton::defaultBackground, &TextOptionButton::visitedBackground>();
}

} // namespace murkwell
