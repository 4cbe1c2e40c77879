/*
 * Declares the panel's state and the split of its work. The event handlers and RefreshUI decide
 * the mode and the item; the counting methods turn these into a number of species; Rate puts the
 * result into words and colour. Nearly all of it communicates through abilityMode and
 * currentlySelectedItemData, so both must be set before anything is counted or shown.
 */
#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/console/console.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"
#include "engine/tweens/tween.h"
#include "ui/ui_enums.h"

namespace engine {
class Animator;
class CanvasGroup;
class LocalisedText;
} // namespace engine

namespace murkwell {

class Ability;
class AbilityData;
class ControlPromptIcon;
class HarvestableItemData;
class SpatialItemData;

// Beside an ability that catches something: the item that it will use, how deep the water is, and what can be expected
// here.
class ActiveAbilityInfoPanel final : public Component {
public:
    // The values serve as indices into the array in IconOf, so reordering them means reordering
    // that too. NONE keeps the panel hidden and stops the timed updates.
    enum class AbilityMode {
        NONE,
        POT,
        POT_MATERIAL,
        TRAWL,
        TRAWL_OOZE,
        TRAWL_MATERIAL,
        BAIT,
        BAIT_ABERRATED,
        BAIT_EXOTIC,
        BAIT_CRAB,
    };
    using enum AbilityMode;

    void RefreshUI(const Asset<SpatialItemData>& item, const Asset<AbilityData>& ability);
    // Also stores the item, which the counting methods read later.
    void RefreshItemNameField(const Asset<SpatialItemData>& item);
    void UpdateCatchableSpecies();
    void UpdateDepthText();
    void Show();
    void Hide();

    static void Describe(TypeBuilder<ActiveAbilityInfoPanel>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    void OnPlayerAbilitySelected(Asset<AbilityData> ability);
    void OnAbilityItemCycled(Asset<SpatialItemData> item, int count);
    void ShowItem(const Asset<SpatialItemData>& item, int count, const Asset<AbilityData>& ability);
    void ShowCycling(const Ref<Ability>& ability, bool show);
    // Only 1 turns logging on; another number turns it off. It reads the first argument without a
    // check, so there must be one.
    void SetLogging(const ConsoleArguments& arguments) { enableLogs = arguments.front().Int() == 1; }

    AbilityMode ModeFor(const Asset<SpatialItemData>& item, const Asset<AbilityData>& ability) const;
    Asset<Sprite> IconOf(AbilityMode mode) const;
    int CountSpecies();
    // The predicate is a member function because it needs the selected item as well as the
    // candidate.
    int CountInZones(bool (ActiveAbilityInfoPanel::*fits)(const HarvestableItemData&) const, bool isDay);
    int CountForBait();
    int FindOoze();
    bool FitsPot(const HarvestableItemData& item) const;
    bool FitsNet(const HarvestableItemData& item) const;
    void Rate(const LocalisedString& word, MurkwellColorTypeEnum color);
    void Slide(bool show);
    void FinishHiding();

    // Matched by identity in ModeFor, so these must be the same assets that the abilities and the
    // hold use.
    Asset<AbilityData> potAbility, trawlAbility, baitAbility;
    Asset<SpatialItemData> oozeNetItemData, materialNetItemData, materialPotItemData;
    Asset<SpatialItemData> aberratedBaitItemData, exoticBaitItemData, crabBaitItemData;
    float timeBetweenUpdates = 1; // scaled seconds
    float animateXAmount = 0;     // canvas units
    float animateDurationSec = 0.35f;
    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> containerRect;
    Ref<Text> depthTextField, qualityTextField, itemNameTextField;
    Ref<LocalisedText> itemNameField, localizedQualityString;
    LocalisedString poorQualityStringKey, okQualityStringKey, goodQualityStringKey, oozeQualityStringKey;
    LocalisedString noItemStringKey;
    Ref<Image> qualityIcon;
    Asset<Sprite> potQualityIcon, trawlQualityIcon, oozeQualityIcon, materialQualityIcon;
    Asset<Sprite> baitRegularQualityIcon, baitCrabQualityIcon, baitAberratedQualityIcon, baitExoticQualityIcon;
    Ref<SceneObject> oozeFillGroup, depthGroup;
    Ref<Image> oozeFillImage;
    Ref<Animator> oozeCanisterAnimator;
    Ref<ControlPromptIcon> cycleAbilityItemPrevIcon, cycleAbilityItemNextIcon;
    Ref<Image> leftArrow, rightArrow;

    // Null when there is no item to use. OnAbilityItemCycled reads the previous value to tell a
    // used up item from one that was never there.
    Asset<SpatialItemData> currentlySelectedItemData;
    AbilityMode abilityMode = AbilityMode::NONE;
    // At 0 or below an update is due, so setting it to 0 asks for one on the next frame.
    float timeUntilNextUpdate = 0;
    // Changes when a slide begins, not when it ends: it is already false while the panel is still
    // fading out.
    bool isShowing = false;
    bool isUsedUp = false; // what the ability takes, since it was chosen
    // Kept so that the next Slide can stop them.
    Tween fadeTween;
    Tween slideTween;
    float originAnchorX = 0; // while it shows
    bool enableLogs = false;
    // Begun afresh by each UpdateCatchableSpecies while logging is on; the counting methods append
    // to it.
    std::string debugStr;
};

} // namespace murkwell
