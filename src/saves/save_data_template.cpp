/*
 * Lists the template's fields for the engine's reflection, on top of what DataAsset describes, so
 * that code which knows only the type's description can reach them. A field left out of the list
 * stays unknown to that code.
 */
#include "saves/save_data_template.h"

#include "engine/reflection/type_builder.h"
#include "fishing/serialized_crab_pot_poi_data.h"

namespace murkwell {

void SaveDataTemplate::Describe(TypeBuilder<SaveDataTemplate>& type) {
    type.Base<DataAsset>();
    type.Fields<&SaveDataTemplate::version, &SaveDataTemplate::dockId, &SaveDataTemplate::dockSlotIndex,
                &SaveDataTemplate::decimalVariables, &SaveDataTemplate::intVariables, &SaveDataTemplate::floatVariables,
                &SaveDataTemplate::stringVariables, &SaveDataTemplate::boolVariables, &SaveDataTemplate::grids,
                &SaveDataTemplate::ownedNonSpatialItems, &SaveDataTemplate::availableDestinations,
                &SaveDataTemplate::availableSpeakers, &SaveDataTemplate::unlockedAbilities,
                &SaveDataTemplate::questEntries, &SaveDataTemplate::serializedCrabPotPOIs>();
}

} // namespace murkwell
