/*
 * Gives the tooltip sections their common way to write a text with its colour and to tell whether
 * equipment is damaged. WriteValue picks the colour and passes on to Write, so a field reused for
 * another item loses its earlier alarm colour.
 */
#include "ui/tooltips/tooltip_section.h"

#include "engine/reflection/type_builder.h"
#include "items/item_instance.h"
#include "texts/language_manager.h"

namespace murkwell {

void TooltipSection::Write(const Ref<Text>& field, std::string text, MurkwellColorTypeEnum colour) {
    field->SetText(std::move(text));
    field->SetColour(ColourOf(colour));
}

void TooltipSection::WriteValue(const Ref<Text>& field, std::string text, bool isAlarming) {
    Write(field, std::move(text), isAlarming ? MurkwellColorTypeEnum::NEGATIVE : MurkwellColorTypeEnum::NEUTRAL);
}

// A null instance counts as undamaged, so callers can pass on an item that has only data.
bool TooltipSection::IsDamaged(const SpatialItemInstance* instance) {
    return instance && instance->GetIsOnDamagedCell();
}

void TooltipSection::Describe(TypeBuilder<TooltipSection>& type) { type.Base<Component>(); }
void TooltipSectionControlPrompts::Describe(TypeBuilder<TooltipSectionControlPrompts>& type) {
    type.Base<TooltipSection>();
}
void TooltipSectionButtons::Describe(TypeBuilder<TooltipSectionButtons>& type) { type.Base<TooltipSection>(); }

} // namespace murkwell
