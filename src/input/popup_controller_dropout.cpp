/*
 * Holds the game still while the player lacks a device, and puts things back afterwards.
 * DisplayAsync leads: Remember saves the state, Freeze stops the game, WaitForDevice polls, and
 * Hide restores what was saved and destroys the popup. OnFrame runs beside the polling and notes a
 * pressed action or a touch, which ends the wait even when a gamepad was asked for. Remember must
 * come before Freeze, which overwrites the values that it saves.
 */
#include "input/popup_controller_dropout.h"

#include <exception>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/input/devices.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "ui/controller_focus_grabber.h"
#include "ui/dialog_manager.h"

namespace murkwell {

bool PopupControllerDropout::HasDevice(bool mustBeGamepad) {
    const std::string count = std::to_string(AttachedDevices::All().size());
    CustomDebug::EditorLog("HasDevice mustBeGamepad(" + Written(mustBeGamepad) + "): ActiveDevices:" + count +
                           " Active: " + count);
    return mustBeGamepad ? bool(AttachedDevices::First(DeviceClass::CONTROLLER)) : !AttachedDevices::All().empty();
}

// A mouse that only moved may have been pushed.
void PopupControllerDropout::OnFrame() {
    // Once set, it stays set for the life of the popup, so a short press between two polls still
    // counts.
    isOtherDeviceUsed |= InputActionSet::FirstPressed() || !Devices::Touches().empty();
}

// The game goes on whatever happens here.
Task<void> PopupControllerDropout::DisplayAsync(ControllerDropoutParams parameters, bool wasBetweenScenes) {
    Open = true;
    std::exception_ptr failure;
    Remember();
    try {
        Freeze(wasBetweenScenes);
        co_await WaitForDevice(parameters.forceGamepad);
    } catch (...) {
        failure = std::current_exception();
    }
    // The wait may outlive the component, and Hide needs it. A failure is rethrown only after
    // Hide, or the time scale would stay at 0.
    if (IsAlive()) Hide();
    if (failure) std::rethrow_exception(failure);
}

Task<void> PopupControllerDropout::WaitForDevice(bool mustBeGamepad) {
    AttachedDevices::attached.Add(this, &PopupControllerDropout::OnDeviceAttached);
    // Real seconds are needed, as the time scale is 0 here and scaled time would stand still.
    co_await RealSeconds(0.5);
    bool hasDevice = false;
    // hasDevice comes from the poll before the pause of 0.1 seconds, while the place on top is
    // asked afresh after it.
    while (IsAlive() && !(hasDevice && DialogManager::IsOnTop(*object))) { // a question may come until the very end
        hasDevice = HasDevice(mustBeGamepad) || isOtherDeviceUsed;
        CustomDebug::EditorLog("Waiting for user to have an active Gamepad");
        co_await RealSeconds(0.1);
    }
}

void PopupControllerDropout::OnDeviceAttached() { CustomDebug::EditorLog("Device Attached - Popup Controller"); }

void PopupControllerDropout::Remember() {
    const auto& game = Game();
    cachedCanPause = game.CanPause;
    cachedCanUnpause = game.CanUnpause;
    cachedSelectedUI = EventSystem::Selected();
    cachedActionLayer = game.Input->GetActiveActionLayer();
}

void PopupControllerDropout::Freeze(bool wasBetweenScenes) {
    auto& game = Game();
    game.CanPause = game.CanUnpause = false;
    EventSystem::Select({});
    game.Input->SetActiveActionLayer(ActionLayer::NONE); // ends the wheel's slow motion
    ApplicationEvents::Instance->TriggerDialogToggled(true);
    // Read after the layer has changed, so that the wheel's slow motion isn't saved. Between
    // scenes the current scale is not taken over: if it is 0 there, the game still goes on at 1.
    cachedTimeScale = wasBetweenScenes ? 1 : Time::scale;
    Time::scale = 0;
}

void PopupControllerDropout::Hide() {
    auto& game = Game();
    ApplicationEvents::Instance->TriggerDialogToggled(false);
    game.CanPause = cachedCanPause;
    game.CanUnpause = cachedCanUnpause;
    Time::scale = cachedTimeScale;
    RestoreSelection();
    // A talk that ended meanwhile has left its layer.
    if (Input().GetActiveActionLayer() == ActionLayer::NONE) Input().SetActiveActionLayer(cachedActionLayer);
    Destroy(object);
    Open = false;
}

// The title's menu gets the focus when nothing had it.
void PopupControllerDropout::RestoreSelection() const {
    EventSystem::Select(cachedSelectedUI);
    if (cachedSelectedUI || !Scenes::Find("title")) return;
    const auto menu = Scenes::FindObject("ButtonContainer");
    const auto focus = menu ? menu->Get<ControllerFocusGrabber>() : nullptr;
    if (focus) focus->SelectSelectable();
}

void PopupControllerDropout::Describe(TypeBuilder<PopupControllerDropout>& type) { type.Base<Component>(); }

} // namespace murkwell
