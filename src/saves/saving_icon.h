#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace engine {
class CanvasGroup;
}

namespace murkwell {

// Can be seen while the game is being saved, and a moment longer.
class SavingIcon final : public Component {
public:
    static void Describe(TypeBuilder<SavingIcon>& type);

private:
    void OnCreated() override;
    void ShowSpinner();
    void HideSpinner();

    Ref<CanvasGroup> canvasGroup;
    Tween fadeTween;
};

} // namespace murkwell
