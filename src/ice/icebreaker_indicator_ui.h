#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class Image;
}

namespace murkwell {

// Shows whether the boat has its icebreaker.
class IcebreakerIndicatorUI final : public Component {
public:
    Ref<Image> image;

    static void Describe(TypeBuilder<IcebreakerIndicatorUI>& type);

private:
    void OnEnabled() override;
    void Refresh();
};

} // namespace murkwell
