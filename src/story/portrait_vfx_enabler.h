#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/scene_object.h"

namespace murkwell {

// Lets scripts switch the effects of a portrait with "TogglePortraitVFX". The portrait shown last has the word.
class PortraitVFXEnabler final : public Component {
public:
    std::vector<Ref<SceneObject>> portraitVFX;

    static void Describe(TypeBuilder<PortraitVFXEnabler>& type);

private:
    void OnCreated() override;
    void TogglePortraitVFX(bool enabled);
};

} // namespace murkwell
