/*
 * Lists for the type system which fields of a pot are saved. The grid's header is included because
 * the pot's own header only declares that class.
 */
#include "harvest/serialized_crab_pot_poi_data.h"

#include "engine/reflection/type_builder.h"
#include "state/serializable_grid.h"

namespace murkwell {

// As a member it can reach the private hadDurabilityRemaining. The fields left out don't come back
// with a save.
void SerializedCrabPotPOIData::Describe(TypeBuilder<SerializedCrabPotPOIData>& type) {
    type.Saveable();
    type.Fields<&SerializedCrabPotPOIData::x, &SerializedCrabPotPOIData::z, &SerializedCrabPotPOIData::deployableItemId,
                &SerializedCrabPotPOIData::durability, &SerializedCrabPotPOIData::timeUntilNextCatchRoll,
                &SerializedCrabPotPOIData::lastUpdate, &SerializedCrabPotPOIData::grid,
                &SerializedCrabPotPOIData::hadDurabilityRemaining>();
}

} // namespace murkwell
