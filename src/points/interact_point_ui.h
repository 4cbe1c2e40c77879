#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/render/material.h"
#include "engine/render/texture.h"
#include "engine/tweens/tween.h"
#include "points/poi_enums.h"

namespace engine {
class SpriteRenderer;
}

namespace murkwell {

class POI;

// The icon that floats over what the player can do something with. It also tells the controls on the screen of a phone.
class InteractPointUI final : public Component {
public:
    static inline bool showInteractIcon = true;

    struct Look {
        InteractPointType type = InteractPointType::UNAVAILABLE;
        Asset<Sprite> sprite;
    };

    Ref<SpriteRenderer> iconSpriteRenderer;
    Ref<SpriteRenderer> frameSpriteRenderer;
    Ref<SceneObject> container;
    Ref<SceneObject> subContainer; // rises and sinks
    Asset<Material> material;
    float appearY = 0; // heights of the part that rises
    float disappearY = 0;
    float fadeDurationSec = 0;
    Asset<Sprite> dockSprite, fishSprite, murkwellSprite, crabSprite;
    Asset<Sprite> inspectSprite, itemSprite, unavailableSprite, teleportAnchorSprite;

    void SetCurrentPOI(Ref<POI> poi, bool showIndicator);
    void Show(Ref<POI> poi);
    void Hide();
    void ShowInteractionIconOnly(Ref<POI> poi); // on the screen of a phone
    Look FindInteractionPointTypeAndSprite(const Ref<POI>& poi) const;
    Ref<SceneObject> GetContainer() const { return subContainer; }

    static void Describe(TypeBuilder<InteractPointUI>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;
    void OnLateFrame() override; // it faces the player

    void Fade(float to);
    void ApplyAnimation();
    void FinishHiding();
    static void TellOnScreenControls(bool isVisible, InteractPointType type);

    Asset<Material> materialCopy;
    Ref<POI> currentPOI;
    Tween fadeTween;
    float prop = 0; // 0 hidden, 1 shown
};

} // namespace murkwell
