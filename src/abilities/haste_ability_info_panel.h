/*
 * Declares a gauge whose references and fade time come from reflected fields, while the boost, the
 * tween and the shown state are kept at run time.
 */
#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "settings/settings_enums.h"

namespace engine {
class Animator;
class CanvasGroup;
} // namespace engine

namespace murkwell {

class AbilityData;
class BoostAbility;

// How hot the boost is, while it is selected.
class HasteAbilityInfoPanel final : public Component {
public:
    static void Describe(TypeBuilder<HasteAbilityInfoPanel>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    bool FetchAbility();
    void OnPlayerAbilityRegistered(Asset<AbilityData> ability);
    void OnPlayerAbilitySelected(Asset<AbilityData> ability);
    void OnBurnExceeded();
    void OnSettingChanged(SettingType setting);
    void TintFlame();
    void Toggle(bool show);
    void FinishHiding();

    Asset<AbilityData> hasteAbilityData;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> container;
    Ref<Image> fill;
    Ref<Animator> animator;
    Ref<Image> animatedFlameIcon;
    float animateDurationSec = 0.35f;

    // Null until the boost has registered, so OnFrame checks it before reading the burn.
    Ref<BoostAbility> hasteAbility;
    Tween fadeTween;
    // The state last asked for, not what is visible: it turns false when the fade-out starts,
    // while the container is still active.
    bool isShowing = false;
};

} // namespace murkwell
