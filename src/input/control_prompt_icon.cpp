/*
 * Draws the picture of one control and, for actions that are held, the rings that go with it. Both
 * Init overloads lead to ShowGlyph, which has TakeSprites choose the up and down sprites and then
 * shows, hides and sizes the parts; a new binding or device runs it again. Press events just swap
 * the two stored sprites, and ShowProgress moves the rings frame by frame. Without an action, as
 * ControlPromptIconWrapper uses it, the control is drawn but neither presses nor dimming reach it.
 */
#include "input/control_prompt_icon.h"

#include "core/application_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

// The action must not be null here, as it is asked for its control. The other overload accepts an
// empty one.
void ControlPromptIcon::Init(const Shared<MurkwellPlayerActionBase>& action) {
    Init(action, action->GetPrimaryPlayerAction());
}

void ControlPromptIcon::Init(const Shared<MurkwellPlayerActionBase>& action, const Shared<InputAction>& control) {
    // Otherwise presses of the previous action would go on swapping this icon's sprites.
    ofAction.End();
    murkwellPlayerAction = action;
    // Each cast is empty when the action is of another kind, and ShowRings uses that to pick the
    // rings.
    hold = action.As<MurkwellPlayerActionHold>();
    delegatedHold = action.As<MurkwellPlayerActionHoldDelegate>();
    playerAction = control;
    FollowAction();
    ShowGlyph();
}

// Reads the flag that ShowGlyph last set on the image, so ask after Init.
bool ControlPromptIcon::HasPicture() const { return controlImage->object->IsActiveSelf(); }

void ControlPromptIcon::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnPlayerActionBindingChanged, &ControlPromptIcon::OnBindingChanged);
    Listen(Input().OnInputChanged, &ControlPromptIcon::OnInputChanged);
    // Catches up on device changes that OnInputChanged passed over while the icon was off. Before
    // Init there is no control to draw.
    if (playerAction) ShowGlyph();
}

void ControlPromptIcon::FollowAction() {
    if (!murkwellPlayerAction) return;
    ofAction.Add(murkwellPlayerAction->OnPressBegin, this, &ControlPromptIcon::OnPressBegin);
    ofAction.Add(murkwellPlayerAction->OnPressEnd, this, &ControlPromptIcon::OnPressEnd);
    ofAction.Add(murkwellPlayerAction->OnEnableStatusChanged, this, &ControlPromptIcon::OnEnableStatusChanged);
    OnEnableStatusChanged(murkwellPlayerAction->Enabled());
}

// Its row may have switched it off just before.
void ControlPromptIcon::OnInputChanged() {
    // ShowGlyph can switch the object on, which would undo the row's choice to hide it.
    if (playerAction && IsActiveAndEnabled()) ShowGlyph();
}

void ControlPromptIcon::OnBindingChanged(Ref<InputAction> control) {
    if (playerAction && control.Get() == playerAction.Get()) ShowGlyph();
}

void ControlPromptIcon::OnEnableStatusChanged(bool isEnabled) {
    const Colour& colour = isEnabled ? enabledColor : disabledColor;
    controlImage->SetColour(colour);
    if (holdActionBack) holdActionBack->SetColour(colour);
    if (delegateActionFill) delegateActionFill->SetColour(colour);
    if (holdActionFill) holdActionFill->SetColour(isEnabled ? holdFillEnabledColor : disabledColor);
}

// An icon without a picture takes no room in its row.
void ControlPromptIcon::ShowGlyph() {
    // Icons can't be looked up without the bindings, so everything stays as it is until the next
    // call.
    if (!Input().Controls) return;
    const bool isTouch = Input().CurrentDeviceStyle() == DeviceStyle::TOUCH;
    // The control is tested first because TakeSprites dereferences it.
    const bool hasPicture = playerAction && TakeSprites();
    controlImage->SetSprite(upSprite);
    Show(controlImage, hasPicture);
    ShowRings(hasPicture && !isTouch);
    // A picture switches the object on, and no picture switches it off, except with touch, where
    // its state is left for the owner to decide.
    if (hasPicture || !isTouch) object->SetActive(hasPicture);
    if (hasPicture) FitWidth();
}

// Keys are as wide as their names.
void ControlPromptIcon::FitWidth() {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    const Vector2 picture = controlImage->NativeSize();
    // Keeps the height and takes the width from the picture's proportions: a 128 by 64 picture in
    // an icon 40 high makes it 40 * 128 / 64 = 80 wide. A picture of zero height is skipped, as it
    // would divide by zero. The sprite has to be set before this.
    if (rectangle && picture.y > 0) rectangle->SetWidth(rectangle->Height() * picture.x / picture.y);
}

bool ControlPromptIcon::TakeSprites() {
    const auto& input = Input();
    if (input.CurrentDeviceStyle() == DeviceStyle::TOUCH) {
        // Both sprites are the same, so a press changes nothing on touch. When touch glyphs are
        // off the old sprites remain, but the false result hides the image.
        if (showGlyphsForTouch) upSprite = downSprite = touchOverrideSprite;
        return showGlyphsForTouch && touchOverrideSprite;
    }
    const ControlIconData& icon = input.GetControlIconForActionWithDefault(*playerAction);
    upSprite = icon.upSprite;
    downSprite = icon.downSprite;
    // The up sprite alone decides; a missing down sprite doesn't hide the icon.
    return bool(upSprite);
}

void ControlPromptIcon::ShowRings(bool show) {
    Show(holdActionFill, show && hold);
    Show(holdActionBack, show && hold);
    Show(delegateActionFill, show && delegatedHold);
    ShowProgress();
}

void ControlPromptIcon::ShowProgress() {
    if (hold && holdActionFill) {
        const float needed = hold->holdTimeRequiredSec;
        // The ring starts full and empties: 0.5 seconds into a 2 second hold it is at 1 - 0.5 / 2
        // = 0.75. A hold that needs no time shows an empty ring and avoids the division by zero.
        holdActionFill->SetFillAmount(needed > 0 ? 1 - hold->currentHoldTime / needed : 0);
    }
    if (delegatedHold && delegateActionFill && (delegatedHold->IsHeld() || delegatedHold->IsForcePressed())) {
        auto& fill = *delegateActionFill->transform;
        // Scaled by the frame time, so the speed doesn't depend on the frame rate: 360 degrees a
        // second over a 0.02 second frame is 7.2 degrees. The ring stops where it is when the
        // press ends.
        fill.SetLocalEulerAngles(fill.LocalEulerAngles() - Vector3(0, 0, delegateSpinSpeedDegPerSec * Time::delta));
    }
}

void ControlPromptIcon::Show(const Ref<Image>& image, bool show) {
    if (image) image->object->SetActive(show);
}

void ControlPromptIcon::Describe(TypeBuilder<ControlPromptIcon>& type) {
    type.Base<Component>();
    type.Fields<&ControlPromptIcon::controlImage, &ControlPromptIcon::holdActionFill,
                &ControlPromptIcon::holdActionBack, &ControlPromptIcon::delegateActionFill,
                &ControlPromptIcon::enabledColor, &ControlPromptIcon::holdFillEnabledColor,
                &ControlPromptIcon::disabledColor, &ControlPromptIcon::delegateSpinSpeedDegPerSec,
                &ControlPromptIcon::showGlyphsForTouch, &ControlPromptIcon::touchOverrideSprite>();
}

void ControlPromptIconWrapper::OnCreated() {
    const auto& controls = Input().Controls;
    // The empty action makes the two-argument overload necessary, since the other one would read
    // the control from the action.
    if (controls) controlPromptIcon->Init({}, controls->GetPlayerAction(controlEnum));
}

void ControlPromptIconWrapper::Describe(TypeBuilder<ControlPromptIconWrapper>& type) {
    type.Base<Component>();
    type.Fields<&ControlPromptIconWrapper::controlPromptIcon, &ControlPromptIconWrapper::controlEnum>();
}

} // namespace murkwell
