#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace engine {
class AudioSource;
}

namespace murkwell {

// Holds what lives in the sound still for some days, once a talk has switched it on. Saves keep until when.
class BanishMachine final : public Component {
public:
    void ActivateBanishMachine(); // or lets it run on from now
    void ToggleBanishMachine(bool enabled);

    static void Describe(TypeBuilder<BanishMachine>& type);

private:
    void OnFirstFrame() override;
    void OnFrame() override;

    std::vector<Ref<SceneObject>> toggleObjects; // shown while it runs
    Ref<AudioSource> audioSource;
    float volumeMax = 0;
    float volumeFadeTime = 0;

    bool isBanishMachineActive = false;
    Tween fade;
};

} // namespace murkwell
