/*
 * Registers the fields of a tab's button and of the panel and tab pair; the behaviour lies in the
 * container that reads them, which picks the pictures and asks the query.
 */
#include "ui/tab_ui.h"

#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/reflection/type_builder.h"
#include "ui/tab_show_query.h"
#include "ui/tabbed_panel.h"

namespace murkwell {

void TabUI::Describe(TypeBuilder<TabUI>& type) {
    type.Base<Component>();
    type.Fields<&TabUI::button, &TabUI::tabShowQuery, &TabUI::selectedSprite, &TabUI::unselectedSprite,
                &TabUI::lockedSprite, &TabUI::tabImage, &TabUI::tabLocalizedString>();
}

void TabConfig::Describe(TypeBuilder<TabConfig>& type) { type.Fields<&TabConfig::panel, &TabConfig::tab>(); }

} // namespace murkwell
