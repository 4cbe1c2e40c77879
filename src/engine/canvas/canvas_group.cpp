/*
 * Holds the alpha, interactable and raycast values of a group and tells those concerned when they
 * change. The canvas reads alpha and raycast blocking when it refreshes its scopes, so a mark is
 * enough for them; selectables are told directly to refresh their state.
 */
#include "engine/canvas/canvas_group.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/selectable.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void CanvasGroup::SetAlpha(float newAlpha) {
    if (alpha == newAlpha) return;
    alpha = newAlpha;
    MarkValuesChanged();
}

void CanvasGroup::SetInteractable(bool interactable) {
    if (isInteractable == interactable) return;
    isInteractable = interactable;
    TellSelectables();
}

void CanvasGroup::TellSelectables() {
    if (!object) return;
    for (const auto& selectable : object->GetAllInChildren<Selectable>()) selectable->RefreshState();
}

void CanvasGroup::SetBlocksRaycasts(bool blocks) {
    if (blocksRaycasts == blocks) return;
    blocksRaycasts = blocks;
    MarkValuesChanged();
}

bool CanvasGroup::IsInteractable(const SceneObject& object) {
    // Starts at the object itself. One closed group anywhere above is enough, whatever the nearer
    // ones say.
    for (const SceneObject* at = &object; at; at = at->Parent().Get()) {
        const RectTransform* here = RectTransform::Of(at);
        if (here && here->neighbours.group && !here->neighbours.group->isInteractable) return false;
    }
    return true;
}

void CanvasGroup::MarkValuesChanged() {
    if (const RectTransform* rectangle = RectTransform::Of(object.Get())) Canvas::MarkScopesChanged(*rectangle);
}

void CanvasGroup::OnEnabled() { Join(this); }
void CanvasGroup::OnDisabled() { Join(nullptr); }

void CanvasGroup::OnFieldsAnimated() {
    // Animation has set the fields without the setters, and which ones isn't known here, so both
    // sides are told.
    MarkValuesChanged();
    TellSelectables();
}

void CanvasGroup::Join(CanvasGroup* group) {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    if (!rectangle) return;
    rectangle->neighbours.group = group;
    // A group coming or going adds or removes a scope, so new values aren't enough: the tree must
    // be collected again.
    Canvas::MarkTreeChanged(*rectangle);
    // A group that allows interaction makes no difference to selectables by coming or going.
    if (!isInteractable) TellSelectables();
}

void CanvasGroup::Describe(TypeBuilder<CanvasGroup>& type) {
    type.Base<Component>();
    type.Fields<&CanvasGroup::alpha, &CanvasGroup::isInteractable, &CanvasGroup::blocksRaycasts>();
    type.Method<&CanvasGroup::SetInteractable>("SetInteractable");
}

} // namespace engine
