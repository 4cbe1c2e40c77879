#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ImpulseSource;
class VirtualCamera;
} // namespace engine

namespace murkwell {

// Lets a camera follow the boat as soon as there is one.
class CameraSetFollowPlayer final : public Component {
public:
    Ref<VirtualCamera> virtualCamera;

    static void Describe(TypeBuilder<CameraSetFollowPlayer>& type);

private:
    void OnFrame() override;
};

// Lets a camera look at the boat as soon as there is one.
class VCamLookAtPlayer final : public Component {
public:
    Ref<VirtualCamera> virtualCamera;

    static void Describe(TypeBuilder<VCamLookAtPlayer>& type);

private:
    void OnFrame() override;
};

// Shakes the camera when an animation says so.
class AnimationImpulseListener final : public Component {
public:
    std::vector<Ref<ImpulseSource>> impulses;

    void GenerateImpulse(int index);

    static void Describe(TypeBuilder<AnimationImpulseListener>& type);
};

} // namespace murkwell
