/*
 * Registers the ability asset's members with the reflection system; the class itself is plain
 * data, and its users decide what the values mean.
 */
#include "abilities/ability_data.h"

#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "sound/vibration_data.h"

namespace murkwell {

// Lists all data members of the class, so a member added to the header needs an entry here too
// before reflection knows of it. The constant ADVANCED_LIGHTS is not part of an asset and stays
// out.
void AbilityData::Describe(TypeBuilder<AbilityData>& type) {
    type.Base<DataAsset>();
    type.Fields<&AbilityData::nameKey, &AbilityData::descriptionKey, &AbilityData::shortDescriptionKey,
                &AbilityData::abilityKey, &AbilityData::linkedAdvancedVersion, &AbilityData::primaryVibration,
                &AbilityData::secondaryVibration, &AbilityData::castSFX, &AbilityData::deactivateSFX,
                &AbilityData::showUnseenNotification, &AbilityData::icon, &AbilityData::linkedItems,
                &AbilityData::linkedItemSubtype, &AbilityData::allowDamagedItems, &AbilityData::allowExhaustedItems,
                &AbilityData::duration, &AbilityData::cooldown, &AbilityData::castTime, &AbilityData::isContinuous,
                &AbilityData::deactivateOnInputLayerChanged, &AbilityData::requiresAbilityFocus,
                &AbilityData::persistAbilityToggle, &AbilityData::canFailCast, &AbilityData::showsCounter,
                &AbilityData::allowExitAction, &AbilityData::allowItemCycling, &AbilityData::exitActionLayer,
                &AbilityData::sfxRepeatThreshold>();
}

} // namespace murkwell
