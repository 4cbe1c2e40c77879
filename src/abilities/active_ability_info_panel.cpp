/*
 * Keeps a sliding panel in step with the selected ability and its item. Selecting an ability and
 * cycling an item both end in ShowItem, where RefreshUI picks a mode from the pair and shows or
 * hides the panel, and ShowCycling sets the prompts. The mode then steers the icon, the depth or
 * ooze group and the species rating. OnFrame repeats the depth and rating on a timer, since both
 * change as the boat moves. Slide owns the two tweens and the isShowing flag.
 */
#include "abilities/active_ability_info_panel.h"

#include "abilities/ability.h"
#include "abilities/ability_bar_ui.h"
#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/control_prompt_icon.h"
#include "input/on_screen_control_manager.h"
#include "items/item_manager.h"
#include "ooze/ooze_patch_manager.h"
#include "sea/wave_controller.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

std::string TextOf(const DataAsset* asset) { return asset ? asset->name : ""; }

float Depth() { return Game().WaveController->SampleWaterDepthAtPlayerPosition(); }

} // namespace

void ActiveAbilityInfoPanel::OnCreated() {
    // The resting x has to be read before the panel is moved aside, as Slide measures both its
    // targets from it. With 40 at rest and an animateXAmount of 300, the panel starts at -260 and
    // slides in to 40.
    originAnchorX = containerRect->AnchoredPosition().x;
    containerRect->SetAnchoredPosition({originAnchorX - animateXAmount, containerRect->AnchoredPosition().y});
    // Added once here and not in OnEnabled, so enabling the panel again does not add it twice.
    Events().OnAbilityItemCycled.Add(this, &ActiveAbilityInfoPanel::OnAbilityItemCycled);
    Console::Add(this, {{"logs.depth", &ActiveAbilityInfoPanel::SetLogging, 1, 1,
                         "Enables or disables depth (and harvestable) logging. Requires net or pot ability to be "
                         "selected."}});
}

void ActiveAbilityInfoPanel::OnEnabled() {
    timeUntilNextUpdate = 0;
    Listen(Events().OnPlayerAbilitySelected, &ActiveAbilityInfoPanel::OnPlayerAbilitySelected);
    const auto& screens = Game().UI;
    // Catches up with an ability that was selected before the panel was enabled. After the last
    // item has been used this is skipped, because OnPlayerAbilitySelected would clear isUsedUp and
    // bring the panel back.
    if (screens && screens->abilityBarUI && !isUsedUp) {
        OnPlayerAbilitySelected(screens->abilityBarUI->CurrentAbilityData);
    }
}

void ActiveAbilityInfoPanel::OnPlayerAbilitySelected(Asset<AbilityData> ability) {
    CustomDebug::EditorLog("[ActiveAbilityInfoPanel] OnPlayerAbilitySelected(" + TextOf(ability.Get()) + ")");
    // Without an ability the panel and isUsedUp stay as they were.
    if (!ability) return;
    isUsedUp = false;
    const auto component = Abilities().GetAbilityForData(ability);
    // An ability that does not cycle items is shown with no item and a count of 0, which also
    // turns the cycling prompts off.
    const bool hasItems = component && ability->allowItemCycling;
    ShowItem(hasItems ? component->CurrentlySelectedItem : Asset<SpatialItemData>(),
             hasItems ? static_cast<int>(component->UniqueItemDatasUsedByAbility.size()) : 0, ability);
    // RefreshUI has renewed the rating but not the depth text, so the next frame is made to do so
    // at once.
    timeUntilNextUpdate = 0;
}

// Whoever has just used the last one knows that there is none.
void ActiveAbilityInfoPanel::OnAbilityItemCycled(Asset<SpatialItemData> item, int count) {
    CustomDebug::EditorLog("[ActiveAbilityInfoPanel] OnAbilityItemCycled(" + TextOf(item.Get()) + ", " +
                           std::to_string(count) + ")");
    // No item counts as used up only if one was shown before. RefreshItemNameField then clears
    // that item, so the old flag is kept in the test for a second empty event. An ability chosen
    // with nothing to use stays on show with the "no item" text, and any real item resets the
    // flag.
    isUsedUp = !item && (isUsedUp || currentlySelectedItemData);
    // A null ability gives NONE in ModeFor, and that hides the panel.
    ShowItem(item, count, isUsedUp ? Asset<AbilityData>() : Abilities().CurrentlySelectedAbilityData);
}

void ActiveAbilityInfoPanel::ShowItem(const Asset<SpatialItemData>& item, int count,
                                      const Asset<AbilityData>& ability) {
    RefreshUI(item, ability);
    // With a single kind there is nothing to cycle to, so the prompts need at least 2.
    ShowCycling(ability ? Abilities().GetAbilityForData(ability) : Ref<Ability>(), count > 1);
}

void ActiveAbilityInfoPanel::ShowCycling(const Ref<Ability>& ability, bool show) {
    // Tested before the icons are set up, so they keep their earlier actions while they are
    // hidden.
    const bool canCycle = show && ability && ability->CycleItemPrevAction;
    if (canCycle) {
        cycleAbilityItemPrevIcon->Init(ability->CycleItemPrevAction);
        cycleAbilityItemNextIcon->Init(ability->CycleItemNextAction);
    }
    for (const auto& prompt : {cycleAbilityItemPrevIcon, cycleAbilityItemNextIcon}) prompt->object->SetActive(canCycle);
    for (const auto& arrow : {leftArrow, rightArrow}) arrow->SetEnabled(canCycle);
    if (const auto& touch = Game().OnScreenControlManager) touch->SetDeployButtonVisibility(canCycle);
}

// Compares assets by identity. An item that is none of the special ones falls to the plain POT,
// TRAWL or BAIT, and so does a null item as long as the special fields are filled in. Any other
// ability gives NONE.
ActiveAbilityInfoPanel::AbilityMode ActiveAbilityInfoPanel::ModeFor(const Asset<SpatialItemData>& item,
                                                                    const Asset<AbilityData>& ability) const {
    if (!ability) return NONE;
    if (ability == potAbility) return item == materialPotItemData ? POT_MATERIAL : POT;
    if (ability == baitAbility) {
        if (item == crabBaitItemData) return BAIT_CRAB;
        if (item == exoticBaitItemData) return BAIT_EXOTIC;
        return item == aberratedBaitItemData ? BAIT_ABERRATED : BAIT;
    }
    if (ability != trawlAbility) return NONE;
    if (item == oozeNetItemData) return TRAWL_OOZE;
    return item == materialNetItemData ? TRAWL_MATERIAL : TRAWL;
}

Asset<Sprite> ActiveAbilityInfoPanel::IconOf(AbilityMode mode) const {
    // Indexed by AbilityMode, so the order must match the enum: TRAWL_OOZE is 4 and finds
    // oozeQualityIcon. A new mode needs an entry at the same place, or the lookup picks a wrong
    // icon or runs past the end.
    const Asset<Sprite> icons[] = {{},
                                   potQualityIcon,
                                   materialQualityIcon,
                                   trawlQualityIcon,
                                   oozeQualityIcon,
                                   materialQualityIcon,
                                   baitRegularQualityIcon,
                                   baitAberratedQualityIcon,
                                   baitExoticQualityIcon,
                                   baitCrabQualityIcon};
    return icons[static_cast<std::size_t>(mode)];
}

void ActiveAbilityInfoPanel::RefreshUI(const Asset<SpatialItemData>& item, const Asset<AbilityData>& ability) {
    CustomDebug::EditorLog("[ActiveAbilityInfoPanel] RefreshUI(" + TextOf(item.Get()) + ", " + TextOf(ability.Get()) +
                           ")");
    // The mode and then the item are stored first, because Show and UpdateCatchableSpecies read
    // them from the fields and take no arguments.
    abilityMode = ModeFor(item, ability);
    RefreshItemNameField(item);
    if (abilityMode == NONE) return Hide();
    qualityIcon->SetSprite(IconOf(abilityMode));
    Show();
    UpdateCatchableSpecies();
}

void ActiveAbilityInfoPanel::RefreshItemNameField(const Asset<SpatialItemData>& item) {
    currentlySelectedItemData = item;
    itemNameField->SetReference(item ? item->itemNameKey : noItemStringKey);
    itemNameTextField->SetColour(ColourOf(item ? MurkwellColorTypeEnum::NEUTRAL : MurkwellColorTypeEnum::NEGATIVE));
}

void ActiveAbilityInfoPanel::OnFrame() {
    timeUntilNextUpdate -= Time::delta;
    // While there is no mode or no player the timer just runs on below 0, so the first frame that
    // has both refreshes at once.
    if (timeUntilNextUpdate <= 0 && abilityMode != NONE && Game().Player) {
        timeUntilNextUpdate = timeBetweenUpdates;
        // Goes before the species, whose log line copies the depth text.
        UpdateDepthText();
        UpdateCatchableSpecies();
    }
    const auto& ooze = Game().OozePatchManager;
    // Outside the timer, so the canister fills smoothly and not in steps of timeBetweenUpdates.
    if (abilityMode == TRAWL_OOZE && ooze) oozeFillImage->SetFillAmount(ooze->TotalOozeCollected());
}

void ActiveAbilityInfoPanel::UpdateDepthText() { depthTextField->SetText(Items().GetFormattedDepthString(Depth())); }

void ActiveAbilityInfoPanel::Show() {
    CustomDebug::EditorLog("[ActiveAbilityInfoPanel] Show()");
    // Set even if the panel is already open: changing from a plain net to an ooze net swaps the
    // groups without a new slide.
    oozeFillGroup->SetActive(abilityMode == TRAWL_OOZE);
    depthGroup->SetActive(abilityMode != TRAWL_OOZE);
    if (!isShowing) Slide(true);
}

void ActiveAbilityInfoPanel::Hide() {
    // Hiding a hidden panel must not start the tweens again.
    if (isShowing) Slide(false);
}

void ActiveAbilityInfoPanel::Slide(bool show) {
    isShowing = show;
    // A hide that is still running would otherwise fight the new tweens over alpha and x, and
    // could reach FinishHiding after the panel has been called back.
    fadeTween.Kill();
    slideTween.Kill();
    // Active before it fades in, but inactive only once the fade out has completed, or the fade
    // would not be seen.
    if (show) containerRect->object->SetActive(true);
    // Unscaled, so the slide also runs while game time is slowed or stopped.
    fadeTween = TweenAlpha(*canvasGroup, show ? 1 : 0, animateDurationSec).Ease(Easing::OUT_EXPONENTIAL).Unscaled();
    slideTween = TweenAnchoredX(*containerRect, originAnchorX - (show ? 0 : animateXAmount), animateDurationSec)
                     .Ease(Easing::OUT_EXPONENTIAL)
                     .Unscaled();
    if (!show) fadeTween.OnCompleted(this, &ActiveAbilityInfoPanel::FinishHiding);
}

void ActiveAbilityInfoPanel::FinishHiding() { containerRect->object->SetActive(false); }

void ActiveAbilityInfoPanel::Describe(TypeBuilder<ActiveAbilityInfoPanel>& type) {
    using Panel = ActiveAbilityInfoPanel;
    type.Base<Component>();
    type.Fields<&Panel::potAbility, &Panel::trawlAbility, &Panel::baitAbility, &Panel::oozeNetItemData,
                &Panel::materialNetItemData, &Panel::materialPotItemData, &Panel::aberratedBaitItemData,
                &Panel::exoticBaitItemData, &Panel::crabBaitItemData, &Panel::timeBetweenUpdates,
                &Panel::animateXAmount, &Panel::animateDurationSec, &Panel::canvasGroup, &Panel::containerRect,
                &Panel::depthTextField, &Panel::qualityTextField, &Panel::itemNameTextField, &Panel::itemNameField,
                &Panel::localizedQualityString>();
    type.Fields<&Panel::poorQualityStringKey, &Panel::okQualityStringKey, &Panel::goodQualityStringKey,
                &Panel::oozeQualityStringKey, &Panel::noItemStringKey, &Panel::qualityIcon, &Panel::potQualityIcon,
                &Panel::trawlQualityIcon, &Panel::oozeQualityIcon, &Panel::materialQualityIcon,
                &Panel::baitRegularQualityIcon, &Panel::baitCrabQualityIcon, &Panel::baitAberratedQualityIcon,
                &Panel::baitExoticQualityIcon, &Panel::oozeFillGroup, &Panel::depthGroup, &Panel::oozeFillImage,
                &Panel::oozeCanisterAnimator, &Panel::cycleAbilityItemPrevIcon, &Panel::cycleAbilityItemNextIcon,
                &Panel::leftArrow, &Panel::rightArrow>();
    type.Property<&Panel::isShowing>("isShowing");
}

} // namespace murkwell
