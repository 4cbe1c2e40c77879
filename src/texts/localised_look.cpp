/*
 * Swaps fonts and pictures when the player's language changes. Both components listen for the
 * locale event when enabled and also apply the current language at once, since it may have been
 * chosen before they listened. The font is looked up in an asset table, the sprite in a dictionary
 * by locale.
 */
#include "texts/localised_look.h"

#include "core/application_events.h"
#include "engine/localisation/localisation.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void LocalizeFontBypass::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnLocaleChanged, &LocalizeFontBypass::OnLocaleChanged);
    RefreshFont();
}

void LocalizeFontBypass::RefreshFont() {
    if (const auto font = Localisation::GetAsset<Font>(tableString, tableEntryString)) textField->SetFont(font);
}

void LocalizedSprite::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnLocaleChanged, &LocalizedSprite::OnLocaleChanged);
    OnLocaleChanged(Localisation::SelectedLocale());
}

void LocalizedSprite::OnLocaleChanged(Asset<Locale> locale) {
    const auto* sprite = spriteOverrides.Find(locale);
    // A locale without an override goes back to the default, so no picture of the previous
    // language stays behind.
    image->SetSprite(sprite ? *sprite : defaultSprite);
}

void LocalizeFontBypass::Describe(TypeBuilder<LocalizeFontBypass>& type) {
    type.Base<Component>();
    type.Fields<&LocalizeFontBypass::textField, &LocalizeFontBypass::tableString,
                &LocalizeFontBypass::tableEntryString>();
}

void LocalizedSprite::Describe(TypeBuilder<LocalizedSprite>& type) {
    type.Base<Component>();
    type.Fields<&LocalizedSprite::image, &LocalizedSprite::defaultSprite, &LocalizedSprite::spriteOverrides>();
}

} // namespace murkwell
