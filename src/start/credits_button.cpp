/*
 * Opens the credits from a template when the button is clicked and releases them when they report
 * their end. The handle both owns the instance and tells whether the credits are open.
 */
#include "start/credits_button.h"

#include <stdexcept>

#include "engine/reflection/type_builder.h"
#include "start/credits_controller.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void CreditsButton::OnCreated() { button->OnClick.Add(this, &CreditsButton::OnClick); }

void CreditsButton::OnClick() {
    if (_creditsTemplateHandle.IsValid()) return;
    _creditsTemplateHandle = InstanceHandle::Make(creditsTemplate);
    const auto credits = _creditsTemplateHandle.WaitForCompletion();
    if (!credits) {
        // Released before the throw, since a handle that stayed valid would make OnClick turn away
        // later clicks.
        _creditsTemplateHandle.Release();
        throw std::runtime_error("The credits can't be shown");
    }
    const auto controller = credits->GetInChildren<CreditsController>(true);
    // The mode has to be set before the controller's first frame, which decides by it whether
    // skipping is offered at once.
    controller->SetCreditsMode(CreditsMode::SHOWING_ON_MENU);
    controller->OnCreditsCompleted.Add(this, &CreditsButton::OnCreditsCompleted);
}

void CreditsButton::OnCreditsCompleted() { _creditsTemplateHandle.Release(); }

void CreditsButton::Describe(TypeBuilder<CreditsButton>& type) {
    type.Base<Component>();
    type.Fields<&CreditsButton::button, &CreditsButton::creditsTemplate>();
}

} // namespace murkwell
