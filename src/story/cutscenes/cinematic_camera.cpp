/*
 * Flies a virtual camera along a dolly track, at once or after a wait, and keeps the fog centred
 * on it while it is enabled. The console command 'cam' finds a camera by id, switches off the one
 * it played before and starts the new one.
 */
#include "story/cutscenes/cinematic_camera.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "engine/async/waits.h"
#include "engine/cameras/dolly.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"

namespace murkwell {

void CinematicCamera::OnCreated() {
    dollyCart = object->Get<DollyCart>();
    virtualCamera = object->Get<engine::VirtualCamera>();
}

void CinematicCamera::Play(float speed, float delay) {
    dollyCart->position = 0;
    virtualCamera->SetEnabled(true);
    // With a delay the view changes at once but the cart waits at the start: 'cam 1 2 3' stands at
    // position 0 for 3 seconds and then moves at speed 2.
    dollyCart->speed = delay > 0 ? 0 : speed;
    if (delay > 0) StartRoutine(StartLater(speed, delay));
}

Routine CinematicCamera::StartLater(float speed, float delay) {
    co_await Seconds(delay);
    dollyCart->speed = speed;
}

void CinematicCamera::OnFrame() {
    // The fog centre is shared by the whole scene, so a camera that is switched off must not write
    // its position there.
    if (virtualCamera->IsEnabled()) Environment::fogCentre = {virtualCamera->Position(), 0};
}

void CinematicHelper::OnFirstFrame() {
    Console::Add(this, {{"cam", &CinematicHelper::PlayCam, 1, 3,
                         "'cam 1 2 3' plays camera '1' with a speed of 2 and a 3 second delay."}});
}

void CinematicHelper::PlayCam(const ConsoleArguments& arguments) {
    CustomDebug::EditorLog("Test");
    const std::string id = arguments.front().Text();
    const auto all = Scenes::FindAll<CinematicCamera>();
    const auto found = std::ranges::find_if(all, [&id](const auto& camera) { return camera->id == id; });
    // Leaves before prevCam is touched, so a wrong id does not stop the camera that is showing.
    if (found == all.end()) return CustomDebug::EditorLogError("No cam found with id " + id + ". Ignoring.");
    const float speed = NumberAt(arguments, 1), delay = NumberAt(arguments, 2);
    if (prevCam) prevCam->VirtualCamera()->SetEnabled(false);
    prevCam = *found;
    prevCam->Play(speed, delay);
}

void CinematicCamera::Describe(TypeBuilder<CinematicCamera>& type) {
    type.Base<Component>();
    type.Fields<&CinematicCamera::id>();
}
void CinematicHelper::Describe(TypeBuilder<CinematicHelper>& type) { type.Base<Component>(); }

} // namespace murkwell
