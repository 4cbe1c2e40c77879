#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/render/texture.h"
#include "input/murkwell_control_enum.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

// Shows the key or button that performs an action, for the device in the player's hands: pressed while it is pressed,
// dimmed while the action is disabled, and with a ring that drains while it has to be held.
class ControlPromptIcon final : public Component {
public:
    void Init(const Shared<MurkwellPlayerActionBase>& action); // with its primary control
    void Init(const Shared<MurkwellPlayerActionBase>& action, const Shared<InputAction>& control);
    bool HasPicture() const;
    void SetTouchOverrideSprite(const Asset<Sprite>& sprite) { touchOverrideSprite = sprite; }

    static void Describe(TypeBuilder<ControlPromptIcon>& type);

private:
    void OnEnabled() override;
    void OnFrame() override { ShowProgress(); }
    void OnInputChanged();
    void OnBindingChanged(Ref<InputAction> control);
    void OnPressBegin() { controlImage->SetSprite(downSprite); }
    void OnPressEnd() { controlImage->SetSprite(upSprite); }
    void OnEnableStatusChanged(bool isEnabled);

    void ShowGlyph();
    bool TakeSprites();
    void FitWidth();
    void ShowRings(bool show);
    void ShowProgress();
    void FollowAction();
    static void Show(const Ref<Image>& image, bool show);

    Ref<Image> controlImage;
    Ref<Image> holdActionFill;
    Ref<Image> holdActionBack;
    Ref<Image> delegateActionFill;
    Colour enabledColor{1, 1, 1, 1};
    Colour holdFillEnabledColor{1, 1, 1, 1};
    Colour disabledColor{1, 1, 1, 0.4f};
    float delegateSpinSpeedDegPerSec = 360;
    bool showGlyphsForTouch = false;
    Asset<Sprite> touchOverrideSprite;
    Asset<Sprite> upSprite;
    Asset<Sprite> downSprite;
    Shared<MurkwellPlayerActionBase> murkwellPlayerAction; // may be absent
    Shared<MurkwellPlayerActionHold> hold;                 // the same, if it is one
    Shared<MurkwellPlayerActionHoldDelegate> delegatedHold;
    Subscriptions ofAction;
    Shared<InputAction> playerAction;
};

// Shows the same control at all times, without an action.
class ControlPromptIconWrapper final : public Component {
public:
    Ref<ControlPromptIcon> controlPromptIcon;
    MurkwellControlEnum controlEnum = MurkwellControlEnum::MOVE_FORWARD;

    static void Describe(TypeBuilder<ControlPromptIconWrapper>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
