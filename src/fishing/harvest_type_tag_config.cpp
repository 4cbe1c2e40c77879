/*
 * Registers the fields of two data assets with the type builder: three lookups by HarvestableType,
 * and the count of HarvestHelper.
 */
#include "fishing/harvest_type_tag_config.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void HarvestTypeTagConfig::Describe(TypeBuilder<HarvestTypeTagConfig>& type) {
    type.Base<DataAsset>();
    type.Fields<&HarvestTypeTagConfig::stringLookup, &HarvestTypeTagConfig::colorLookup,
                &HarvestTypeTagConfig::textColorLookup>();
}

void HarvestHelper::Describe(TypeBuilder<HarvestHelper>& type) {
    type.Base<DataAsset>();
    type.Fields<&HarvestHelper::count>();
}

} // namespace murkwell
