/*
 * Registers the classes of the texts with the engine, one Types::Add for each; AddGameTypes calls
 * this with the other groups. A further class needs its own line.
 */
#include "texts/types.h"

#include "engine/reflection/type_builder.h"
#include "texts/language_manager.h"
#include "texts/localised_look.h"
#include "texts/murkwell_string_lookup_helper.h"
#include "texts/sku_specific_localized_string.h"
#include "texts/supported_locale_data.h"

namespace murkwell {

void AddTextTypes() {
    Types::Add<LanguageManager>();
    Types::Add<LocalizedSprite>();
    Types::Add<LocalizeFontBypass>();
    Types::Add<MurkwellStringLookupHelper>();
    Types::Add<SKUSpecificLocalizedString>();
    Types::Add<SupportedLocaleData>();
}

} // namespace murkwell
