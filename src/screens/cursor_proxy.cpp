/*
 * Describes the grid cursor to the reflection as a Component with its border image, its square and
 * its position, the same position that GetPosition hands out.
 */
#include "screens/cursor_proxy.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void CursorProxy::MoveTo(const Vector3& /*position*/) {}
void CursorProxy::Show() {}
void CursorProxy::Hide() {}
void CursorProxy::UpdateCursorBorder() {}
void CursorProxy::UpdateShouldShowCursor() {}
void CursorProxy::WaitForTooltip() {}
void CursorProxy::HandleTooltipLayoutFinished() {}
void CursorProxy::BlockUpdateInputLocationUntilNextTouch() {}

void CursorProxy::Describe(TypeBuilder<CursorProxy>& type) {
    type.Base<Component>();
    type.Fields<&CursorProxy::cursorBorderImage, &CursorProxy::cursorSquare, &CursorProxy::cursorPos>();
}

} // namespace murkwell
