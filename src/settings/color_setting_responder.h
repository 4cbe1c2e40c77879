#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/math/dictionary.h"
#include "engine/text/text.h"
#include "settings/settings_enums.h"
#include "ui/ui_enums.h"

namespace murkwell {

// Keeps images and texts in the colours that the player has given to their roles.
class ColorSettingResponder final : public Component {
public:
    Dictionary<MurkwellColorTypeEnum, std::vector<Ref<Image>>> images;
    Dictionary<MurkwellColorTypeEnum, std::vector<Ref<Text>>> text;

    static void Describe(TypeBuilder<ColorSettingResponder>& type);

private:
    void OnEnabled() override;
    void OnSettingChanged(SettingType settingType);
    void RefreshAll();
    void RefreshColors(MurkwellColorTypeEnum role);
};

} // namespace murkwell
