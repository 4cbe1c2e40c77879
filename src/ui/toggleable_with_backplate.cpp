/*
 * Colours an entry's picture or text, and the backplate behind it, by a single highlighted flag.
 * Neither class remembers its state, so whoever moves the highlight has to call the entry that
 * loses it as well as the one that gains it.
 */
#include "ui/toggleable_with_backplate.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

// Picture and backplate change in the same call, so the two never show different states after it.
// Repeating a call with the same flag sets the same colours again.
void ToggleableImageWithBackplate::SetHighlighted(bool highlighted) {
    image->SetColour(highlighted ? highlightedImageColor : idleImageColor);
    backplate->SetColour(highlighted ? highlightedBackplateColor : idleBackplateColor);
}

void ToggleableImageWithBackplate::Describe(TypeBuilder<ToggleableImageWithBackplate>& type) {
    type.Base<Component>();
    type.Fields<&ToggleableImageWithBackplate::image, &ToggleableImageWithBackplate::backplate,
                &ToggleableImageWithBackplate::idleImageColor, &ToggleableImageWithBackplate::highlightedImageColor,
                &ToggleableImageWithBackplate::idleBackplateColor,
                &ToggleableImageWithBackplate::highlightedBackplateColor>();
}

// The text's own colour takes the place of the picture's; the backplate follows the same rule as
// above.
void ToggleableTextWithBackplate::SetHighlighted(bool highlighted) {
    text->SetColour(highlighted ? highlightedTextColor : idleTextColor);
    backplate->SetColour(highlighted ? highlightedBackplateColor : idleBackplateColor);
}

void ToggleableTextWithBackplate::Describe(TypeBuilder<ToggleableTextWithBackplate>& type) {
    type.Base<Component>();
    type.Fields<&ToggleableTextWithBackplate::text, &ToggleableTextWithBackplate::backplate,
                &ToggleableTextWithBackplate::idleTextColor, &ToggleableTextWithBackplate::highlightedTextColor,
                &ToggleableTextWithBackplate::idleBackplateColor,
                &ToggleableTextWithBackplate::highlightedBackplateColor>();
}

} // namespace murkwell
