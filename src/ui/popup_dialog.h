#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/button.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/localisation/localised_text.h"
#include "input/action_layer.h"
#include "input/murkwell_player_action.h"
#include "ui/dialog_options.h"

namespace murkwell {

class BasicButtonWrapper;

// A question with its buttons, made for one answer. While it shows, it has all input, and the player can't pause.
class PopupDialog final : public Component {
public:
    Ref<LocalisedText> localizedString;
    Asset<ObjectTemplate> buttonTemplate;
    Ref<SceneObject> buttonContainer;
    Ref<TransitionEffect> scrimTransitionEffect;
    Ref<Button> popupDismisser; // behind the dialog, over the whole screen; there may be none

    void Show(const DialogOptions& options, DialogAnswer answered);
    void Hide();
    void Dismiss(); // when the scene that asked is gone
    void OnButtonPressComplete(std::size_t index);
    void OnCloseActionPressed();
    void OnDismisserClicked();

    static void Describe(TypeBuilder<PopupDialog>& type);

private:
    void OnCreated() override;
    void FindBackOption();
    void ListenForBack();
    void StopListeningForBack();
    void AddButton(const DialogButtonOptions& options);
    void LinkButtons();
    Routine SelectButton();

    DialogOptions dialogOptions;
    DialogAnswer callback;
    bool isAnswered = false;
    std::optional<std::size_t> backOption;
    std::vector<Ref<BasicButtonWrapper>> buttons;
    Shared<MurkwellPlayerActionPress> closeAction;
    Shared<MurkwellPlayerActionPress> closeActionSecondary;
    bool cachedCanPause = false;
    ActionLayer cachedActionLayer = ActionLayer::NONE;
};

} // namespace murkwell
