/*
 * The player's camera control reaches the cameras in two ways. A callback set on the first frame
 * answers when an axis is asked for, and OnFrame tells the player camera that there is input,
 * which ends a recentering. Both stop while the game is paused or a window is open, which
 * canMoveCamera keeps track of.
 */
#include "boat/free_look_input_provider.h"

#include "boat/player_camera.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/cameras/camera_axis.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

void FreeLookInputProvider::OnEnabled() {
    Listen(Events().OnGameWindowToggled, &FreeLookInputProvider::OnGameWindowToggled);
}
void FreeLookInputProvider::OnFirstFrame() {
    CameraInput::Set(this, [this](const std::string& axis) { return GetAxisCustom(axis); });
    canMoveCamera = true;
    MurkwellInputManager& input = Input();
    cameraMoveAction = MakeShared<MurkwellPlayerActionTwoAxis>("Move Camera", input.Controls->CameraMove);
    photoCameraMoveAction = MakeShared<MurkwellPlayerActionTwoAxis>("Move Camera", input.Controls->CameraMove);
    // The same control is bound to two actions, one for each layer, so the camera turns in
    // ordinary play and in photo mode alike.
    input.AddActionListener({cameraMoveAction}, ActionLayer::BASE);
    input.AddActionListener({photoCameraMoveAction}, ActionLayer::PHOTO_MODE);
}

void FreeLookInputProvider::OnGameWindowToggled() { canMoveCamera = Screens().showingWindowTypes.empty(); }

Vector2 FreeLookInputProvider::Wanted() const {
    const MurkwellInputManager& input = Input();
    return input.GetValue(*cameraMoveAction) + input.GetValue(*photoCameraMoveAction); // one of them is live
}

float FreeLookInputProvider::GetAxisCustom(const std::string& axisName) const {
    // During a recentering the axes read 0, so the input doesn't pull against it.
    if (Game().IsPaused || !canMoveCamera || playerCamera->IsRecentering || Screens().IsShowingRadialMenu) return 0;
    if (axisName == "Mouse X") return Wanted().x;
    if (axisName == "Mouse Y") return Wanted().y;
    return 0;
}

void FreeLookInputProvider::OnFrame() {
    // Recentering isn't tested here, unlike in GetAxisCustom: input has to get through to end it,
    // and then the axes answer again.
    if (Game().IsPaused || !canMoveCamera || !playerCamera) return;
    if (Wanted() != Vector2(0)) playerCamera->OnCameraMovePressUpdate();
}

void FreeLookInputProvider::Describe(TypeBuilder<FreeLookInputProvider>& type) {
    type.Base<Component>();
    type.Fields<&FreeLookInputProvider::playerCamera>();
}

} // namespace murkwell
