/*
 * Fills one prompt row with an action's text and up to two control icons, and lets a pointer press
 * the action through the row. Init ties the row to an action, and the handlers work from that
 * stored action afterwards. Changes to its enabled state, prompt key or arguments arrive through
 * ofAction, while a change of input device arrives through a listener and redraws the icons alone.
 * A pointer press is remembered in isPressing, so that its release goes to the action that
 * received the press.
 */
#include "input/control_prompt_entry_ui.h"

#include <algorithm>
#include <cmath>

#include "core/managers.h"
#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/input/devices.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/colours.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

// A reused row is still tied to its last action here, so the order matters: the pointer is
// released while murkwellPlayerAction is the old action, and the old subscriptions end before
// FollowAction adds new ones. The mode is stored before ShowText tests it. Outside CUSTOM mode the
// action must not be null, because ShowText reads it unchecked.
void ControlPromptEntryUI::Init(const Shared<MurkwellPlayerActionBase>& action, ControlPromptMode mode) {
    OnPointerUp();
    ofAction.End();
    murkwellPlayerAction = action;
    controlPromptMode = mode;
    // Empty for an action that isn't a hold, which makes OnFrame return at once.
    alertingHold = action.As<MurkwellPlayerActionHold>();
    alertColor = ColourOf(MurkwellColorTypeEnum::NEGATIVE);
    if (backplate) {
        backplate->SetEnabled(mode == ControlPromptMode::BOTTOM_RIGHT || mode == ControlPromptMode::CUSTOM);
    }
    ShowText();
    FollowAction();
    ShowIcons();
}

// Both icons have to be set, unlike in ShowIcon, which skips a missing one. The sprites are only
// stored here; an icon draws its new one the next time it runs ShowGlyph.
void ControlPromptEntryUI::SetTouchOverrideSprites(const Asset<Sprite>& sprite1, const Asset<Sprite>& sprite2) {
    controlPromptIcon1->SetTouchOverrideSprite(sprite1);
    controlPromptIcon2->SetTouchOverrideSprite(sprite2);
}

void ControlPromptEntryUI::OnEnabled() {
    Listen(Input().OnInputChanged, &ControlPromptEntryUI::OnInputChanged);
    if (basicButtonWrapper) {
        Listen(basicButtonWrapper->OnPointerDownAction, &ControlPromptEntryUI::OnPointerDown);
        Listen(basicButtonWrapper->OnPointerUpAction, &ControlPromptEntryUI::OnPointerUp);
        // Leaving the row counts as letting go, so a pointer dragged off it doesn't keep the
        // action pressed. A real release after that finds isPressing false and does nothing.
        Listen(basicButtonWrapper->OnPointerExitAction, &ControlPromptEntryUI::OnPointerUp);
    }
    if (controlPromptContainer) controlPromptContainer->SetActive(true);
    if (murkwellPlayerAction) OnEnableStatusChanged(murkwellPlayerAction->Enabled());
}

// A row switched off in the middle of a press must not leave its action held down.
void ControlPromptEntryUI::OnDisabled() { OnPointerUp(); }

void ControlPromptEntryUI::FollowAction() {
    if (!murkwellPlayerAction) return;
    ofAction.Add(murkwellPlayerAction->OnEnableStatusChanged, this, &ControlPromptEntryUI::OnEnableStatusChanged);
    ofAction.Add(murkwellPlayerAction->OnPromptStringChanged, this, &ControlPromptEntryUI::OnPromptStringChanged);
    ofAction.Add(murkwellPlayerAction->OnPromptArgumentsChanged, this, &ControlPromptEntryUI::ShowText);
    // The events report changes only, so the state at this moment is applied by hand.
    OnEnableStatusChanged(murkwellPlayerAction->Enabled());
}

void ControlPromptEntryUI::OnEnableStatusChanged(bool isEnabled) {
    if (controlTextField) controlTextField->SetColour(isEnabled ? enabledColor : disabledColor);
    if (backplateButton) backplateButton->SetInteractable(isEnabled);
}

// ShowText reads the key from the action itself, so the one passed in is not needed.
void ControlPromptEntryUI::OnPromptStringChanged(std::string) { ShowText(); }

void ControlPromptEntryUI::ShowText() {
    if (controlPromptMode == ControlPromptMode::CUSTOM) return;
    localizedString->SetReference(
        {"Strings", murkwellPlayerAction->promptString, murkwellPlayerAction->LocalizationArguments});
}

// A missing control counts as unbound. The answer holds for the binding source in use now, which
// is why ShowIcons asks again after each input change.
bool ControlPromptEntryUI::IsBound(const Shared<InputAction>& control) const {
    const auto& input = Input();
    return control && input.GetHasBindingForAction(*control, input.CurrentBindingSource(), true);
}

// One picture is always there: the second alone when only that control is bound.
void ControlPromptEntryUI::ShowIcons() {
    if (!murkwellPlayerAction) return;
    const auto primary = murkwellPlayerAction->GetPrimaryPlayerAction();
    const auto secondary = murkwellPlayerAction->GetSecondaryPlayerAction();
    const bool showsSecond = IsBound(secondary);
    ShowIcon(controlPromptIcon1, primary, IsBound(primary) || !showsSecond);
    ShowIcon(controlPromptIcon2, secondary, showsSecond);
}

void ControlPromptEntryUI::ShowIcon(const Ref<ControlPromptIcon>& icon, const Shared<InputAction>& control, bool show) {
    if (!icon) return;
    icon->object->SetActive(show);
    if (!show) return;
    icon->Init(murkwellPlayerAction, control);
    // With touch and no picture, ShowGlyph leaves the object's active state alone, so the outcome
    // has to be applied here, after Init has drawn the icon.
    icon->object->SetActive(icon->HasPicture()); // or it would leave a gap
}

void ControlPromptEntryUI::OnFrame() {
    if (!alertingHold || !alertingHold->showAlertOnHold || !controlTextField) return;
    if (alertingHold->IsHeld()) {
        static constexpr float period = 0.2f;
        // The colour swings to alertColor and back every 0.2 seconds. At a hold time of 0.25 the
        // phase is 0.05 and alert is 1 - |0.5 - 1| = 0.5; at 0.3 the phase is 0.1 and alert peaks
        // at 1; at 0.4 it is back to 0.
        const float phase = std::fmod(alertingHold->currentHoldTime, period);
        const float alert = std::clamp(1 - std::abs(2 * phase / period - 1), 0.0f, 1.0f);
        controlTextField->SetColour(Blend(enabledColor, alertColor, alert));
    } else if (alertingHold->WasReleased()) {
        // The hold may end at any shade of the swing, so the plain colour is put back.
        controlTextField->SetColour(enabledColor);
    }
}

// The first finger after another device finds prompts that aren't meant for it.
bool ControlPromptEntryUI::IsPressable() const {
    const bool isForeign = !Devices::Touches().empty() && Input().CurrentDeviceStyle() != DeviceStyle::TOUCH;
    return murkwellPlayerAction && !disableButtonActions && !isForeign;
}

void ControlPromptEntryUI::OnPointerDown() {
    if (!IsPressable()) return;
    // Set before the call, so that if the press itself disables or refills the row, the release
    // still goes out. IsPressable has checked the action by now, and OnPointerUp relies on that.
    isPressing = true;
    murkwellPlayerAction->ForcePointerDown();
}

void ControlPromptEntryUI::OnPointerUp() {
    // The flag is cleared as it is read, so pointer up, pointer exit, disabling and Init can all
    // come here and one press still gets one release.
    if (std::exchange(isPressing, false)) murkwellPlayerAction->ForcePointerUp();
}

void ControlPromptEntryUI::Describe(TypeBuilder<ControlPromptEntryUI>& type) {
    type.Base<Component>();
    // The action, the mode and the alert colour are not listed, since Init sets them for each use.
    type.Fields<&ControlPromptEntryUI::backplate, &ControlPromptEntryUI::controlPromptContainer,
                &ControlPromptEntryUI::controlPromptIcon1, &ControlPromptEntryUI::controlPromptIcon2,
                &ControlPromptEntryUI::controlTextField, &ControlPromptEntryUI::localizedString,
                &ControlPromptEntryUI::enabledColor, &ControlPromptEntryUI::disabledColor,
                &ControlPromptEntryUI::basicButtonWrapper, &ControlPromptEntryUI::backplateButton,
                &ControlPromptEntryUI::disableButtonActions>();
}

} // namespace murkwell
