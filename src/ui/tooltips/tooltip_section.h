#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"
#include "ui/tooltips/tooltip_mode.h"
#include "ui/ui_enums.h"

namespace murkwell {

class SpatialItemInstance;

// Base of the parts that a tooltip is put together from. TooltipUI fills those that it needs, each by its Init, and
// switches the others off.
class TooltipSection : public Component {
public:
    static void Describe(TypeBuilder<TooltipSection>& type);

protected:
    static void Write(const Ref<Text>& field, std::string text, MurkwellColorTypeEnum colour);
    // In the colour of what is bad when it is, as with damaged equipment.
    static void WriteValue(const Ref<Text>& field, std::string text, bool isAlarming);
    static bool IsDamaged(const SpatialItemInstance* instance);
};

// Holds the key prompts of what the player can do with the thing.
class TooltipSectionControlPrompts final : public TooltipSection {
public:
    static void Describe(TypeBuilder<TooltipSectionControlPrompts>& type);
};

// Holds buttons for the same, for fingers.
class TooltipSectionButtons final : public TooltipSection {
public:
    static void Describe(TypeBuilder<TooltipSectionButtons>& type);
};

} // namespace murkwell
