#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "input/murkwell_control_enum.h"
#include "settings/settings_enums.h"
#include "ui/ui_enums.h"

namespace engine {
class Locale;
class LocalisedText;
} // namespace engine

namespace murkwell {

class SupportedLocaleData;

// The player's language, and the colours in which texts speak. It lives for the whole run.
class LanguageManager final : public Component {
public:
    static constexpr int order = -950; // settings screens read the new colours when they hear of a change
    // Names of string tables.
    static constexpr const char* STRING_TABLE = "Strings";
    static constexpr const char* CHARACTER_TABLE = "Characters";
    static constexpr const char* ITEM_TABLE = "Items";

    bool IsInit = false; // from here on the player's language and colours are there
    Event<> OnInit;
    Asset<murkwell::SupportedLocaleData> SupportedLocaleData; // some time after the start

    Colour GetColor(MurkwellColorTypeEnum role) const { return colors.at(static_cast<std::size_t>(role)); }
    std::string GetColorCode(MurkwellColorTypeEnum role) const { return colorCodes.at(static_cast<std::size_t>(role)); }
    static std::string ColorCode(const Colour& colour); // RRGGBB
    static MurkwellColorTypeEnum GetColorTypeEnumFromSettingType(SettingType settingType);

    Asset<Locale> GetLocale() const;
    void SetLocale(const std::string& code); // an unknown one changes nothing

    // The text, with the icons of the controls as its arguments.
    std::string FormatControlPromptString(const LocalisedString& text,
                                          const std::vector<MurkwellControlEnum>& controls) const;
    std::string FormatDistanceString(float metres) const;
    std::string FormatLongDistanceString(float worldUnits) const;
    // Shows the key's text with the days or hours that are left as its argument.
    void FormatTimeStringForDurability(float durabilityDays, float maxDurabilityDays, Ref<LocalisedText> text,
                                       const std::string& key) const;

    static void Describe(TypeBuilder<LanguageManager>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    void Init();
    void TakeSupportedLocaleData(Asset<murkwell::SupportedLocaleData> loaded) { SupportedLocaleData = loaded; }
    Task<void> SetQueuedLocale();
    void OnLocaleChanged(Asset<Locale> locale);
    void OnSettingChanged(SettingType settingType);
    void RefreshColors();

    std::string queuedLocaleChange; // until the string tables are there
    std::array<Colour, 8> colors;
    std::array<std::string, 8> colorCodes;
    LocalisedString localizedHourString;
    LocalisedString localizedDayString;
    AssetReference<murkwell::SupportedLocaleData> supportedLocaleDataRef;
};

Colour ColourOf(MurkwellColorTypeEnum role); // as the player has chosen it
bool IsImperial();                           // units of length and weight

} // namespace murkwell
