#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"
#include "input/murkwell_control_enum.h"
#include "settings/settings_enums.h"

namespace murkwell {

// A sentence with pictures of the player's own keys and buttons in it.
class StringWithControlPromptGlyph final : public Component {
public:
    Ref<Text> textField;
    LocalisedString localizedString; // {0} is the first control, and so on
    std::vector<MurkwellControlEnum> controls;

    void RefreshText();

    static void Describe(TypeBuilder<StringWithControlPromptGlyph>& type);

private:
    void OnEnabled() override;
    void OnSettingChanged(SettingType setting);
};

} // namespace murkwell
