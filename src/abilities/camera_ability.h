#pragma once

#include "abilities/ability.h"
#include "platform/screenshot_strategy.h"

namespace engine {
class AudioSource;
class Camera;
class CameraBrain;
class VirtualCamera;
} // namespace engine

namespace murkwell {

class MurkwellPlayerActionAxis;
class MurkwellPlayerActionBase;

// Stops the game and lets the player move a camera around the boat, to take pictures.
class CameraAbility final : public Ability {
public:
    bool isTakingPhoto = false;

    void Init() override;
    bool Activate() override; // once more ends it
    void Deactivate() override;
    void ResetCamera(); // to its own lens

    static void Describe(TypeBuilder<CameraAbility>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDestroyed() override;

    void MakeActions();
    std::vector<Shared<MurkwellPlayerActionBase>> Actions() const;
    void OnToggleOverlayPressComplete();
    void OnTakePhotoPressComplete();
    void PutAway();
    Routine DoTakePhoto();

    void ShowCanvases(bool inPhotoMode);
    void DrawInteractionMarkers(bool draw);
    void MoveCamera(float seconds);
    void TurnLens(float seconds);
    void RestrictMovement();

    Ref<VirtualCamera> abilityCamera; // its parent is the middle of where it can go
    float panSensitivity = 0;         // metres a second
    float rollSensitivity = 0;        // degrees a second
    float minRoll = 0;
    float maxRoll = 0;
    float zoomSensitivity = 0; // degrees a second
    float minZoom = 0;         // as a field of view
    float maxZoom = 0;
    Ref<AudioSource> audioSource; // is heard while all others are paused
    Asset<AudioClip> activateClip;
    Asset<AudioClip> deactivateClip;
    std::vector<Asset<AudioClip>> takePhotoClips;

    Ref<Camera> mainCamera;
    Ref<CameraBrain> brain;
    Shared<MurkwellPlayerActionAxis> cameraRelativeXAction;
    Shared<MurkwellPlayerActionAxis> cameraRelativeZAction;
    Shared<MurkwellPlayerActionAxis> cameraAbsoluteYAction; // up is negative
    Shared<MurkwellPlayerActionAxis> cameraRollAction;
    Shared<MurkwellPlayerActionAxis> cameraZoomAction;
    Shared<MurkwellPlayerActionPress> toggleOverlayAction;
    Shared<MurkwellPlayerActionPress> takePhotoAction;
    Shared<MurkwellPlayerActionPress> altBackAction;
    bool shouldShowOverlay = true;
    Shared<IScreenshotStrategy> screenshotStrategy;
    float defaultDutch = 0; // the lens's roll
    float defaultFOV = 0;
};

} // namespace murkwell
