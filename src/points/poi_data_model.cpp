/*
 * Refuses durability calls for spots that have only stock, and describes the id and update time
 * for reflection.
 */
#include "points/poi_data_model.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

bool POIDataModel::AdjustDurability(float /*newGameTime*/) { RefuseCall("AdjustDurability"); }
float POIDataModel::GetDurability() const { RefuseCall("GetDurability"); }
void POIDataModel::SetDurability(float /*newDurability*/) { RefuseCall("SetDurability"); }

void POIDataModel::Describe(TypeBuilder<POIDataModel>& type) {
    type.Fields<&POIDataModel::id, &POIDataModel::lastUpdate>();
}

} // namespace murkwell
