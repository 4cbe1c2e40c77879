#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"

namespace engine {
class AudioSource;
}

namespace murkwell {

// Grows with the distance from the camera, so that it is seen from afar too.
class DistanceScaler final : public Component {
public:
    float scale = 0.1f; // a metre

    static void Describe(TypeBuilder<DistanceScaler>& type);

private:
    void OnFrame() override;
};

class ConstantlyRotateOnY final : public Component {
public:
    float rotateSpeed = 5; // degrees a second
    bool counterClockwise = false;

    static void Describe(TypeBuilder<ConstantlyRotateOnY>& type);

private:
    void OnFrame() override;
};

class Dog final : public Component {
public:
    std::vector<Asset<AudioClip>> barkClips;
    Ref<AudioSource> audioSource;

    void Bark(); // its animation says when

    static void Describe(TypeBuilder<Dog>& type);
};

} // namespace murkwell
