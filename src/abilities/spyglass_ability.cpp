/*
 * Swaps the camera around the boat for a spyglass camera and reports the harvest spot nearest to
 * the centre of the view to the UI. The viewing direction is handed over both ways, so the player
 * goes on looking the same way. While active, each frame casts ahead, picks one visible spot and
 * tells the UI only when it differs from the last.
 */
#include "abilities/spyglass_ability.h"

#include <glm/geometric.hpp>
#include <limits>

#include "abilities/spyglass_ui.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/input/cursor.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "input/murkwell_input_manager.h"
#include "platform/chroma_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr std::size_t mostSeen = 100;
constexpr float firstVerticalAngle = 0.5f; // degrees below the horizon

} // namespace

void SpyglassAbility::Init() {
    Ability::Init();
    spyglassVCam->SetEnabled(false);
}

// The spyglass turns from the boat's heading. So does the camera around the boat, unless it keeps its own.
float SpyglassAbility::TurnBetweenCameras() const {
    // With the boat heading 90 and a world-bound camera at 120, the spyglass starts at 30. On the
    // way back, 30 - (-90) gives 120 again.
    return playerVCam->binding == CameraBinding::WORLD ? -Game().Player->transform->EulerAngles().y : 0;
}

bool SpyglassAbility::Activate() {
    CustomDebug::EditorLog("[SpyglassAbility] Activate()");
    if (isActive) {
        Deactivate();
        return false;
    }
    isActive = true;
    spyglassVCam->vertical.value = firstVerticalAngle;
    // Set before the camera is enabled, so that it does not start from the direction of its last
    // use.
    spyglassVCam->horizontal.value = AngleTo(0, playerVCam->horizontal.value + TurnBetweenCameras());
    spyglassVCam->SetEnabled(true);
    const bool didActivate = Ability::Activate();
    if (!Input().IsUsingController()) Cursor::lock = CursorLock::LOCKED;
    ShowLights(MurkwellChromaAnimation::SPYGLASS);
    return didActivate;
}

void SpyglassAbility::Deactivate() {
    // Without this check a call while inactive would overwrite the player's camera angle with an
    // old one from the spyglass.
    if (isActive) {
        spyglassVCam->SetEnabled(false);
        // Uses the heading of this moment, so turns the boat made meanwhile are accounted for.
        playerVCam->horizontal.value = AngleTo(0, spyglassVCam->horizontal.value - TurnBetweenCameras());
        Input().RefreshCursorLockState();
        ShowLights(MurkwellChromaAnimation::SAILING);
        // Clears the spot in the UI, since OnFrame no longer does so once inactive.
        Focus({});
    }
    Ability::Deactivate();
}

void SpyglassAbility::OnFrame() {
    if (!isActive) return;
    if (!cameraRef) cameraRef = Camera::Main();
    if (cameraRef) Focus(FindFocusedSpot());
}

void SpyglassAbility::Focus(const Ref<HarvestPOI>& spot) {
    if (spot == previousPOI) return;
    previousPOI = spot;
    Screens().spyglassUI->SetFocusedHarvestPOI(spot);
}

Ref<HarvestPOI> SpyglassAbility::FindFocusedSpot() {
    const Vector3 ahead = cameraRef->transform->Forward();
    Physics::CastAll({spyglassVCam->Position(), ahead, maxRange, spyglassLayerMask}, hits, mostSeen);
    float best = std::numeric_limits<float>::infinity();
    Ref<HarvestPOI> focused;
    for (const RayHit& hit : hits) {
        // The collider hit may sit on a child of the spot's object.
        const auto spot = hit.collider->object->GetInParents<HarvestPOI>(true);
        if (!spot) continue;
        const float angle = AngleBetween(spot->Position() - spyglassVCam->Position(), ahead);
        // With maxAngle 4, spots at 5, 3 and 2 degrees leave the one at 2, in whatever order they
        // are hit. The ray for sight comes last, so it is cast only for a spot that would win.
        if (angle >= best || angle >= maxAngle || !IsInSight(*spot)) continue;
        best = angle;
        focused = spot;
    }
    return focused;
}

bool SpyglassAbility::IsInSight(const HarvestPOI& spot) const {
    const Vector3 way = spot.Position() - spyglassVCam->Position();
    const float distance = glm::length(way);
    // The ray ends at the spot, so things behind it do not hide it. At distance 0 there is no
    // direction to cast in, and the spot counts as seen.
    return distance == 0 || !Physics::Cast({spyglassVCam->Position(), way, distance, obscuredLayerMask, false});
}

void SpyglassAbility::Describe(TypeBuilder<SpyglassAbility>& type) {
    using Me = SpyglassAbility;
    type.Base<Ability>();
    type.Fields<&Me::spyglassVCam, &Me::playerVCam, &Me::spyglassLayerMask, &Me::obscuredLayerMask, &Me::maxRange,
                &Me::maxAngle>();
}

} // namespace murkwell
