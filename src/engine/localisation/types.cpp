/*
 * Tells the reflection which fields the tables have and registers the types of localisation.
 */
#include "engine/localisation/types.h"

#include "engine/localisation/localised_text.h"
#include "engine/localisation/tables.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void StringTable::Describe(TypeBuilder<StringTable>& type) {
    type.Base<DataAsset>();
    type.Fields<&StringTable::table, &StringTable::locale, &StringTable::entries>();
}

void AssetTable::Describe(TypeBuilder<AssetTable>& type) {
    type.Base<DataAsset>();
    type.Fields<&AssetTable::table, &AssetTable::locale, &AssetTable::entries>();
}

// Makes the types known by their descriptions; Localisation finds the properties of its sources
// through the same Types.
void AddLocalisationTypes() {
    Types::Add<Locale>();
    Types::Add<StringTable>();
    Types::Add<AssetTable>();
    Types::Add<LocalisedText>();
}

} // namespace engine
