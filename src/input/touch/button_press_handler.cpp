/*
 * Keeps a button's look and its interactable state in step with the player actions whose prompts
 * it lists. When it is enabled, and again when the active action set changes, it drops the actions
 * it followed, gathers the matching ones from the new set and subscribes to their press and enable
 * events. Those events then choose between the default, pressed and disabled sprites, and
 * buttonEnabled decides whether a press shows.
 */
#include "input/touch/button_press_handler.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "ui/basic_button.h"

namespace murkwell {

void ButtonPressHandler::OnEnabled() {
    MurkwellInputManager& input = Input();
    CheckForAction(input.GetActiveActionSet());
    Listen(input.OnPlayerActionSetChanged, &ButtonPressHandler::CheckForAction);
}

void ButtonPressHandler::OnDisabled() {
    // Subscriptions end first, so no press event can change the sprite after the default look is
    // back.
    LeaveActions();
    ShowSprite(defaultSprite);
    if (button) button->SetInteractable(true);
}

void ButtonPressHandler::CheckForAction(Shared<MurkwellPlayerActionSet> actionSet) {
    // Ending the old subscriptions here lets the same set be checked again without an action being
    // followed twice.
    LeaveActions();
    for (const std::string& key : promptKeys) {
        for (const auto& action : actionSet->PlayerActions()) {
            // An action whose prompt is listed twice is still followed once, or its events would
            // arrive twice.
            if (action->promptString == key && std::ranges::count(actions, action) == 0) Follow(action);
        }
    }
    // all_of is true for an empty list, so with no matching action needsAction alone decides. With
    // several actions, a single disabled one is enough to disable the button.
    const bool canAll = std::ranges::all_of(actions, [](const auto& action) { return action->Enabled(); });
    if (!canAll || (needsAction && actions.empty())) return OnEnableStatusChanged(false);
    if (needsAction && !buttonEnabled) OnEnableStatusChanged(true);
}

void ButtonPressHandler::Follow(const Shared<MurkwellPlayerActionBase>& action) {
    actions.push_back(action);
    ofActions.Add(action->OnPressBegin, this, &ButtonPressHandler::StartPress);
    ofActions.Add(action->OnPressEnd, this, &ButtonPressHandler::EndPress);
    ofActions.Add(action->OnPressComplete, this, &ButtonPressHandler::EndPress);
    ofActions.Add(action->OnEnableStatusChanged, this, &ButtonPressHandler::OnEnableStatusChanged);
}

void ButtonPressHandler::LeaveActions() {
    ofActions.End();
    actions.clear();
}

void ButtonPressHandler::StartPress() {
    if (buttonEnabled) ShowSprite(pressedSprite);
}

void ButtonPressHandler::EndPress() {
    if (buttonEnabled) ShowSprite(defaultSprite);
}

void ButtonPressHandler::OnEnableStatusChanged(bool enabled) {
    buttonEnabled = enabled;
    ShowSprite(enabled ? defaultSprite : disabledSprite);
    if (button) button->SetInteractable(enabled);
}

void ButtonPressHandler::ShowSprite(const Asset<Sprite>& sprite) {
    // buttonImage has to be set, since it is used without a check, unlike fillButtonImage.
    buttonImage->SetSprite(sprite);
    if (fillButtonImage) fillButtonImage->SetSprite(sprite);
}

void ButtonPressHandler::Describe(TypeBuilder<ButtonPressHandler>& type) {
    using Handler = ButtonPressHandler;
    type.Base<Component>();
    type.Fields<&Handler::promptKeys, &Handler::buttonImage, &Handler::fillButtonImage, &Handler::button,
                &Handler::pressedSprite, &Handler::disabledSprite, &Handler::needsAction>();
}

} // namespace murkwell
