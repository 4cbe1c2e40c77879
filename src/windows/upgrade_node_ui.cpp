/*
 * Draws one upgrade of the tree as a button and passes clicks and hovers on as events. RefreshUI
 * reads ownership from the save and asks the upgrade manager whether the upgrade is outgrown;
 * RefreshState then works out the prerequisites. Those three flags decide what is shown and
 * whether an event goes out. All of it runs again on enabling, on a change of upgrades and when an
 * item has been placed. The selectable part lets go of the hold's last cell before it takes the
 * focus.
 */
#include "windows/upgrade_node_ui.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"
#include "ui/basic_button_wrapper.h"
#include "ui/tooltips/tooltip_cost_section.h"
#include "ui/tooltips/tooltip_requester.h"
#include "upgrades/upgrade_manager.h"

namespace murkwell {
namespace {

using Role = MurkwellColorTypeEnum;

const LocalisedString outgrownKey{"Strings", "upgrade.outgrown", {}};

void PaintLines(const std::vector<Ref<Image>>& lines, bool isDone) {
    for (const auto& line : lines) line->SetColour(ColourOf(isDone ? Role::POSITIVE : Role::DISABLED));
}

} // namespace

// With the flag off, which is its default, the grid keeps its last cell while this one takes the
// focus.
void UpgradeSelectable::LeaveGrid() const {
    if (clearLastGridCell) Grids().ClearLastSelectedCell();
}

void UpgradeSelectable::OnSelect(const CanvasEvent& event) {
    LeaveGrid();
    UISelectable::OnSelect(event);
}

void UpgradeSelectable::OnPointerEnter(const PointerEvent& event) {
    LeaveGrid();
    UISelectable::OnPointerEnter(event);
}

void UpgradeSelectable::OnPointerExit(const PointerEvent& event) {
    // An exit that doesn't count as fully left stops here, and the base class never hears of it.
    if (event.hasFullyLeft) UISelectable::OnPointerExit(event);
}

void UpgradeNodeUI::OnCreated() {
    // Both helpers take their upgrade from this node once, on creation; another asset assigned to
    // the node later would not reach them.
    upgradeSelectable->UpgradeData = UpgradeData;
    upgradeTooltipRequester->upgradeData = UpgradeData;
}

void UpgradeNodeUI::OnEnabled() {
    // Drawn before listening starts, so the node is right even if no event ever comes.
    RefreshUI();
    Listen(Events().OnUpgradesChanged, &UpgradeNodeUI::OnUpgradesChanged);
    Listen(BasicButtonWrapper->OnClick, &UpgradeNodeUI::OnClick);
    Listen(BasicButtonWrapper->OnSelectAction, &UpgradeNodeUI::OnSelect);
    Listen(BasicButtonWrapper->OnDeselectAction, &UpgradeNodeUI::OnDeselect);
    Listen(Events().OnItemPlaceComplete, &UpgradeNodeUI::ForceRefreshUI);
}

void UpgradeNodeUI::SetInteractable(bool isInteractable) {
    // Kept here as well as in the button, because OnClick checks it by itself.
    interactable = isInteractable;
    BasicButtonWrapper->SetInteractable(isInteractable);
}

void UpgradeNodeUI::RefreshUI() {
    // The order counts: isOutgrown is worked out from isOwned, so an owned upgrade is never
    // outgrown, and the description and RefreshState read both.
    isOwned = Record().GetIsUpgradeOwned(*UpgradeData);
    isOutgrown = !isOwned && Game().UpgradeManager->IsOutgrown(*UpgradeData);
    iconImage->SetSprite(UpgradeData->sprite);
    titleText->SetText("+" + std::to_string(UpgradeData->GetNewCellCount()));
    LocalizeDescription();
    TooltipUpgradeCostIcon::ShowAll(*UpgradeData, costIconTemplate, costIconParent);
    RefreshState();
    localizeCostText->Refresh(); // the price follows
}

void UpgradeNodeUI::LocalizeDescription() {
    localizeDescriptionText->SetReference(isOutgrown ? outgrownKey
                                                     : UpgradeData->descriptionKey.With(NumbersOf(*UpgradeData)));
    descriptionText->SetColour(ColourOf(Role::NEUTRAL));
}

void UpgradeNodeUI::RefreshState() {
    const SaveData& save = Record();
    const auto& prerequisites = UpgradeData->prerequisiteUpgrades;
    // An upgrade without prerequisites passes, since all_of is true for an empty list.
    areOwningPrerequisitesMet =
        std::ranges::all_of(prerequisites, [&](const auto& one) { return save.GetIsUpgradeOwned(*one); });
    // An outgrown upgrade shows neither its cost nor the owned mark.
    costParent->SetActive(!isOwned && !isOutgrown);
    ownedParent->SetActive(isOwned);
    if (isOwned) {
        backplateImage->SetColour(ColourOf(Role::POSITIVE));
        ownedText->SetColour(ColourOf(Role::POSITIVE));
    } else {
        // Money plays no part here: a node that is too dear still looks open and can be chosen.
        // The shortage shows in the colour of the price alone.
        backplateImage->SetColour(ColourOf(CanUseHoverActions() ? Role::NEUTRAL : Role::DISABLED));
        upgradeButtonImage->SetSprite(CanUseHoverActions() ? buttonEnabledSprite : buttonDisabledSprite);
    }
    PaintLines(linesToColorWhenPrerequisitesAreMet, areOwningPrerequisitesMet);
    PaintLines(linesToColorWhenThisIsResearched, isOwned);
}

void UpgradeNodeUI::UpdateCostValue() {
    const Decimal price = UpgradeData->GetMonetaryCost();
    const bool isAffordable = Record().Funds() >= price;
    // Adds to the text that is there, so it needs a fresh label each time: run twice on "Cost", it
    // would give the price twice. Funds equal to the price are enough, so 50 against 50 stays
    // neutral.
    costText->SetText(costText->GetText() + " " + MoneyText(price, isAffordable ? Role::NEUTRAL : Role::NEGATIVE));
}

void UpgradeNodeUI::OnClick() {
    // Two separate bars: the window switches interactable off while a grid is open, and the other
    // check turns away upgrades that are owned, outgrown or still lack a prerequisite.
    if (!interactable || !CanUseHoverActions()) {
        return CustomDebug::LogWarning("[UpgradeNodeUI] OnClick() can't process event: not interactable.");
    }
    OnEntrySelected.Raise(this);
}

void UpgradeNodeUI::OnSelect() {
    if (CanUseHoverActions()) OnEntryHovered.Raise(this);
}

void UpgradeNodeUI::OnDeselect() {
    if (CanUseHoverActions()) OnEntryUnhovered.Raise(this);
}

void UpgradeSelectable::Describe(TypeBuilder<UpgradeSelectable>& type) {
    type.Base<UISelectable>();
    type.Fields<&UpgradeSelectable::clearLastGridCell>();
}

void UpgradeNodeUI::Describe(TypeBuilder<UpgradeNodeUI>& type) {
    using Me = UpgradeNodeUI;
    type.Base<Component>();
    // These two are named by hand, as their registered names begin in lower case and the members
    // don't.
    type.Field<&Me::UpgradeData>("upgradeData");
    type.Field<&Me::BasicButtonWrapper>("basicButtonWrapper");
    type.Fields<&Me::backplateImage, &Me::iconImage, &Me::titleText, &Me::upgradeSelectable,
                &Me::upgradeTooltipRequester, &Me::buttonDisabledSprite, &Me::buttonEnabledSprite,
                &Me::upgradeButtonImage, &Me::linesToColorWhenPrerequisitesAreMet,
                &Me::linesToColorWhenThisIsResearched, &Me::descriptionText, &Me::localizeDescriptionText,
                &Me::costText, &Me::localizeCostText, &Me::costIconParent, &Me::costIconTemplate, &Me::costParent,
                &Me::ownedParent, &Me::ownedText>();
    type.Method<&Me::UpdateCostValue>("UpdateCostValue");
}

} // namespace murkwell
