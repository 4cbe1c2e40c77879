/*
 * Dresses a tag for one type of catch, with a caption and two colours that each come from a lookup
 * of their own in the configuration. Find logs a missing entry and Init skips that part alone, so
 * the others still apply. The mark for advanced types comes from the caller and not from the
 * configuration.
 */
#include "ui/harvestable_type_tag_ui.h"

#include "core/custom_debug.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_type_tag_config.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

// What the configuration says of the type; nullptr, with a complaint, when it says nothing.
template <class Value>
const Value* Find(const Dictionary<HarvestableType, Value>& lookup, HarvestableType type, const char* what) {
    // Points into the lookup itself, so it is meant for use at once, as Init does, and not for
    // keeping.
    const Value* found = lookup.Find(type);
    if (!found) {
        CustomDebug::EditorLogError("[HarvestableTypeTagUI] Init(" + NameOf(type) + ") couldn't find " + what +
                                    " in config.");
    }
    return found;
}

} // namespace

void HarvestableTypeTagUI::Init(HarvestableType harvestableType, bool isAdvancedType) {
    const auto& config = *harvestTypeTagConfig;
    // Without an entry the tag keeps the caption it has. The same goes for both colours below.
    if (const auto* key = Find(config.stringLookup, harvestableType, "string")) {
        localizedString->SetReference(LanguageManager::STRING_TABLE, *key);
    }
    if (const auto* colour = Find(config.colorLookup, harvestableType, "color")) tagImage->SetColour(*colour);
    if (const auto* colour = Find(config.textColorLookup, harvestableType, "text color")) {
        textField->SetColour(*colour);
    }
    SetAdvancedState(isAdvancedType);
}

// Stands apart from Init, so that the mark can change without new lookups.
void HarvestableTypeTagUI::SetAdvancedState(bool isAdvancedType) { advancedTypeIcon->SetActive(isAdvancedType); }

void HarvestableTypeTagUI::Describe(TypeBuilder<HarvestableTypeTagUI>& type) {
    type.Base<Component>();
    type.Fields<&HarvestableTypeTagUI::localizedString, &HarvestableTypeTagUI::textField,
                &HarvestableTypeTagUI::tagImage, &HarvestableTypeTagUI::advancedTypeIcon,
                &HarvestableTypeTagUI::harvestTypeTagConfig>();
}

} // namespace murkwell
