#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"
#include "engine/tweens/tween.h"
#include "settings/settings_enums.h"

namespace engine {
class Animator;
}

namespace murkwell {

class Ability;
class AbilityData;
class SpatialItemData;

// The number of things in the trawl net, beside a picture of what the net is for.
class ItemCounterUI final : public Component {
public:
    void SetCount(int count, bool pulse);
    void RefreshSprites();

    static void Describe(TypeBuilder<ItemCounterUI>& type);

private:
    void OnEnabled() override;
    void OnSettingChanged(SettingType setting);
    void UpdateColor();

    Ref<Image> image;
    Ref<Animator> animator;
    Ref<Text> itemCountText;
    Ref<Image> animatedObjectImage;
    Asset<Sprite> fishIcon;
    Asset<Sprite> materialIcon;
    Asset<Sprite> oozeIcon;
    Asset<SpatialItemData> oozeNet;
    Asset<SpatialItemData> materialNet;
};

// Slides in from the side while the trawl net is out.
class TrawlActiveTab final : public Component {
public:
    void Toggle(bool show);

    static void Describe(TypeBuilder<TrawlActiveTab>& type);

private:
    void OnEnabled() override;
    void FetchAbility(); // the boat may come later than the screens
    void OnPlayerAbilityToggled(Asset<AbilityData> toggled, bool enabled);
    void OnGameWindowToggled();
    void OnItemCountChanged(int count);
    void RefreshItemCount(bool pulse);
    void PutAside(bool aside);
    void FinishHiding();

    Ref<RectTransform> container;
    Asset<AbilityData> abilityData;
    Ref<ItemCounterUI> itemCounterUI;
    Ref<Ability> trawlAbility;
    Tween tween;
};

} // namespace murkwell
