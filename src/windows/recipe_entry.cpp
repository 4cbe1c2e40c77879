/*
 * Presents a recipe as a picture with a tooltip, an owned mark and, if it needs research, a row of
 * notches. Init binds the recipe and leaves the entry transparent until AnimateIn; RefreshUI then
 * derives the visible state from the save record whenever research or a quest step is completed. A
 * click selects a recipe that is ready, while the research prompt leads to AddResearchPart, which
 * pays one part at a time and selects the recipe itself with the last one.
 */
#include "windows/recipe_entry.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/selectable.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "engine/tweens/transform_tweens.h"
#include "hold/grid_manager.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/screen_side_switcher.h"
#include "ui/tooltips/tooltip_requester.h"
#include "ui/ui_controller.h"
#include "upgrades/recipe_data.h"
#include "upgrades/research_helper.h"
#include "upgrades/research_notch.h"
#include "upgrades/upgrade_data.h"
#include "windows/attention_callout.h"
#include "windows/constructable_item_ui.h"
#include "windows/researchable_selectable.h"

namespace murkwell {

void RecipeEntry::OnEnabled() {
    Listen(basicButtonWrapper->OnSelectAction, &RecipeEntry::OnSelected);
    Listen(basicButtonWrapper->OnClick, &RecipeEntry::OnRecipeEntryClicked);
    Listen(Events().OnResearchCompleted, &RecipeEntry::OnResearchCompleted);
    Listen(Events().OnQuestStepCompleted, &RecipeEntry::OnQuestStepCompleted);
    // An entry can be enabled before Init has given it a recipe, and RefreshUI can't do without
    // one.
    if (RecipeData) RefreshUI();
}

void RecipeEntry::OnDisabled() {
    for (const auto& notch : researchNotches) {
        // Stops a notch from calling back into a disabled entry. RefreshUI sets the action again
        // once the entry is enabled.
        if (notch) notch->OnAnimationCompleteAction = {};
    }
}

void RecipeEntry::Init(Asset<murkwell::RecipeData> recipe) {
    RecipeData = std::move(recipe);
    // Comes before RefreshUI, which fills these notches and attaches their callbacks.
    MakeNotches();
    mainImage->SetSprite(RecipeData->GetSprite());
    const Vector2 room{childImageContainer->Width(), childImageContainer->Height()};
    mainImageContainer->SetSize(PictureSize(*RecipeData, pixelsPerSquare, room));
    ChooseTooltip();
    // AnimateIn fades up from here, so an entry that is only initialised stays invisible.
    canvasGroup->SetAlpha(0);
    RefreshUI();
}

void RecipeEntry::MakeNotches() {
    // The old notches have to go at once, since entries are reused for other recipes and the new
    // notches share the same container.
    DestroyChildrenNow(*researchNotchContainer);
    researchNotches.clear();
    for (int part = 0; part < RecipeData->researchRequired; ++part) {
        researchNotches.push_back(Instantiate<ResearchNotch>(researchNotchTemplate, researchNotchContainer));
    }
}

void RecipeEntry::ChooseTooltip() {
    const auto item = RecipeData.As<ItemRecipeData>();
    const auto ability = RecipeData.As<AbilityRecipeData>();
    const auto hull = RecipeData.As<HullRecipeData>();
    // Each requester is switched both on and off, because the entry may have held another kind of
    // recipe before. A recipe of none of these kinds leaves all three off.
    spatialItemTooltipRequester->SetEnabled(bool(item));
    abilityTooltipRequester->SetEnabled(bool(ability));
    upgradeTooltipRequester->SetEnabled(bool(hull));
    if (item) {
        spatialItemTooltipRequester->TooltipMode = tooltipMode;
        spatialItemTooltipRequester->SpatialItemData = item->itemProduced;
        spatialItemTooltipRequester->RecipeData = RecipeData;
    }
    if (ability) {
        abilityTooltipRequester->abilityData = ability->abilityData;
        abilityTooltipRequester->RecipeData = RecipeData;
    }
    if (hull) upgradeTooltipRequester->upgradeData = hull->hullUpgradeData;
}

void RecipeEntry::AnimateIn() {
    TweenAlpha(*canvasGroup, 1, imageFadeDurationSec);
    TweenScale(*childImageContainer, {1, 1, 1}, scaleDurationSec).From({0, 0, 0}).Ease(scaleEase);
}

void RecipeEntry::Select() { EventSystem::Select(selectable->object); }

// Only abilities and hulls can be owned for good; other recipes give false and can be made again.
// A hull counts as owned from its tier upwards: at hull tier 2, recipes of tier 1 and 2 are owned
// and tier 3 is not.
bool RecipeEntry::IsOneTimeAndAlreadyOwned() const {
    if (const auto ability = RecipeData.As<AbilityRecipeData>())
        return Abilities().GetIsAbilityUnlocked(ability->abilityData);
    const auto hull = RecipeData.As<HullRecipeData>();
    return hull && Record().HullTier() >= hull->hullUpgradeData->tier;
}

void RecipeEntry::RefreshUI() {
    // A recipe that requires no parts never needs research, whatever the record says.
    needsResearching = RecipeData->researchRequired != 0 && !Record().GetIsItemResearched(*RecipeData);
    researchNotchContainer->SetActive(needsResearching);
    int spent = Record().GetResearchProgress(*RecipeData);
    for (const auto& notch : researchNotches) {
        notch->OnAnimationCompleteAction = {this, &RecipeEntry::RefreshUI};
        // Counts the spent parts down along the row. With 2 of 3 spent, the tests are 2 > 0, 1 > 0
        // and 0 > 0, so two notches are filled and the third is empty.
        if (needsResearching) notch->SetFilled(spent-- > 0);
    }
    researchableSelectable->CanBeResearched = needsResearching;
    researchableSelectable->promptCompleteAction = {this, &RecipeEntry::AddResearchPart};
    alreadyOwnedIcon->SetActive(IsOneTimeAndAlreadyOwned());
    const int quantity = RecipeData->GetQuantityProduced();
    quantityText->SetText("x" + std::to_string(quantity));
    quantityText->object->SetActive(quantity > 1);
    // An empty material takes the silhouette off again once the recipe is researched.
    mainImage->SetMaterial(needsResearching ? silhouetteMaterial : Asset<Material>());
    if (attentionCallout) attentionCallout->Evaluate();
}

void RecipeEntry::OnSelected() { Game().ScreenSideSwitcher->OnSideBecomeActive(ScreenSide::LEFT); }

void RecipeEntry::OnRecipeEntryClicked() {
    // Such clicks are dropped without a message; only an owned recipe gets a notification.
    if (needsResearching || Grids().IsCurrentlyHoldingObject()) return;
    if (!IsOneTimeAndAlreadyOwned()) return OnRecipeSelected.Raise(RecipeData);
    Screens().ShowNotificationWithItemName(NotificationType::ERROR, "notification.already-researched-ability",
                                           RecipeData->GetItemNameKey(), ColourOf(MurkwellColorTypeEnum::EMPHASIS));
}

void RecipeEntry::AddResearchPart() {
    if (!needsResearching) return;
    // The part is paid for before progress is recorded, so a failed payment changes nothing but
    // raises the event.
    if (!Game().ResearchHelper->SpendResearchItem()) return OnRecipeFailedToSpendResearch.Raise();
    const int progress = Record().AdjustResearchProgress(*RecipeData, 1);
    const int notches = static_cast<int>(researchNotches.size());
    // Progress counts from 1 and notches from 0: the third part fills notch 2. The notch calls
    // RefreshUI when its animation is over.
    if (progress <= notches) researchNotches[static_cast<std::size_t>(progress - 1)]->AnimateFill();
    // Raised directly, because needsResearching may still be true here and OnRecipeEntryClicked
    // would then refuse.
    if (progress >= RecipeData->researchRequired) OnRecipeSelected.Raise(RecipeData);
}

void RecipeEntry::Describe(TypeBuilder<RecipeEntry>& type) {
    using Me = RecipeEntry;
    type.Base<Component>();
    type.Fields<&Me::selectable, &Me::spatialItemTooltipRequester, &Me::abilityTooltipRequester,
                &Me::upgradeTooltipRequester, &Me::researchableSelectable, &Me::tooltipMode, &Me::basicButtonWrapper,
                &Me::mainImageContainer, &Me::childImageContainer, &Me::mainImage, &Me::pixelsPerSquare,
                &Me::canvasGroup, &Me::alreadyOwnedIcon, &Me::quantityText, &Me::silhouetteMaterial,
                &Me::researchNotchTemplate, &Me::researchNotchContainer, &Me::imageFadeDurationSec, &Me::scaleEase,
                &Me::scaleDurationSec, &Me::attentionCallout>();
}

} // namespace murkwell
