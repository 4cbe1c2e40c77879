/*
 * Fills a text field with a localised sentence in which control prompts take the place of its
 * numbered slots. OnEnabled writes it and listens for settings, and a change of the bindings
 * writes it again.
 */
#include "input/string_with_control_prompt_glyph.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "texts/language_manager.h"

namespace murkwell {

void StringWithControlPromptGlyph::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &StringWithControlPromptGlyph::OnSettingChanged);
    // The event tells of later changes only, so the first text is written here.
    RefreshText();
}

void StringWithControlPromptGlyph::OnSettingChanged(SettingType setting) {
    if (setting == SettingType::CONTROL_BINDINGS) RefreshText();
}

void StringWithControlPromptGlyph::RefreshText() {
    textField->SetText(Game().LanguageManager->FormatControlPromptString(localizedString, controls));
}

void StringWithControlPromptGlyph::Describe(TypeBuilder<StringWithControlPromptGlyph>& type) {
    type.Base<Component>();
    type.Fields<&StringWithControlPromptGlyph::textField, &StringWithControlPromptGlyph::localizedString,
                &StringWithControlPromptGlyph::controls>();
}

} // namespace murkwell
