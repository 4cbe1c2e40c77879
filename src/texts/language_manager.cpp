/*
 * Keeps the chosen locale and the text colours in step with the player's settings, and formats
 * control prompts, distances and durability for display. Init runs once the settings exist, either
 * straight from OnCreated or through the save manager's event. After that, setting and locale
 * events drive the updates. A locale asked for before localisation is ready waits in
 * queuedLocaleChange. Colours are cached by role both as values and as hex codes, so the getters
 * only index arrays.
 */
#include "texts/language_manager.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "boat/player_stats.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/localisation/localisation.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/colours.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "settings/setting_fields.h"
#include "settings/settings_save_data.h"
#include "texts/supported_locale_data.h"

namespace murkwell {
namespace {

constexpr float feetInMetre = 3.281f;
constexpr float metresInWorldUnit = 20;
constexpr float milesInMetre = 0.000621371f;
constexpr float kilometresInMetre = 0.001f;

// By role.
constexpr std::array colorSettings{&SettingsSaveData::colorNeutral,  &SettingsSaveData::colorEmphasis,
                                   &SettingsSaveData::colorPositive, &SettingsSaveData::colorNegative,
                                   &SettingsSaveData::colorCritical, &SettingsSaveData::colorWarning,
                                   &SettingsSaveData::colorValuable, &SettingsSaveData::colorDisabled};

// Settings store an index into the configured palette. An index outside it is logged and gives a
// default colour instead of reading past the end.
Colour PaletteColour(int index) {
    const auto& palette = Config().colors;
    if (index >= 0 && index < static_cast<int>(palette.size())) return palette[index];
    CustomDebug::LogError("[LanguageManager] The palette has no colour " + std::to_string(index));
    return {};
}

// As the device's language writes it, with one decimal at most.
std::string ShortNumber(float number) {
    return FormatNumber(Decimal(number).Rounded(1), "0.#", Localisation::DeviceLocale()->numberFormat);
}

// The name of its picture in texts.
std::string IconOf(MurkwellControlEnum control) {
    const auto& input = Input();
    // A touch icon wins if touch is in use and one exists for the control; otherwise the icon of
    // the bound player action is taken.
    const std::string* touchIcon = input.IsUsingTouchInput() ? input.GetTouchIconNameForAction(control) : nullptr;
    if (touchIcon) return *touchIcon;
    return input.GetControlIconForActionWithDefault(*input.Controls->GetPlayerAction(control)).upSpriteName;
}

// The parameters are taken by value because the coroutine outlives the caller's arguments once it
// suspends.
Task<void> ShowDurability(LocalisedString duration, Ref<LocalisedText> text, std::string key) {
    const LocalisedResult found = co_await Localisation::Load(duration);
    // The text may have been destroyed during the wait, so it is tested again before use.
    if (!found.isFound || !text) co_return;
    text->SetEnabled(false);
    text->SetReference({LanguageManager::STRING_TABLE, key, {found.text}});
    text->SetEnabled(true);
}

} // namespace

// Answers metric while there is no game manager or no settings yet. Units of 0 mean metric, any
// other value imperial.
bool IsImperial() {
    const auto settings = GameManager::Instance ? Game().SettingsSaveData() : nullptr;
    return settings && settings->units != 0;
}

Colour ColourOf(MurkwellColorTypeEnum role) { return Game().LanguageManager->GetColor(role); }

void LanguageManager::OnCreated() {
    CustomDebug::EditorLog("[LanguageManager] OnCreated()");
    if (Game().SettingsSaveData()) return Init();
    // The settings are not there yet, so Init waits for the save manager.
    ApplicationEvents::Instance->OnSaveManagerInitialized.Add(this, &LanguageManager::Init);
}

void LanguageManager::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnLocaleChanged, &LanguageManager::OnLocaleChanged);
    Listen(ApplicationEvents::Instance->OnSettingChanged, &LanguageManager::OnSettingChanged);
}

void LanguageManager::Init() {
    CustomDebug::EditorLog("[LanguageManager] Init()");
    ApplicationEvents::Instance->OnSaveManagerInitialized.Remove(this, &LanguageManager::Init);
    const std::string localeId = Settings().localeId;
    if (!localeId.empty()) {
        CustomDebug::EditorLog("[LanguageManager] Init() overriding system language.");
        SetLocale(localeId);
    }
    if (supportedLocaleDataRef.IsSet()) {
        Assets::Load<murkwell::SupportedLocaleData>(supportedLocaleDataRef,
                                                    {this, &LanguageManager::TakeSupportedLocaleData});
    }
    // Colours have to be filled before IsInit is set and OnInit raised, because listeners may ask
    // for them at once.
    RefreshColors();
    IsInit = true;
    OnInit.Raise();
}

// Reads the packed colour from its lowest byte upwards: 0x336699 gives 996633. Bits above the
// third byte are dropped. The buffer holds six digits and the terminating zero.
std::string LanguageManager::ColorCode(const Colour& colour) {
    const std::uint32_t packed = Pack(colour);
    std::array<char, 7> code{};
    std::snprintf(code.data(), code.size(), "%02X%02X%02X", packed & 255, packed >> 8 & 255, packed >> 16 & 255);
    return code.data();
}

// Relies on the colour settings being consecutive and in the same order as the roles: the setting
// two places after COLOR_NEUTRAL becomes role 2. Settings that are no colour give NEUTRAL.
MurkwellColorTypeEnum LanguageManager::GetColorTypeEnumFromSettingType(SettingType settingType) {
    if (!IsColour(settingType)) return MurkwellColorTypeEnum::NEUTRAL;
    return static_cast<MurkwellColorTypeEnum>(static_cast<int>(settingType) -
                                              static_cast<int>(SettingType::COLOR_NEUTRAL));
}

// Needs existing settings, as the pointer is used unchecked. Entries of colorSettings, colors and
// colorCodes share the role as their index, so a new role has to be added to all three in the same
// place.
void LanguageManager::RefreshColors() {
    const auto settings = Game().SettingsSaveData();
    for (std::size_t role = 0; role < colors.size(); ++role) {
        colors[role] = PaletteColour((*settings).*colorSettings[role]);
        colorCodes[role] = ColorCode(colors[role]);
    }
}

void LanguageManager::OnSettingChanged(SettingType settingType) {
    if (IsColour(settingType)) RefreshColors();
}

Asset<Locale> LanguageManager::GetLocale() const { return Localisation::SelectedLocale(); }

void LanguageManager::SetLocale(const std::string& code) {
    CustomDebug::EditorLog("[LanguageManager] SetLocale(" + code + ")");
    if (!Localisation::IsReady()) {
        // A code already in the queue means that SetQueuedLocale is waiting, so a newer code just
        // replaces it. Asking for de and then fr before localisation is ready starts one wait and
        // ends with fr.
        const bool isWaiting = !queuedLocaleChange.empty();
        queuedLocaleChange = code;
        if (!isWaiting) SetQueuedLocale();
        return;
    }
    const auto& locales = Localisation::Locales();
    const auto found = std::ranges::find(locales, code, [](const auto& locale) { return locale->identifier; });
    if (found != locales.end()) OnLocaleChanged(*found);
}

Task<void> LanguageManager::SetQueuedLocale() {
    co_await Localisation::WhenReady();
    // The component may be gone after the wait. The queue is emptied before SetLocale runs, so a
    // later request can start a new wait.
    if (IsAlive()) SetLocale(std::exchange(queuedLocaleChange, ""));
}

// Serves both SetLocale and the locale event, and writes the identifier to the settings, where
// Init looks for it on the next start.
void LanguageManager::OnLocaleChanged(Asset<Locale> locale) {
    CustomDebug::EditorLog("[LanguageManager] SetLocale(" + locale->identifier + ")");
    Localisation::Select(locale);
    Settings().localeId = locale->identifier;
}

std::string LanguageManager::FormatControlPromptString(const LocalisedString& text,
                                                       const std::vector<MurkwellControlEnum>& controls) const {
    std::vector<TextArgument> icons;
    // Spaces on both sides keep the icon apart from the words. The icons follow the order of the
    // controls, which must match the order of the text's arguments.
    for (const auto control : controls) icons.emplace_back(" <sprite name=\"" + IconOf(control) + "\"> ");
    return Localisation::GetText({STRING_TABLE, text.key, icons});
}

// Feet lose their fraction before formatting: 10 m are 32.81 ft and show as 32 ft, while metres
// may keep one decimal.
std::string LanguageManager::FormatDistanceString(float metres) const {
    if (!IsImperial()) return ShortNumber(metres) + " m";
    return ShortNumber(std::trunc(metres * feetInMetre)) + " ft";
}

// Takes world units, not metres: 100 units are 2000 m, shown as 2 km or 1.2 mi, with the decimal
// sign of the device's locale.
std::string LanguageManager::FormatLongDistanceString(float worldUnits) const {
    const float metres = worldUnits * metresInWorldUnit;
    return IsImperial() ? ShortNumber(metres * milesInMetre) + " mi" : ShortNumber(metres * kilometresInMetre) + " km";
}

void LanguageManager::FormatTimeStringForDurability(float durabilityDays, float, Ref<LocalisedText> text,
                                                    const std::string& key) const {
    if (durabilityDays <= 0) return text->SetReference(STRING_TABLE, "tooltip.deployable.durability-broken");
    const float modifier = 1 + Game().PlayerStats->ResearchedEquipmentMaintenanceModifier;
    // Days and hours are each rounded from the same product. With a modifier of 1, 0.6 days round
    // to 1 and show as a day, while 0.4 round to 0 days and show as 10 hours.
    const int days = static_cast<int>(std::nearbyint(durabilityDays * modifier));
    const int hours = static_cast<int>(std::nearbyint(durabilityDays * modifier * 24));
    const LocalisedString& unit = days >= 1 ? localizedDayString : localizedHourString;
    // At least 1 is shown, so 0.01 days, which round to 0 hours, still read as one hour. The call
    // is not awaited; the text changes once the unit's string has loaded.
    ShowDurability(unit.With({std::max(days >= 1 ? days : hours, 1)}), text, key);
}

void LanguageManager::Describe(TypeBuilder<LanguageManager>& type) {
    type.Base<Component>();
    type.Fields<&LanguageManager::localizedHourString, &LanguageManager::localizedDayString,
                &LanguageManager::supportedLocaleDataRef>();
    type.Property<&LanguageManager::IsInit>("IsInit");
}

} // namespace murkwell
