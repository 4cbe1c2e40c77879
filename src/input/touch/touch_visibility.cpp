/*
 * Shows, hides or moves parts of the screen to suit touch controls, the state of play or the
 * active action layer. Classes derived from FingerSwitch share one path: the base asks for the
 * state when enabled and on input changes, then hands the answer to their Switch. The rest read
 * the state once, when enabled or on the first frame, or follow the layer event.
 */
#include "input/touch/touch_visibility.h"

#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/canvas/rect_transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"

namespace murkwell {

void InGameDisabler::OnEnabled() {
    // The state is read only here: a game that starts or stops later leaves the target as it is
    // until this is enabled again.
    if (_target) _target->SetActive(!Game().IsPlaying);
}

void FingerSwitch::OnEnabled() {
    Listen(Input().OnInputChanged, &FingerSwitch::OnInputChanged);
    // Listening alone would leave things unset until the first input change, so the present state
    // is applied at once.
    Switch(OnScreenControlManager::IsInUse());
}

void FingerSwitch::OnInputChanged() { Switch(Input().IsUsingTouchInput() && OnScreenControlManager::IsInUse()); }

void ControlPromptHider::Switch(bool forFingers) {
    if (controlPrompt) controlPrompt->SetActive(!forFingers);
    if (touchControl) touchControl->SetActive(forFingers);
}

void FingerPlace::OnCreated() {
    const auto& rectangle = static_cast<RectTransform&>(*transform);
    // Must be read before the first Switch, which overwrites both values. Only the minimum is
    // kept, so this counts on anchors that meet in one point, as Switch sets them.
    usualAnchor = rectangle.AnchorMin();
    usualPosition = rectangle.AnchoredPosition();
}

void FingerPlace::Switch(bool forFingers) {
    auto& rectangle = static_cast<RectTransform&>(*transform);
    const Vector2 place = forFingers ? anchor : usualAnchor;
    rectangle.SetAnchors(place, place);
    rectangle.SetAnchoredPosition(forFingers ? position : usualPosition);
}

void PlayerInventoryButtonVisibility::OnCreated() {
    ApplicationEvents::Instance->OnInputActionLayerChanged.Add(
        this, &PlayerInventoryButtonVisibility::OnInputActionLayerChanged);
    PlayerInventoryContainer->SetActive(false);
}

void PlayerInventoryButtonVisibility::OnInputActionLayerChanged() {
    const GameManager& game = Game();
    // Without a player there is no docking state to ask, so the last visibility stands.
    if (!game.Player) return;
    const ActionLayer layer = game.Input->GetActiveActionLayer();
    // Undocked, the button shows on every layer. Docked, it shows on DOCKED and hides on UI_WINDOW
    // and DIALOGUE; on other layers it stays as it was.
    if (!game.Player->IsDocked || layer == ActionLayer::DOCKED)
        PlayerInventoryContainer->SetActive(true);
    else if (layer == ActionLayer::UI_WINDOW || layer == ActionLayer::DIALOGUE)
        PlayerInventoryContainer->SetActive(false);
}

void BackupChooser::OnEnabled() {
    const bool isBackup = Game().OnScreenControlManager->IsPanelBackupBeingUsed;
    if (backupPanel) backupPanel->SetActive(isBackup);
    if (defaultPanel) defaultPanel->SetActive(!isBackup);
}

void SideButtonResizer::OnFirstFrame() {
    // The shift is relative to the present place: x 500 becomes 300, and a second run would make
    // it 100.
    if (Screen::covered.z < 1) transform->SetLocalPosition(transform->LocalPosition() - Vector3(200, 0, 0));
}

void InGameDisabler::Describe(TypeBuilder<InGameDisabler>& type) {
    type.Base<Component>();
    type.Fields<&InGameDisabler::_target>();
}

void FingerSwitch::Describe(TypeBuilder<FingerSwitch>& type) { type.Base<Component>(); }

void FingerPlace::Describe(TypeBuilder<FingerPlace>& type) {
    type.Base<FingerSwitch>();
    type.Fields<&FingerPlace::anchor, &FingerPlace::position>();
}

void ControlPromptHider::Describe(TypeBuilder<ControlPromptHider>& type) {
    type.Base<FingerSwitch>();
    type.Fields<&ControlPromptHider::controlPrompt, &ControlPromptHider::touchControl>();
}

void PlayerInventoryButtonVisibility::Describe(TypeBuilder<PlayerInventoryButtonVisibility>& type) {
    type.Base<Component>();
    type.Fields<&PlayerInventoryButtonVisibility::PlayerInventoryContainer>();
}

void BackupChooser::Describe(TypeBuilder<BackupChooser>& type) {
    type.Base<Component>();
    type.Fields<&BackupChooser::defaultPanel, &BackupChooser::backupPanel>();
}

void SideButtonResizer::Describe(TypeBuilder<SideButtonResizer>& type) { type.Base<Component>(); }

} // namespace murkwell
