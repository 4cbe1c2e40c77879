/*
 * Sets the mouse picture once, on creation, in a static that the whole game shares.
 */
#include "ui/custom_cursor_setter.h"

#include "engine/input/cursor.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void CustomCursorSetter::OnCreated() { Cursor::image = cursorTexture; }

void CustomCursorSetter::Describe(TypeBuilder<CustomCursorSetter>& type) {
    type.Base<Component>();
    type.Fields<&CustomCursorSetter::cursorTexture>();
}

} // namespace murkwell
