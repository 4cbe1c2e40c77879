/*
 * Moves one frame over the object that has the focus. SetFocusObject records and selects the
 * target, OnFrame then places and shows the frame, and ClearFocusObject hides it again.
 */
#include "ui/ui_focus_object.h"

#include "core/game_manager.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/selectable.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

void UIFocusObject::OnEnabled() {
    // The first one enabled keeps the place; OnDisabled gives it up only if this object holds it.
    if (!Game().UIFocusObject) Game().UIFocusObject = this;
}

void UIFocusObject::OnDisabled() {
    const auto game = GameManager::Instance;
    if (game && game->UIFocusObject.Get() == this) game->UIFocusObject = nullptr;
}

void UIFocusObject::SetFocusObject(const Ref<SceneObject>& target, bool delay) {
    targetObject = target;
    hasTargetObject = true;
    delayForOneFrame = delay;
    const auto grids = Game().GridManager;
    if (grids && grids->cursorProxy) grids->cursorProxy->Hide();
    if (const auto selectable = target->Get<Selectable>()) selectable->Select();
}

void UIFocusObject::ClearFocusObject(const Ref<SceneObject>& target, bool force) {
    if (!force && target != targetObject) return;
    container->object->SetActive(false);
    targetObject = nullptr;
    hasTargetObject = false;
}

void UIFocusObject::OnFrame() {
    if (!hasTargetObject) return;
    // The flag is still set but the reference is empty, so the target has gone away and the frame
    // must go too.
    if (!targetObject) return ClearFocusObject({}, true);
    // Something in front has the player's attention. The frame comes back with the target.
    if (!CanvasGroup::IsInteractable(*targetObject)) return container->object->SetActive(false);
    // Read and cleared in one step: with a delay the first pass only places the frame, and the
    // next one shows it.
    const bool isDelayed = std::exchange(delayForOneFrame, false);
    const RectTransform* target = RectTransform::Of(targetObject.Get());
    if (!target) return;
    PlaceOn(*target);
    if (!isDelayed && !Input().IsUsingTouchInput()) container->object->SetActive(true);
}

void UIFocusObject::PlaceOn(const RectTransform& target) {
    const Vector4 area = target.AreaOnScreen();
    // x, y and z, w are opposite corners: an area of 100, 200, 300, 260 puts the centre at 200,
    // 230.
    container->SetPosition({(area.x + area.z) / 2, (area.y + area.w) / 2, 0});
    container->SetSize({target.Width(), target.Height()});
}

void UIFocusObject::Describe(TypeBuilder<UIFocusObject>& type) {
    type.Base<Component>();
    type.Fields<&UIFocusObject::container>();
    type.Property<&UIFocusObject::targetObject>("targetObject");
}

} // namespace murkwell
