#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"

namespace murkwell {

class AbilityData;

// One ability of the radial menu.
class AbilityRadialWedge final : public Component {
public:
    Asset<murkwell::AbilityData> AbilityData;

    void LayOutButton(int numSegments);
    void SetHighlighted(bool highlighted);
    void RefreshAttentionCallout();

    static void Describe(TypeBuilder<AbilityRadialWedge>& type);

private:
    void OnEnabled() override; // each time the menu opens

    Ref<Image> image;
    Asset<Sprite> lockedSprite;
    int index = 0;    // clockwise from the top
    float radius = 0; // canvas units from the middle
    Ref<SceneObject> attentionCallout;
    bool isAbilityUnlocked = false;
};

} // namespace murkwell
