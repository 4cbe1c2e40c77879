/*
 * Lays touch controls over elements of the game's screens, which are found by ID. The bridge puts
 * itself on the game manager when created, and a finder looks up its element there when enabled.
 */
#include "input/touch/ui_elements.h"

#include "core/game_manager.h"
#include "engine/canvas/canvas.h"
#include "engine/input/touch_controls.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// A newer bridge replaces the earlier one, so finders enabled afterwards ask the newer.
void UIElementBridge::OnCreated() { Game().UIElementBridge = this; }

// The elements of the last game are gone.
void UIElementFinder::OnEnabled() {
    const auto control = object->Get<TouchControl>();
    const auto bridge = Game().UIElementBridge;
    // A control that still has its references keeps them. Without a bridge nothing is changed, and
    // the next enabling tries again.
    if (control->HasReferences() || !bridge) return;
    if (const auto element = bridge->GetElementByID(elementID))
        control->SetRectangle(element, Canvas::Around(*element));
}

void UIElementBridge::Describe(TypeBuilder<UIElementBridge>& type) {
    type.Base<Component>();
    type.Fields<&UIElementBridge::mappedUIElements>();
}

void UIElementFinder::Describe(TypeBuilder<UIElementFinder>& type) {
    type.Base<Component>();
    type.Fields<&UIElementFinder::elementID>();
}

} // namespace murkwell
