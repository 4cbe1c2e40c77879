/*
 * Keeps parts of the screen in step with the sign-in state. The enabler and the sign-in button
 * listen for changes and also apply the current state when they are enabled, since the event tells
 * them nothing about earlier attempts. The achievements button reads the state when it is enabled
 * and again when it is pressed.
 */
#include "platform/sign_in_components.h"

#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "platform/sign_in_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void SignInGameObjectEnabler::OnEnabled() {
    Listen(SignInManager::OnSignInChanged, &SignInGameObjectEnabler::OnSignInChanged);
    OnSignInChanged(SignInManager::IsSignedIn());
}

void SignInGameObjectEnabler::OnSignInChanged(bool isSignedIn) {
    if (_target) _target->SetActive(isSignedIn);
}

void SignInGameObjectEnabler::Describe(TypeBuilder<SignInGameObjectEnabler>& type) {
    type.Base<Component>();
    type.Fields<&SignInGameObjectEnabler::_target>();
}

void SignInUIButton::OnEnabled() {
    Listen(SignInManager::OnSignInChanged, &SignInUIButton::OnSignInChanged);
    if (_buttonSignIn) Listen(_buttonSignIn->OnClick, &SignInUIButton::OnClick);
    OnSignInChanged(SignInManager::IsSignedIn());
}

void SignInUIButton::OnSignInChanged(bool isSignedIn) {
    if (!_buttonSignIn) return;
    // The focus moves on while the button is still active, because PassOnFocus has to find it
    // selected and searches for a neighbour from there.
    if (isSignedIn) PassOnFocus();
    _buttonSignIn->object->SetActive(!isSignedIn);
}

// Or keys and controllers would begin again at the top.
void SignInUIButton::PassOnFocus() {
    const bool isPointing = Input().IsUsingTouchInput() || Input().CurrentBindingSource() == InputSourceKind::MOUSE;
    // Touch and mouse need no focus, and a selection elsewhere must not be taken from the player.
    if (isPointing || EventSystem::Selected() != _buttonSignIn->object) return;
    const auto neighbour = _buttonSignIn->button->FindSelectable(MoveDirection::UP);
    if (neighbour) neighbour->Select();
}

void SignInUIButton::OnClick() { Game().SignInManager->SignInAsync(); }

void SignInUIButton::Describe(TypeBuilder<SignInUIButton>& type) {
    type.Base<Component>();
    type.Fields<&SignInUIButton::_buttonSignIn>();
}

void AchievementsButton::OnEnabled() {
    if (!_buttonWrapper) return;
    Listen(_buttonWrapper->OnClick, &AchievementsButton::OnClick);
    // Outside a game the button always works, as Open can sign the player in first. During a game
    // it works just for those already signed in.
    _buttonWrapper->SetInteractable(!Game().IsPlaying || SignInManager::IsSignedIn());
}

Task<void> AchievementsButton::Open() {
    if (!SignInManager::IsSignedIn()) {
        const auto signingIn = Game().SignInManager->SignInAsync();
        co_await signingIn;
    }
    // Asked again because a declined sign-in ends without an exception. If the attempt throws,
    // this line isn't reached.
    if (SignInManager::IsSignedIn()) SignInManager::OpenAchievements();
}

void AchievementsButton::Describe(TypeBuilder<AchievementsButton>& type) {
    type.Base<Component>();
    type.Fields<&AchievementsButton::_buttonWrapper>();
}

} // namespace murkwell
