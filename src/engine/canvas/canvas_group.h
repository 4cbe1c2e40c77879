#pragma once

#include "engine/objects/component.h"

namespace engine {

// Fades everything below it and closes it to pointers and to the player. Groups above it count too.
class CanvasGroup final : public Component {
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float newAlpha);
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool interactable);
    bool BlocksRaycasts() const { return blocksRaycasts; }
    void SetBlocksRaycasts(bool blocks); // else pointers pass through to what lies behind

    // Whether all groups around the object let the player use it.
    static bool IsInteractable(const SceneObject& object);

    static void Describe(TypeBuilder<CanvasGroup>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsAnimated() override;
    void Join(CanvasGroup* group);
    void MarkValuesChanged();
    void TellSelectables();

    float alpha = 1;
    bool isInteractable = true;
    bool blocksRaycasts = true;
};

} // namespace engine
