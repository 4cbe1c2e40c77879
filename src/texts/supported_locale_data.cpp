/*
 * Describes the asset of offered languages to the type builder: its base class and the fields for
 * locales, name overrides and fonts.
 */
#include "texts/supported_locale_data.h"

#include "engine/localisation/locale.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/font.h"

namespace murkwell {

void SupportedLocaleData::Describe(TypeBuilder<SupportedLocaleData>& type) {
    type.Base<DataAsset>();
    type.Fields<&SupportedLocaleData::locales, &SupportedLocaleData::testLocale,
                &SupportedLocaleData::nativeLanguageNameOverrides, &SupportedLocaleData::fonts>();
}

} // namespace murkwell
