/*
 * Keeps references to a fixed set of sections, along with the list of those that the latest thing
 * needs. TellOfItem and TellOfRequested are the ways in; the second passes on to the first or to
 * one of the private TellOf methods. Sections are reused from thing to thing, so one that is not
 * in the list may still hold what it was last filled with.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/shared.h"
#include "ui/tooltips/tooltip_cost_section.h"
#include "ui/tooltips/tooltip_durability_sections.h"
#include "ui/tooltips/tooltip_equipment_sections.h"
#include "ui/tooltips/tooltip_fish_sections.h"
#include "ui/tooltips/tooltip_text_sections.h"

namespace murkwell {

class NonSpatialItemInstance;
class RecipeData;
class SpatialItemData;
class TooltipRequester;

// Decides which sections tell of a thing, and fills them.
struct TooltipContents {
    // One thing gets one of the two headers: items and upgrades the one with an icon; books, texts
    // and abilities the other.
    Ref<TooltipSectionHeader> itemHeaderWithIcon;
    Ref<TooltipSectionHeader> itemHeaderWithoutIcon;
    Ref<TooltipSectionDescription> description;
    Ref<TooltipSectionAdditionalNote> additionalNote;
    Ref<TooltipSectionFishDetails> fishDetails;
    Ref<TooltipSectionFishHarvestDetails> fishHarvestDetails;
    Ref<TooltipSectionEquipmentDetails> equipmentDetails;
    Ref<TooltipSectionRodDetails> rodDetails;
    Ref<TooltipSectionMurkwellDetails> murkwellDetails;
    Ref<TooltipSectionEngineDetails> engineDetails;
    Ref<TooltipSectionLightDetails> lightDetails;
    Ref<TooltipSectionDeployableDetails> deployableDetails;
    // Shared by items that come with a recipe, by upgrades and by abilities.
    Ref<TooltipSectionUpgradeCost> upgradeCost;
    Ref<TooltipSectionControlPrompts> controlPrompts;
    Ref<TooltipSectionResearchableDescription> researchableItemDescription;
    Ref<TooltipSectionDurabilityDetails> durability;
    Ref<TooltipSectionGadgetDetails> gadgetDetails;
    Ref<TooltipSectionButtons> tooltipTouchButtons;

    std::vector<Ref<TooltipSection>> activeTooltipSections; // of the last thing, from above

    // There may be no instance, and no recipe.
    void TellOfItem(const Shared<SpatialItemInstance>& instance, const Asset<SpatialItemData>& item, TooltipMode mode,
                    const Asset<RecipeData>& recipe);
    // Clears the list even if the requester's kind is not one it knows.
    void TellOfRequested(const Ref<TooltipRequester>& requester);

    static void Describe(TypeBuilder<TooltipContents>& type);

private:
    void TellOfBook(const Shared<NonSpatialItemInstance>& instance);
    void TellOfUpgrade(const UpgradeData& upgrade);
    void TellOfText(const TextTooltipRequester& requester);
    void TellOfAbility(const AbilityTooltipRequester& requester);
    void AddState(const Shared<SpatialItemInstance>& instance, const SpatialItemData& item);
    void AddDetails(const Shared<SpatialItemInstance>& instance, const Asset<SpatialItemData>& item, TooltipMode mode);
    void AddPrompts();

    // Returns the section by its own type, so that the caller can go straight on to that type's
    // Init, while the list keeps it as a plain TooltipSection. The reference must be set, because
    // it is dereferenced. A second Add of the same section would list it twice.
    template <class Section>
    Section& Add(const Ref<Section>& section) {
        activeTooltipSections.push_back(section);
        return *section;
    }
};

} // namespace murkwell
