/*
 * Registers the tooltip's requesters, sections, cost icon and TooltipUI itself with the reflection
 * registry, in one unconditional pass that keeps no state of its own.
 */
#include "ui/tooltips/types.h"

#include "engine/reflection/type_builder.h"
#include "ui/tooltips/tooltip_cost_section.h"
#include "ui/tooltips/tooltip_durability_sections.h"
#include "ui/tooltips/tooltip_equipment_sections.h"
#include "ui/tooltips/tooltip_fish_sections.h"
#include "ui/tooltips/tooltip_requester.h"
#include "ui/tooltips/tooltip_section.h"
#include "ui/tooltips/tooltip_text_sections.h"
#include "ui/tooltips/tooltip_ui.h"

namespace murkwell {

// Each class is named as a template argument, so a new section or requester needs both a line here
// and the header that defines it. The lines run in alphabetical order, which makes a gap or a
// duplicate easy to spot. Registering a class does not fill or show it; that is left to the
// tooltip's own code.
void AddTooltipTypes() {
    Types::Add<AbilityTooltipRequester>();
    Types::Add<NonSpatialItemTooltipRequester>();
    Types::Add<SpatialItemTooltipRequester>();
    Types::Add<TextTooltipRequester>();
    Types::Add<TooltipSectionAdditionalNote>();
    Types::Add<TooltipSectionButtons>();
    Types::Add<TooltipSectionControlPrompts>();
    Types::Add<TooltipSectionDeployableDetails>();
    Types::Add<TooltipSectionDescription>();
    Types::Add<TooltipSectionDurabilityDetails>();
    Types::Add<TooltipSectionEngineDetails>();
    Types::Add<TooltipSectionEquipmentDetails>();
    Types::Add<TooltipSectionFishDetails>();
    Types::Add<TooltipSectionFishHarvestDetails>();
    Types::Add<TooltipSectionGadgetDetails>();
    Types::Add<TooltipSectionHeader>();
    Types::Add<TooltipSectionLightDetails>();
    Types::Add<TooltipSectionMurkwellDetails>();
    Types::Add<TooltipSectionResearchableDescription>();
    Types::Add<TooltipSectionRodDetails>();
    Types::Add<TooltipSectionUpgradeCost>();
    Types::Add<TooltipUI>();
    Types::Add<TooltipUpgradeCostIcon>();
    Types::Add<UpgradeTooltipRequester>();
}

} // namespace murkwell
