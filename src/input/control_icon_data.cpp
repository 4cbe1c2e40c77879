/*
 * Looks up control icons, copies the names of their sprites into them and describes the icon
 * assets for reflection. The names are fields of their own, so after a sprite is exchanged they
 * stay as they were until GenerateNames runs again.
 */
#include "input/control_icon_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void ControlIconData::TakeNames() {
    // Without a sprite the name is left as it is, not emptied.
    if (upSprite) upSpriteName = upSprite->name;
    if (downSprite) downSpriteName = downSprite->name;
}

const ControlIconData* ControlIconTable::Find(const Control& control) const { return controlIcons.Find(control); }

void ControlIconTable::GenerateNames() {
    // The icons are taken by reference, so the names land in the table and not in copies.
    for (auto& [control, icon] : controlIcons) icon.TakeNames();
}

void ControlIconData::Describe(TypeBuilder<ControlIconData>& type) {
    type.Fields<&ControlIconData::upSprite, &ControlIconData::downSprite, &ControlIconData::upSpriteName,
                &ControlIconData::downSpriteName>();
}

void BaseControlIconData::Describe(TypeBuilder<BaseControlIconData>& type) { type.Base<DataAsset>(); }

void ControlIconTable::Describe(TypeBuilder<ControlIconTable>& type) {
    type.Base<BaseControlIconData>();
    type.Fields<&ControlIconTable::controlIcons>();
}

void DeviceControlIconData::Describe(TypeBuilder<DeviceControlIconData>& type) { type.Base<ControlIconTable>(); }
void KeyboardControlIconData::Describe(TypeBuilder<KeyboardControlIconData>& type) {
    // The table of icons is described by the base; only what this class adds is listed.
    type.Base<ControlIconTable>();
    type.Fields<&KeyboardControlIconData::prints>();
}
void MouseControlIconData::Describe(TypeBuilder<MouseControlIconData>& type) { type.Base<ControlIconTable>(); }

void TouchSpecialIconData::Describe(TypeBuilder<TouchSpecialIconData>& type) {
    type.Base<BaseControlIconData>();
    type.Fields<&TouchSpecialIconData::controlIcons>();
}

} // namespace murkwell
