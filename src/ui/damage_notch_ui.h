#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"

namespace murkwell {

// A row of notches, as long as the damage that the hull can take and filled by the damage that it has.
class DamageNotchUI final : public Component {
public:
    std::vector<Ref<Image>> notchImages;
    Asset<Sprite> filledImage;
    Asset<Sprite> emptyImage;

    static void Describe(TypeBuilder<DamageNotchUI>& type);

private:
    void OnEnabled() override;
    void Refresh();
};

} // namespace murkwell
