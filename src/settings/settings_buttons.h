#pragma once

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

class BasicButtonWrapper;
struct DialogButtonOptions;

// Opens the settings.
class SettingsButton final : public Component {
public:
    static void Describe(TypeBuilder<SettingsButton>& type);

private:
    void OnCreated() override;
    void OnClick();

    Ref<BasicButtonWrapper> button;
};

// Makes all settings what they were at first, once the player has agreed.
class ResetAllSettingsButton final : public Component {
public:
    Event<> OnPopupShown;
    Event<> OnPopupDismissed;

    static void Describe(TypeBuilder<ResetAllSettingsButton>& type);

private:
    void OnEnabled() override;
    void OnResetAllButtonPressed();
    void OnResetAllSettingsConfirmationResult(const DialogButtonOptions& options);

    Ref<BasicButtonWrapper> basicButtonWrapper;
};

} // namespace murkwell
