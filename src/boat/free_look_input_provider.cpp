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
    Listen(GameEvents::Instance->OnGameWindowToggled, &FreeLookInputProvider::OnGameWindowToggled);
}
void FreeLookInputProvider::OnFirstFrame() {
    CameraInput::Set(this, [this](const std::string& axis) { return GetAxisCustom(axis); });
    canMoveCamera = true;
    MurkwellInputManager& input = *GameManager::Instance->Input;
    cameraMoveAction = MakeShared<MurkwellPlayerActionTwoAxis>("Move Camera", input.Controls->CameraMove);
    input.AddActionListener({cameraMoveAction}, ActionLayer::BASE);
}

void FreeLookInputProvider::OnGameWindowToggled() {
    canMoveCamera = GameManager::Instance->UI->showingWindowTypes.empty();
}

float FreeLookInputProvider::GetAxisCustom(const std::string& axisName) const {
    const GameManager& game = *GameManager::Instance;
    if (game.IsPaused || !canMoveCamera || playerCamera->IsRecentering || game.UI->IsShowingRadialMenu) return 0;
    if (axisName == "Mouse X") return game.Input->GetValue(*cameraMoveAction).x;
    if (axisName == "Mouse Y") return game.Input->GetValue(*cameraMoveAction).y;
    return 0;
}

void FreeLookInputProvider::OnFrame() {
    const GameManager& game = *GameManager::Instance;
    if (game.IsPaused || !canMoveCamera || !playerCamera) return;
    if (game.Input->GetValue(*cameraMoveAction) != Vector2(0)) playerCamera->OnCameraMovePressUpdate();
}

void FreeLookInputProvider::Describe(TypeBuilder<FreeLookInputProvider>& type) {
    type.Base<Component>();
    type.Fields<&FreeLookInputProvider::playerCamera>();
}

} // namespace murkwell
