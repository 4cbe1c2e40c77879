#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"
#include "items/item_enums.h"

namespace murkwell {

class HarvestTypeTagConfig;

// A coloured tag that names a kind of catch, with a mark when it takes advanced equipment.
class HarvestableTypeTagUI final : public Component {
public:
    Ref<LocalisedText> localizedString;
    Ref<Text> textField;
    Ref<Image> tagImage;
    Ref<SceneObject> advancedTypeIcon;
    Asset<HarvestTypeTagConfig> harvestTypeTagConfig;

    void Init(HarvestableType harvestableType, bool isAdvancedType);
    void SetAdvancedState(bool isAdvancedType);

    static void Describe(TypeBuilder<HarvestableTypeTagUI>& type);
};

} // namespace murkwell
