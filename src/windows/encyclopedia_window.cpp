/*
 * Registers two types for reflection: the window, which adds no fields to PopupWindow, and the
 * config asset with its strings and icons for zones.
 */
#include "windows/encyclopedia_window.h"

#include "engine/reflection/type_builder.h"
#include "windows/encyclopedia_config.h"

namespace murkwell {

void EncyclopediaWindow::Describe(TypeBuilder<EncyclopediaWindow>& type) { type.Base<PopupWindow>(); }

void EncyclopediaConfig::Describe(TypeBuilder<EncyclopediaConfig>& type) {
    type.Base<DataAsset>();
    type.Fields<&EncyclopediaConfig::zoneStrings, &EncyclopediaConfig::zoneIconSprites>();
}

} // namespace murkwell
