#include "platform/sign_in_components.h"

#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "platform/sign_in_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void SignInGameObjectEnabler::OnEnabled() {
    SignInManager::OnSignInChanged.Add(this, &SignInGameObjectEnabler::OnSignInChanged);
    OnSignInChanged(SignInManager::IsSignedIn());
}

void SignInGameObjectEnabler::OnDisabled() {
    SignInManager::OnSignInChanged.Remove(this, &SignInGameObjectEnabler::OnSignInChanged);
}

void SignInGameObjectEnabler::OnSignInChanged(bool isSignedIn) {
    if (_target) _target->SetActive(isSignedIn);
}

void SignInGameObjectEnabler::Describe(TypeBuilder<SignInGameObjectEnabler>& type) {
    type.Base<Component>();
    type.Fields<&SignInGameObjectEnabler::_target>();
}

void SignInUIButton::OnEnabled() {
    SignInManager::OnSignInChanged.Add(this, &SignInUIButton::OnSignInChanged);
    if (_buttonSignIn) _buttonSignIn->OnClick.Add(this, &SignInUIButton::OnClick);
    OnSignInChanged(SignInManager::IsSignedIn());
}

void SignInUIButton::OnDisabled() {
    SignInManager::OnSignInChanged.Remove(this, &SignInUIButton::OnSignInChanged);
    if (_buttonSignIn) _buttonSignIn->OnClick.Remove(this, &SignInUIButton::OnClick);
}

void SignInUIButton::OnSignInChanged(bool isSignedIn) {
    if (_buttonSignIn) _buttonSignIn->object->SetActive(!isSignedIn);
}

void SignInUIButton::OnClick() { GameManager::Instance->SignInManager->SignInAsync(); }

void SignInUIButton::Describe(TypeBuilder<SignInUIButton>& type) {
    type.Base<Component>();
    type.Fields<&SignInUIButton::_buttonSignIn>();
}

} // namespace murkwell
