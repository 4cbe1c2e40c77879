/*
 * Declares the icon component: SetAbility chooses what is drawn, and the other public setters
 * change single layers of it.
 */
#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"

namespace murkwell {

class AbilityData;

// The picture of an ability, with its cooldown and whether it is on.
class AbilityIcon final : public Component {
public:
    void SetAbility(const Asset<AbilityData>& ability);
    void RefreshAbilityStateUI(bool active);
    // From 0 to 1, where 1 means ready.
    void UpdateCooldownFill(float fill) { cooldownFillIcon->SetFillAmount(fill); }
    void SetDisabledEntirely(bool disabled);

    static void Describe(TypeBuilder<AbilityIcon>& type);

private:
    void OnEnabled() override;
    void OnPlayerAbilityToggled(Asset<AbilityData> ability, bool active);
    // Passes a copy, because SetAbility takes a reference and would otherwise assign abilityData
    // to itself.
    void OnPlayerAbilitiesChanged() { SetAbility(Asset(abilityData)); }

    Ref<Image> icon;
    Ref<Image> cooldownFillIcon;
    Ref<SceneObject> disabledLayer;
    Ref<Image> activeIcon;
    Asset<Sprite> activeSprite;
    Asset<Sprite> inactiveSprite;
    // Null until the first SetAbility.
    Asset<AbilityData> abilityData;
};

} // namespace murkwell
