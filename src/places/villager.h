#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class DollyTrack;
}

namespace murkwell {

// Walks along a closed track by day. At nightfall it goes on to where that begins, and sleeps there.
class Villager final : public Component {
public:
    Ref<DollyTrack> track;
    Ref<SceneObject> figure; // hidden at home
    float position = 0;      // metres from the start
    float speed = 0.9f;      // metres a second

    static void Describe(TypeBuilder<Villager>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
};

} // namespace murkwell
