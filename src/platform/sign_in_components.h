#pragma once

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/objects/component.h"

namespace murkwell {

class BasicButtonWrapper;

// Shows something only while the player is signed in.
class SignInGameObjectEnabler final : public Component {
public:
    static void Describe(TypeBuilder<SignInGameObjectEnabler>& type);

private:
    void OnEnabled() override;
    void OnSignInChanged(bool isSignedIn);

    Ref<SceneObject> _target;
};

// Lets the player sign in, and hides once he has.
class SignInUIButton final : public Component {
public:
    static void Describe(TypeBuilder<SignInUIButton>& type);

private:
    void OnEnabled() override;
    void OnSignInChanged(bool isSignedIn);
    void OnClick();
    void PassOnFocus();

    Ref<BasicButtonWrapper> _buttonSignIn;
};

// Opens the achievements, which only those see who are signed in. During a game it asks nobody to sign in.
class AchievementsButton final : public Component {
public:
    static void Describe(TypeBuilder<AchievementsButton>& type);

private:
    void OnEnabled() override;
    void OnClick() { Open(); }
    Task<void> Open();

    Ref<BasicButtonWrapper> _buttonWrapper;
};

} // namespace murkwell
