/*
 * Declares two sections that show wear, each of which keeps the item and instance of its last Init
 * in order to fill itself again after a repair. Init may be called any number of times on the same
 * section, and each call replaces what was stored.
 */
#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "ui/tooltips/tooltip_equipment_sections.h"

namespace murkwell {

class DeployableItemData;
class DurableItemData;

// What a net or a crab pot catches, and how long it lasts.
class TooltipSectionDeployableDetails final : public TooltipSectionWithTypes {
public:
    // Without an instance it is as good as new.
    void Init(const Asset<DeployableItemData>& deployable, const Shared<SpatialItemInstance>& instance,
              TooltipMode mode);

    static void Describe(TypeBuilder<TooltipSectionDeployableDetails>& type);

private:
    // Starts listening for repairs, which lead to OnItemsRepaired.
    void OnEnabled() override;
    void OnItemsRepaired();
    void ShowDurability() const;
    void ShowCatch() const;

    Ref<LocalisedText> localizedDurabilityTextField;
    Ref<LocalisedText> localizedExpectedCatchTextField;
    Ref<Image> durabilityBar;
    Ref<Text> capacityTextField;
    Ref<SceneObject> expectedCatchContainer;
    Ref<SceneObject> capacityContainer;
    Ref<SceneObject> durabilityContainer;
    // May be null, which means a new item. Holding the instance, not a copied number, lets a
    // refill read its present durability.
    Shared<SpatialItemInstance> spatialItemInstance;
    Asset<DeployableItemData> deployableItemData;
};

// How long anything else lasts that wears down.
class TooltipSectionDurabilityDetails final : public TooltipSection {
public:
    // The item's data chooses between days and a percentage; the mode only decides whether
    // anything is shown.
    void Init(const Asset<DurableItemData>& durable, const Shared<SpatialItemInstance>& instance, TooltipMode mode);

    static void Describe(TypeBuilder<TooltipSectionDurabilityDetails>& type);

private:
    void OnEnabled() override;
    void OnItemsRepaired();

    // The label changes together with the form of the value: this one for days, the next for a
    // percentage.
    LocalisedString durabilityAsTimeLabelString;
    LocalisedString durabilityAsPercentLabelString;
    Ref<LocalisedText> localizedDurabilityLabel;
    Ref<LocalisedText> localizedDurabilityTextField;
    Ref<Text> durabilityTextField;
    Ref<Image> durabilityBar;
    Ref<SceneObject> durabilityContainer;
    Shared<SpatialItemInstance> spatialItemInstance;
    // Unset until the first Init, which is how OnItemsRepaired knows that there is nothing to
    // refill.
    Asset<DurableItemData> durableItemData;
};

} // namespace murkwell
