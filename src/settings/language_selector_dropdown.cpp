/*
 * Fills a dropdown with the offered languages, each under its own name, and announces the locale
 * that the player picks. A place in the dropdown is the same place in
 * supportedLocaleData->locales, and an index outside that list stands for the test locale. Refresh
 * runs at each enabling and sets the value without notice, so only a real pick changes the locale.
 * Fonts are chosen by locale, for the selected text at once and for the rows when the dropdown is
 * submitted.
 */
#include "settings/language_selector_dropdown.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "settings/dropdown_setting_input.h"
#include "texts/language_manager.h"
#include "texts/supported_locale_data.h"

namespace murkwell {

void LanguageSelectorDropdown::OnCreated() {
    supportedLocaleData = Game().LanguageManager->SupportedLocaleData;
    dropdown->onValueChanged.Add(this, &LanguageSelectorDropdown::OnLanguageOptionSelected);
}

void LanguageSelectorDropdown::OnEnabled() {
    Refresh();
    Listen(dropdownEventNotifier->OnComponentSubmitted, &LanguageSelectorDropdown::OnComponentSubmitted);
}

// A language that isn't offered shows no name.
void LanguageSelectorDropdown::Refresh() {
    // Emptied before the check, so that no old names stay when there is no locale data.
    dropdown->SetOptions({});
    if (!supportedLocaleData) return;
    const auto& locales = supportedLocaleData->locales;
    std::vector<std::string> names;
    for (const auto& locale : locales) names.push_back(GetTitleCaseNativeLanguage(*locale));
    dropdown->SetOptions(std::move(names));
    const Asset<Locale> current = Game().LanguageManager->GetLocale();
    const auto found = std::ranges::find(locales, current);
    const bool isOffered = found != locales.end() || current == supportedLocaleData->testLocale;
    // With five locales, the third gives 2. A test locale outside the list gives 5, one past the
    // end, and an unknown locale gives -1; GetLocaleSelectedByIndex turns both into the test
    // locale.
    const int index = isOffered ? static_cast<int>(found - locales.begin()) : -1;
    dropdown->SetValueWithoutNotice(index);
    // The setting row scrolls to its selected item by this index, so it has to match the dropdown.
    dropdownSettingInput->CurrentIndex = index;
    RefreshSelectedValueTextField(index);
}

std::string LanguageSelectorDropdown::GetTitleCaseNativeLanguage(const Locale& locale) const {
    // An override by culture name wins. Otherwise a regional locale takes its parent's name, so
    // de-AT is listed under the name of de, without the region.
    const std::string* wanted = supportedLocaleData->nativeLanguageNameOverrides.Find(locale.cultureName);
    if (wanted) return locale.ToTitleCase(*wanted);
    return locale.ToTitleCase(locale.isNeutral || !locale.parent ? locale.nativeName : locale.parent->nativeName);
}

Asset<Locale> LanguageSelectorDropdown::GetLocaleSelectedByIndex(int index) const {
    const auto& locales = supportedLocaleData->locales;
    return index >= 0 && index < static_cast<int>(locales.size()) ? locales[index] : supportedLocaleData->testLocale;
}

void LanguageSelectorDropdown::RefreshSelectedValueTextField(int index) {
    const Asset<Font>* font = supportedLocaleData->fonts.Find(GetLocaleSelectedByIndex(index));
    // The default font is set when the locale has none of its own, so the font of the language
    // before doesn't stay.
    selectedValueTextField->SetFont(font ? *font : defaultFont);
}

void LanguageSelectorDropdown::OnLanguageOptionSelected(int index) {
    CustomDebug::EditorLog("[LanguageSelectorDropdown] OnLanguageOptionSelected(" + std::to_string(index) + ")");
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::LANGUAGE);
    ApplicationEvents::Instance->TriggerLocaleChange(GetLocaleSelectedByIndex(index));
    RefreshSelectedValueTextField(index);
}

void LanguageSelectorDropdown::OnComponentSubmitted() {
    const auto rows = object->GetAllInChildren<DropdownItem>();
    // Rows are matched to locales by their order among the children. Unlike the selected text, a
    // row whose locale has no font of its own keeps the one it has.
    for (int index = 0; index < static_cast<int>(rows.size()); ++index) {
        const Asset<Font>* font = supportedLocaleData->fonts.Find(GetLocaleSelectedByIndex(index));
        if (font) rows[index]->textField->SetFont(*font);
        // Comes after the font, so a text that was disabled until now first shows in the right
        // one.
        rows[index]->textField->SetEnabled(true);
    }
}

void LanguageSelectorDropdown::Describe(TypeBuilder<LanguageSelectorDropdown>& type) {
    type.Base<Component>();
    type.Fields<&LanguageSelectorDropdown::dropdownSettingInput, &LanguageSelectorDropdown::dropdown,
                &LanguageSelectorDropdown::defaultFont, &LanguageSelectorDropdown::dropdownEventNotifier,
                &LanguageSelectorDropdown::selectedValueTextField>();
}

} // namespace murkwell
