/*
 * Fills a row's title and tooltip once, at creation. Each text first passes through
 * OnThisPlatform, which prefers the platform's replacement, and the results go to the label and
 * the tooltip requester.
 */
#include "settings/settings_row.h"

#include "engine/reflection/type_builder.h"
#include "texts/sku_specific_localized_string.h"
#include "ui/tooltips/tooltip_requester.h"

namespace murkwell {
namespace {

LocalisedString OnThisPlatform(const LocalisedString& text, const Ref<SKUSpecificLocalizedString>& replacement) {
    // The row's own text stays when there is no replacement object or when that has no override to
    // give.
    return replacement ? replacement->GetStringOverride().value_or(text) : text;
}

} // namespace

void SettingsRow::OnCreated() {
    const LocalisedString title = OnThisPlatform(localizedString, SKUSpecificLocalizedTitleString);
    const LocalisedString description = OnThisPlatform(tooltipDescriptionString, SKUSpecificLocalizedDescriptionString);
    localizedStringField->SetReference(title);
    // Tests the text after replacement, so an override can give a tooltip to a row that had no
    // description of its own.
    const bool hasTooltip = showTooltip && !description.IsEmpty();
    if (hasTooltip) {
        textTooltipRequester->localizedTitleKey = title;
        textTooltipRequester->localizedDescriptionKey = description;
    }
    // Set in both cases, so a row without a tooltip has its requester switched off, whatever it
    // was before.
    textTooltipRequester->SetEnabled(hasTooltip);
}

void SettingsRow::Describe(TypeBuilder<SettingsRow>& type) {
    type.Base<Component>();
    type.Fields<&SettingsRow::localizedString, &SettingsRow::tooltipDescriptionString,
                &SettingsRow::SKUSpecificLocalizedTitleString, &SettingsRow::SKUSpecificLocalizedDescriptionString,
                &SettingsRow::localizedStringField, &SettingsRow::textTooltipRequester, &SettingsRow::showTooltip>();
}

void SettingsUIComponentEventNotifier::Describe(TypeBuilder<SettingsUIComponentEventNotifier>& type) {
    type.Base<Component>();
    type.Fields<
        &SettingsUIComponentEventNotifier::OnComponentSubmitted, &SettingsUIComponentEventNotifier::OnComponentSelected,
        &SettingsUIComponentEventNotifier::OnPointerEntered, &SettingsUIComponentEventNotifier::OnPointerExited>();
}

} // namespace murkwell
