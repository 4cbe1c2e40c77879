/*
 * Keeps a dropdown on the title theme that is in effect and announces when the player picks
 * another. Refresh pushes the index from ShownTitleTheme into both the dropdown and the input
 * beside it, while OnOptionSelected passes on the player's choice as an event.
 */
#include "settings/title_theme_selector_dropdown.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/canvas/image.h"
#include "engine/reflection/type_builder.h"
#include "settings/dropdown_setting_input.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

// Refresh uses this as a dropdown index, so it has to match the position of that entry in the
// list.
constexpr int everything = 3;

void LogTheme(const std::string& text) { CustomDebug::EditorLog("[TitleThemeSelectorDropdown] " + text); }

} // namespace

int ShownTitleTheme() {
    const auto settings = Game().SettingsSaveData();
    // Until the player has touched the setting, the stored number is ignored: a titleTheme of 0
    // still gives 3.
    return settings->hasEverTouchedTitleTheme ? settings->titleTheme : everything;
}

void TitleThemeSelectorDropdown::OnCreated() {
    dropdown->onValueChanged.Add(this, &TitleThemeSelectorDropdown::OnOptionSelected);
}

void TitleThemeSelectorDropdown::OnEnabled() {
    Refresh();
    Listen(dropdownEventNotifier->OnComponentSubmitted, &TitleThemeSelectorDropdown::OnComponentSubmitted);
    // The first refresh shows the right entry at once; the second overrides what other components
    // set during the same frame.
    StartRoutine(RefreshAtEndOfFrame());
}

Routine TitleThemeSelectorDropdown::RefreshAtEndOfFrame() {
    co_await EndOfFrame();
    Refresh();
}

void TitleThemeSelectorDropdown::Refresh() {
    const int index = ShownTitleTheme();
    LogTheme("Refresh() index: " + std::to_string(index));
    // CurrentIndex goes first so that the strings are rebuilt with the new index in place. The
    // dropdown is set without notice, or showing an entry would count as choosing it.
    dropdownSettingInput->CurrentIndex = index;
    dropdownSettingInput->RefreshDropdownStrings();
    dropdown->SetValueWithoutNotice(index);
}

void TitleThemeSelectorDropdown::OnOptionSelected(int index) {
    LogTheme("OnLanguageOptionSelected(" + std::to_string(index) + ")");
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::TITLE_THEME);
}

// Each can be chosen, so none shows a lock.
void TitleThemeSelectorDropdown::OnComponentSubmitted() {
    LogTheme("OnComponentSubmitted()");
    for (const auto& row : object->GetAllInChildren<DropdownItem>()) {
        if (row->toggle && row->image) row->image->SetEnabled(false);
    }
}

void TitleThemeSelectorDropdown::Describe(TypeBuilder<TitleThemeSelectorDropdown>& type) {
    using Selector = TitleThemeSelectorDropdown;
    type.Base<Component>();
    type.Fields<&Selector::dropdownSettingInput, &Selector::dropdown, &Selector::dropdownEventNotifier>();
}

} // namespace murkwell
