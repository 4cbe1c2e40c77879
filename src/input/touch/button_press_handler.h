#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class BasicButton;
class MurkwellPlayerActionBase;
class MurkwellPlayerActionSet;

// Lets a button look pressed or disabled as the actions are that it stands for.
class ButtonPressHandler final : public Component {
public:
    void CheckForAction(Shared<MurkwellPlayerActionSet> actionSet);
    void StartPress();
    void EndPress();
    void OnEnableStatusChanged(bool enabled);

    static void Describe(TypeBuilder<ButtonPressHandler>& type);

private:
    void OnCreated() override { defaultSprite = buttonImage->GetSprite(); }
    void OnEnabled() override;
    void OnDisabled() override;

    void Follow(const Shared<MurkwellPlayerActionBase>& action);
    void LeaveActions();
    void ShowSprite(const Asset<Sprite>& sprite);

    std::vector<std::string> promptKeys;
    Ref<Image> buttonImage;
    Ref<Image> fillButtonImage; // looks the same; may be absent
    Ref<BasicButton> button;    // may be absent
    Asset<Sprite> pressedSprite;
    Asset<Sprite> disabledSprite;
    bool needsAction = false; // looks disabled while none of its actions is offered
    Asset<Sprite> defaultSprite;
    std::vector<Shared<MurkwellPlayerActionBase>> actions;
    Subscriptions ofActions;
    bool buttonEnabled = true;
};

} // namespace murkwell
