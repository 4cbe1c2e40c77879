/*
 * Fills the two tooltip sections that tell how long an item lasts, one for deployables and one for
 * other durable items. Init stores the item and its instance, then writes the bar and the texts
 * from the days left and the days of a new one. When items are repaired, each section runs its own
 * Init again on what it stored, so an open tooltip shows the new durability. A mystery item keeps
 * its durability hidden.
 */
#include "ui/tooltips/tooltip_durability_sections.h"

#include <cmath>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/grid_configuration.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"

namespace murkwell {
namespace {

float DaysLeft(const Shared<SpatialItemInstance>& instance, float whenNew) {
    return instance ? instance->durability : whenNew;
}

// An item with no lifetime of its own gives an empty bar and no division by zero. With 3 days left
// of 4 the share is 0.75.
float Share(float days, float whenNew) { return whenNew > 0 ? days / whenNew : 0; }

void ShowDays(float days, float whenNew, const Ref<LocalisedText>& field) {
    // The percentage branch of the other section switches this field off, so it has to be switched
    // on again here.
    field->SetEnabled(true);
    Game().LanguageManager->FormatTimeStringForDurability(days, whenNew, field, "tooltip.deployable.durability-value");
}

// The rate of one roll divided by the days between rolls: 2 with a roll every half day makes 4. A
// gap of 0 counts as no catch.
float CatchADay(const DeployableItemData& item) {
    return item.timeBetweenCatchRolls > 0 ? item.catchRate / item.timeBetweenCatchRolls : 0;
}

// A rate at most a tenth above a whole number is given as that number, and others as the range
// around them: 3.05 becomes about 3, 3.5 becomes 3 to 4. Just below a whole number it is still a
// range, so 2.95 becomes 2 to 3.
std::string CatchText(float rate) {
    if (rate - std::floor(rate) <= 0.1f) return "~" + NumberText(std::nearbyint(rate), {});
    return NumberText(std::floor(rate), {}) + " - " + NumberText(std::ceil(rate), {});
}

} // namespace

void TooltipSectionDeployableDetails::OnEnabled() {
    Listen(Events().OnItemsRepaired, &TooltipSectionDeployableDetails::OnItemsRepaired);
}

// Nothing has been stored before the first Init, so there is nothing to refresh then. The refill
// uses HOVER, as the mode of the earlier call is not kept.
void TooltipSectionDeployableDetails::OnItemsRepaired() {
    if (deployableItemData) Init(deployableItemData, spatialItemInstance, TooltipMode::HOVER);
}

void TooltipSectionDeployableDetails::Init(const Asset<DeployableItemData>& deployable,
                                           const Shared<SpatialItemInstance>& instance, TooltipMode mode) {
    // Stored before anything is shown, because ShowDurability and ShowCatch read these fields and
    // take no arguments.
    deployableItemData = deployable;
    spatialItemInstance = instance;
    const bool isKnown = mode != TooltipMode::MYSTERY;
    const bool hasCatch = isKnown && deployable->gridKey != GridKey::VEX_NET_1; // which is a siphon
    durabilityContainer->SetActive(isKnown);
    expectedCatchContainer->SetActive(hasCatch);
    capacityContainer->SetActive(hasCatch);
    // Off to begin with, so that a bonus from the previous item does not linger; the call to
    // ShowAberrationBonus comes only by way of ShowCatch.
    aberrationBonusContainer->SetActive(false);
    if (isKnown) ShowDurability();
    if (hasCatch) ShowCatch();
    // Shown in every mode, which makes it the one part that a mystery net has.
    ShowTypes(deployable->harvestableTypes, false);
}

void TooltipSectionDeployableDetails::ShowDurability() const {
    const float whenNew = deployableItemData->maxDurabilityDays;
    const float days = DaysLeft(spatialItemInstance, whenNew);
    ShowDays(days, whenNew, localizedDurabilityTextField);
    durabilityBar->SetFillAmount(Share(days, whenNew));
}

void TooltipSectionDeployableDetails::ShowCatch() const {
    const auto& item = *deployableItemData;
    // The arguments go in before the refresh, so that the text is built with the new catch.
    localizedExpectedCatchTextField->SetArguments({CatchText(CatchADay(item))});
    localizedExpectedCatchTextField->SetEnabled(true);
    localizedExpectedCatchTextField->Refresh();
    if (item.gridConfig) {
        // Columns come first: a grid 3 wide and 2 high reads 3x2.
        capacityTextField->SetText(std::to_string(item.gridConfig->columns) + "x" +
                                   std::to_string(item.gridConfig->rows));
    }
    ShowAberrationBonus(item);
}

void TooltipSectionDeployableDetails::Describe(TypeBuilder<TooltipSectionDeployableDetails>& type) {
    type.Base<TooltipSectionWithTypes>();
    type.Fields<&TooltipSectionDeployableDetails::localizedDurabilityTextField,
                &TooltipSectionDeployableDetails::localizedExpectedCatchTextField,
                &TooltipSectionDeployableDetails::durabilityBar, &TooltipSectionDeployableDetails::capacityTextField,
                &TooltipSectionDeployableDetails::expectedCatchContainer,
                &TooltipSectionDeployableDetails::capacityContainer,
                &TooltipSectionDeployableDetails::durabilityContainer>();
}

void TooltipSectionDurabilityDetails::OnEnabled() {
    Listen(Events().OnItemsRepaired, &TooltipSectionDurabilityDetails::OnItemsRepaired);
}

void TooltipSectionDurabilityDetails::OnItemsRepaired() {
    if (durableItemData) Init(durableItemData, spatialItemInstance, TooltipMode::HOVER);
}

void TooltipSectionDurabilityDetails::Init(const Asset<DurableItemData>& durable,
                                           const Shared<SpatialItemInstance>& instance, TooltipMode mode) {
    durableItemData = durable;
    spatialItemInstance = instance;
    durabilityContainer->SetActive(mode != TooltipMode::MYSTERY);
    // The container is hidden by now, so there is no need to fill what is in it.
    if (mode == TooltipMode::MYSTERY) return;
    const float whenNew = durable->maxDurabilityDays;
    const float days = DaysLeft(instance, whenNew);
    durabilityBar->SetFillAmount(Share(days, whenNew));
    // A percentage is written straight into the plain text field, so the localised one is switched
    // off. With 2 days left of 3 it is 66.7, rounded to 67. The bar is set above for both forms.
    if (durable->displayDurabilityAsPercentage) {
        localizedDurabilityLabel->SetReference(durabilityAsPercentLabelString);
        localizedDurabilityTextField->SetEnabled(false);
        durabilityTextField->SetText(NumberText(std::nearbyint(Share(days, whenNew) * 100), {}) + " %");
    } else {
        localizedDurabilityLabel->SetReference(durabilityAsTimeLabelString);
        ShowDays(days, whenNew, localizedDurabilityTextField);
    }
}

void TooltipSectionDurabilityDetails::Describe(TypeBuilder<TooltipSectionDurabilityDetails>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionDurabilityDetails::durabilityAsTimeLabelString,
                &TooltipSectionDurabilityDetails::durabilityAsPercentLabelString,
                &TooltipSectionDurabilityDetails::localizedDurabilityLabel,
                &TooltipSectionDurabilityDetails::localizedDurabilityTextField,
                &TooltipSectionDurabilityDetails::durabilityTextField, &TooltipSectionDurabilityDetails::durabilityBar,
                &TooltipSectionDurabilityDetails::durabilityContainer>();
}

} // namespace murkwell
