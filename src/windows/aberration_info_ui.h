#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"

namespace murkwell {

class BasicButtonWrapper;
class FishItemData;

// A small picture on a page of the encyclopaedia that leads to a related species.
class AberrationInfoUI final : public Component {
public:
    Ref<murkwell::BasicButtonWrapper> BasicButtonWrapper;

    void SetData(const FishItemData& aberrationFishItemData);

    static void Describe(TypeBuilder<AberrationInfoUI>& type);

private:
    Colour itemImageColorIdentified;
    Colour itemImageColorUnidentified;
    Ref<Image> aberrationImage;
    Ref<Image> questionMarkImage;
    Asset<Sprite> aberratedQuestionMarkSprite;
    Asset<Sprite> regularQuestionMarkSprite;
};

} // namespace murkwell
