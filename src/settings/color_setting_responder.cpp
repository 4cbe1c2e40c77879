/*
 * Paints images and texts in the colour of the role they are filed under. A full pass over the
 * roles runs on enabling, or waits for the language manager if that isn't initialised yet;
 * afterwards a changed colour setting repaints just its own role. Both ways end in RefreshColors,
 * which hands the two dictionaries to the same template.
 */
#include "settings/color_setting_responder.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "settings/setting_fields.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

template <class Graphics>
void Paint(const Graphics& graphicsByRole, MurkwellColorTypeEnum role) {
    const auto* graphics = graphicsByRole.Find(role);
    // A role may have images but no texts, or neither, so a missing entry is normal.
    if (!graphics) return;
    const Colour colour = ColourOf(role);
    for (const auto& graphic : *graphics) graphic->SetColour(colour);
}

} // namespace

void ColorSettingResponder::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &ColorSettingResponder::OnSettingChanged);
    LanguageManager& languages = *Game().LanguageManager;
    // The first screens show before the settings have been read.
    languages.IsInit ? RefreshAll() : Listen(languages.OnInit, &ColorSettingResponder::RefreshAll);
}

void ColorSettingResponder::RefreshAll() {
    // The loop relies on the roles running from 0 without gaps up to DISABLED; one added after it
    // would be left out.
    for (int role = 0; role <= static_cast<int>(MurkwellColorTypeEnum::DISABLED); ++role) {
        RefreshColors(static_cast<MurkwellColorTypeEnum>(role));
    }
}

void ColorSettingResponder::OnSettingChanged(SettingType settingType) {
    if (IsColour(settingType)) RefreshColors(LanguageManager::GetColorTypeEnumFromSettingType(settingType));
}

void ColorSettingResponder::RefreshColors(MurkwellColorTypeEnum role) {
    Paint(images, role);
    Paint(text, role);
}

void ColorSettingResponder::Describe(TypeBuilder<ColorSettingResponder>& type) {
    type.Base<Component>();
    type.Fields<&ColorSettingResponder::images, &ColorSettingResponder::text>();
}

} // namespace murkwell
