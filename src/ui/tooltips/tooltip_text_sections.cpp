/*
 * Chooses title and description texts, with their colours, for items, abilities, upgrades and
 * plain text requesters. What an item says depends on the player's state: a title or description
 * for the insane comes first when there is one, and a visited dialogue node can replace the
 * ordinary description. The header remembers its item and whether it is obscured, so that its
 * title can be chosen again without a new Init. Descriptions keep no such state and are settled
 * once in Init.
 */
#include "ui/tooltips/tooltip_text_sections.h"

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "story/murkwell_dialogue_runner.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"
#include "ui/tooltips/tooltip_requester.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

// The player sees other things than there are.
bool IsPlayerInsane() {
    // Without a player, as where no game is running, the ordinary texts are used.
    const auto player = Game().Player;
    return player && player->IsBelowInsaneTooltipThreshold();
}

bool HasVisited(const std::string& dialogueNode) {
    const auto talks = Game().DialogueRunner;
    // An item with no linked node never counts as visited, and neither does one asked about
    // without a dialogue runner.
    return !dialogueNode.empty() && talks && talks->GetHasVisitedNode(dialogueNode);
}

Colour Neutral() { return ColourOf(MurkwellColorTypeEnum::NEUTRAL); }

// Items without a colour of their own have a transparent one.
Colour TextColourOf(const ItemData& item) { return item.tooltipTextColor.a > 0 ? item.tooltipTextColor : Neutral(); }

} // namespace

void TooltipSectionHeader::Init(const Asset<ItemData>& item, bool isObscured) {
    // Stored before SetObscured is called below, because RefreshString reads the names from it.
    itemData = item;
    headerTextField->SetColour(Neutral());
    // The image is optional here. An item without a type icon switches its object off, so no
    // earlier icon stays.
    if (iconImage) {
        iconImage->object->SetActive(bool(item->itemTypeIcon));
        iconImage->SetSprite(item->itemTypeIcon);
    }
    SetObscured(isObscured);
}

void TooltipSectionHeader::SetObscured(bool isObscured) {
    obscured = isObscured;
    RefreshString();
}

void TooltipSectionHeader::RefreshString() {
    // Comes before the insane title, so an obscured item gives away neither of its names.
    if (obscured) return headerLocalizedString->SetReference(obscuredHeaderKey);
    const bool isSeenInsanely = !itemData->itemInsaneTitleKey.IsEmpty() && IsPlayerInsane();
    headerLocalizedString->SetReference(isSeenInsanely ? itemData->itemInsaneTitleKey : itemData->itemNameKey);
}

// Writes the fields directly, without using the stored item or the obscured state.
void TooltipSectionHeader::Init(const TextTooltipRequester& requester) {
    headerLocalizedString->SetReference(requester.localizedTitleKey);
    headerTextField->SetColour(requester.titleTextColor);
}

void TooltipSectionHeader::Init(const AbilityTooltipRequester& requester) {
    headerLocalizedString->SetReference(requester.abilityData->nameKey);
    headerTextField->SetColour(Neutral());
}

void TooltipSectionHeader::Init(const UpgradeData& upgrade) {
    // The numbers go into the title's placeholders; the description is given the same ones, so the
    // two agree.
    headerLocalizedString->SetReference(upgrade.titleKey.With(NumbersOf(upgrade)));
    headerTextField->SetColour(Neutral());
    // Switched on explicitly, since an item without an icon may have switched it off before.
    iconImage->object->SetActive(true);
    iconImage->SetSprite(upgrade.sprite);
}

void TooltipSectionHeader::Describe(TypeBuilder<TooltipSectionHeader>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionHeader::headerTextField, &TooltipSectionHeader::headerLocalizedString,
                &TooltipSectionHeader::obscuredHeaderKey, &TooltipSectionHeader::iconImage>();
}

// Text and colour are set together, so a reused field does not keep the colour of the previous
// description.
void TooltipSectionDescription::Show(LocalisedString text, const Colour& colour) {
    localizedDescriptionField->SetReference(std::move(text));
    descriptionTextField->SetColour(colour);
}

// The first match wins: insane text, then the text for a visited node, then the ordinary one. An
// item with all three shows the second to a sane player who has visited the node. Only the insane
// text has a colour of its own; the other two use the item's or the neutral one.
void TooltipSectionDescription::Init(const ItemData& item) {
    if (!item.itemInsaneDescriptionKey.IsEmpty() && IsPlayerInsane()) {
        Show(item.itemInsaneDescriptionKey, insaneTextColor);
    } else if (HasVisited(item.linkedDialogueNode)) {
        Show(item.dialogueNodeSpecificDescription, TextColourOf(item));
    } else {
        Show(item.itemDescriptionKey, TextColourOf(item));
    }
}

void TooltipSectionDescription::Init(const TextTooltipRequester& requester) {
    Show(requester.localizedDescriptionKey, requester.descriptionTextColor);
}

void TooltipSectionDescription::Init(const AbilityTooltipRequester& requester) {
    Show(requester.abilityData->descriptionKey, Neutral());
}

void TooltipSectionDescription::Init(const UpgradeData& upgrade) {
    Show(upgrade.descriptionKey.With(NumbersOf(upgrade)), Neutral());
}

void TooltipSectionDescription::Describe(TypeBuilder<TooltipSectionDescription>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionDescription::descriptionTextField, &TooltipSectionDescription::localizedDescriptionField,
                &TooltipSectionDescription::insaneTextColor>();
}

// Sets the text alone and leaves the colour of the field as it is.
void TooltipSectionAdditionalNote::Init(const ItemData& item) {
    localizedDescriptionField->SetReference(item.additionalNoteKey);
}

void TooltipSectionAdditionalNote::Describe(TypeBuilder<TooltipSectionAdditionalNote>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionAdditionalNote::localizedDescriptionField>();
}

void TooltipSectionResearchableDescription::Init(const ResearchableItemInstance& book) {
    const auto data = book.GetItemData<ResearchableItemData>();
    // Until the research is complete, a common text from this section stands in for the book's own
    // description.
    localizedDescriptionField->SetReference(book.IsResearchComplete() ? data->itemDescriptionKey
                                                                      : unreadDescriptionKey);
    // The item's colour applies to both texts, so an unread book is already written in it.
    descriptionTextField->SetColour(TextColourOf(*data));
}

void TooltipSectionResearchableDescription::Describe(TypeBuilder<TooltipSectionResearchableDescription>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionResearchableDescription::descriptionTextField,
                &TooltipSectionResearchableDescription::localizedDescriptionField,
                &TooltipSectionResearchableDescription::unreadDescriptionKey>();
}

} // namespace murkwell
