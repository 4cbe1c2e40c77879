/*
 * Gives a spawner's id by reading it from its UniqueId, which must be set before Id is called.
 */
#include "fishing/poi_spawner.h"

#include "core/unique_id.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

const std::string& POISpawner::Id() const { return uniqueId->Id; }

void POISpawner::Describe(TypeBuilder<POISpawner>& type) {
    type.Base<Component>();
    type.Fields<&POISpawner::uniqueId, &POISpawner::startStock>();
}

} // namespace murkwell
