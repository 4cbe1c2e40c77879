/*
 * Decides which touch controls can be seen at sea. Events and callers set four flags, for an
 * interaction at hand, a retrieval at hand, the spyglass and the ability wheel, and what is shown
 * follows from these and from the device in use. OnEnabled reads the spyglass and the wheel anew,
 * as either may have changed before, and OnDisabled sets both back. OnFrame keeps the floating
 * button over its place in the world.
 */
#include "input/touch/action_layer_base.h"

#include "abilities/spyglass_ui.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "points/interact_point_ui.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

bool IsUsingTouchInput() { return Input().IsUsingTouchInput(); }

bool IsDocked() {
    const auto player = Game().Player;
    return player && player->IsDocked;
}

} // namespace

// Much may have changed meanwhile.
void ActionLayerBase::EnableActionLayerImplementation() {
    ActionLayerImplementation::EnableActionLayerImplementation();
    UpdateJoystick();
    UpdateVisuals();
}

void ActionLayerBase::OnEnabled() {
    if (!GameEvents::Instance) return;
    Listen(Events().OnRadialMenuShowingToggled, &ActionLayerBase::OnRadialMenuToggle);
    Listen(Events().OnSpyglassToggled, &ActionLayerBase::OnSpyglassToggled);
    Listen(Events().OnPlayerIsDockingToggled, &ActionLayerBase::OnPlayerIsDockingToggled);
    Listen(Input().OnInputChanged, &ActionLayerBase::OnInputChanged);
    // The spyglass goes first: when it is not in use, this shows the ability button and switcher,
    // which an open wheel must then hide again.
    OnSpyglassToggled(SpyglassUI::IsInUse());
    const auto screens = Game().UI;
    if (screens && screens->IsShowingRadialMenu) OnRadialMenuToggle(true); // which another device opened
}

void ActionLayerBase::OnDisabled() {
    // When the game shuts down, the manager or the input may go first, and the calls below need
    // the input.
    if (!GameManager::Instance || !Game().Input) return;
    OnRadialMenuToggle(false);
    OnSpyglassToggled(false);
    OnPlayerIsDockingToggled(false);
}

void ActionLayerBase::OnRadialMenuToggle(bool isShowing) {
    isAbilityRadialActive = isShowing;
    for (const auto& control : {CameraControl, TouchAbilityButton, TouchAbilitySwitcher}) Show(control, !isShowing);
    for (const auto& control : {AbilityStick, SelectedAbilityButton}) Show(control, isShowing);
    UpdateVisuals();
}

void ActionLayerBase::OnSpyglassToggled(bool enabled) {
    isSpyglassActive = enabled;
    UpdateJoystick();
    for (const auto& control : {TouchAbilityButton, TouchAbilitySwitcher, cargoButton}) Show(control, !enabled);
    // Putting the spyglass away must not bring up a retrieve button with nothing to retrieve: with
    // canRetrieve false it stays hidden.
    if (retrieveButton) retrieveButton->object->SetActive(!enabled && canRetrieve);
    UpdateVisuals();
}

void ActionLayerBase::OnPlayerIsDockingToggled(bool isDocking) { Show(CameraControl, !isDocking); }

void ActionLayerBase::OnInputChanged() {
    UpdateVisuals();
    UpdateJoystick();
}

void ActionLayerBase::UpdateJoystick() {
    if (joystickControl) joystickControl->SetJoystickVisible(IsUsingTouchInput() && !isSpyglassActive);
}

void ActionLayerBase::UpdateInteractPointVisibility(bool newIsVisible, InteractPointType interactPointType) {
    isVisible = newIsVisible;
    Show(spinner, isVisible && interactPointType == InteractPointType::DOCK);
    Show(interactProgressFill, isVisible && interactPointType == InteractPointType::TELEPORT);
    // The type matters only while there is an interaction; otherwise the icons stay as they were.
    if (isVisible) {
        for (const auto& [type, icon] : bottomRightInteractIcons) icon->SetActive(type == interactPointType);
    }
    // While docked, the new state is only kept in isVisible; the next UpdateVisuals, from a change
    // of device for instance, applies it.
    if (!IsDocked()) UpdateVisuals();
}

void ActionLayerBase::UpdateVisuals() {
    // A condition can hide the point without forgetting it: with touch in use and isVisible true,
    // an open wheel gives false, and its closing comes here again and gives true.
    ShowInteractPoint(IsUsingTouchInput() && isVisible && !isAbilityRadialActive && !isSpyglassActive);
}

void ActionLayerBase::ShowInteractPoint(bool show) {
    Show(interactPointButton, show);
    Show(bottomRightInteractPoint, show);
    if (interactPointVisual) interactPointVisual->object->SetActive(show);
    if (bottomRightInteractPointVisual) bottomRightInteractPointVisual->SetVisilibity(show, isAbilityRadialActive);
}

// A finger may also touch the icon that floats over the place.
void ActionLayerBase::OnFrame() {
    const auto screens = Game().UI;
    const auto icon = screens ? screens->InteractPointUI : nullptr;
    const auto camera = Camera::Main();
    if (!isVisible || !icon || !camera || !interactPointVisual) return;
    const Vector3 place = camera->WorldToScreen(icon->GetContainer()->transform->Position());
    // Only x and y are taken over; z is set to 0 to keep the button in one plane.
    interactPointVisual->SetPosition({place.x, place.y, 0});
}

void ActionLayerBase::SetDeployButtonVisibility(bool visible) {
    for (const auto& button : deployButtons) button->SetActive(visible);
}

void ActionLayerBase::SetRetrieveButtonVisibility(bool visible) {
    // Kept for OnSpyglassToggled, which shows the button again only if this is true.
    canRetrieve = visible;
    if (retrieveButton) retrieveButton->SetVisilibity(visible);
    if (retrieveButtonVisual) retrieveButtonVisual->object->SetActive(visible);
    Show(retrieveButtonInput, visible);
}

void ActionLayerBase::Describe(TypeBuilder<ActionLayerBase>& type) {
    using Layer = ActionLayerBase;
    type.Base<ActionLayerImplementation>();
    type.Fields<&Layer::interactPointButton, &Layer::bottomRightInteractPoint, &Layer::interactPointVisual,
                &Layer::bottomRightInteractPointVisual, &Layer::bottomRightInteractIcons, &Layer::spinner,
                &Layer::interactProgressFill, &Layer::retrieveButton, &Layer::retrieveButtonVisual,
                &Layer::retrieveButtonInput, &Layer::CameraControl, &Layer::AbilityStick, &Layer::SelectedAbilityButton,
                &Layer::TouchAbilityButton, &Layer::TouchAbilitySwitcher, &Layer::deployButtons, &Layer::cargoButton,
                &Layer::joystickControl>();
}

} // namespace murkwell
