/*
 * Gives a text component another reference when enabled, if GetStringOverride returns one; it
 * returns none here, so the component keeps the reference it has.
 */
#include "texts/sku_specific_localized_string.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void SKUSpecificLocalizedString::OnEnabled() {
    const auto text = GetStringOverride();
    if (localizedString && text) localizedString->SetReference(*text);
}

void SKUSpecificLocalizedString::Describe(TypeBuilder<SKUSpecificLocalizedString>& type) {
    type.Base<Component>();
    type.Fields<&SKUSpecificLocalizedString::localizedString, &SKUSpecificLocalizedString::SKUSpecificOverrides>();
}

} // namespace murkwell
