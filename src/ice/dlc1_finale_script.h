#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
class ImpulseSource;
class Renderer;
} // namespace engine

namespace murkwell {

class HarvestPOI;
class VibrationData;

// What the giant's last scene does besides its pictures. Later games begin with how it ended.
class DLC1FinaleScript final : public Component {
public:
    std::vector<Ref<Renderer>> meshRenderers; // the ice around the giant
    float destinationOpacity = 1;
    float opacityChangeDuration = 0; // seconds
    Ref<SceneObject> regularHead, cinematicHead;
    Ref<Animator> animator;
    Ref<HarvestPOI> harvestPOI;
    Asset<VibrationData> vibrationType1, vibrationType2, vibrationType3;
    std::vector<Ref<ImpulseSource>> cameraShakes;

    // From the timeline.
    void MakeIceOpaque();
    void AddStock();
    void SetIceOpacity(float opacity);
    void SkipToFinalState();
    void OnVibrationType1SignalReceived();
    void OnVibrationType2SignalReceived();
    void OnVibrationType3SignalReceived();
    void OnCameraShake1SignalReceived();
    void OnCameraShake2SignalReceived();
    void OnCameraShake3SignalReceived();

    static void Describe(TypeBuilder<DLC1FinaleScript>& type);

private:
    void OnCreated() override;
    void OnGameLoaded();
    void ShakeCamera(int number); // from 1 on
};

} // namespace murkwell
