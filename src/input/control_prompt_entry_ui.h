/*
 * Declares the prompt row that ControlPromptUI takes from a pool and fills through Init. The
 * references listed in Describe belong to the row's layout, while the members after them hold the
 * state of the action shown at the moment. The backplate, its button, the text field and either
 * icon may be missing when a row is filled, as they are tested before use there.
 */
#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/render/texture.h"
#include "input/control_prompt_mode.h"
#include "input/murkwell_player_action.h"

namespace engine {
class Button;
class Image;
class LocalisedText;
class Text;
} // namespace engine

namespace murkwell {

class BasicButtonWrapper;
class ControlPromptIcon;

// A row that says what an action does and shows its keys. For mouse and finger the row itself is a button that presses
// them.
class ControlPromptEntryUI final : public Component {
public:
    // May be called again on the same row to show another action.
    void Init(const Shared<MurkwellPlayerActionBase>& action, ControlPromptMode mode);
    void SetTouchOverrideSprites(const Asset<Sprite>& sprite1, const Asset<Sprite>& sprite2);

    static void Describe(TypeBuilder<ControlPromptEntryUI>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    // The text doesn't depend on the device, so the icons are enough.
    void OnInputChanged() { ShowIcons(); }
    void OnPointerDown();
    void OnPointerUp();
    void OnEnableStatusChanged(bool isEnabled);
    void OnPromptStringChanged(std::string key);

    void FollowAction();
    void ShowText();
    void ShowIcons();
    void ShowIcon(const Ref<ControlPromptIcon>& icon, const Shared<InputAction>& control, bool show);
    bool IsBound(const Shared<InputAction>& control) const;
    bool IsPressable() const;

    Ref<Image> backplate;
    Ref<SceneObject> controlPromptContainer;
    Ref<ControlPromptIcon> controlPromptIcon1;
    Ref<ControlPromptIcon> controlPromptIcon2;
    Ref<Text> controlTextField;
    // Needed in every mode but CUSTOM, because ShowText uses it unchecked.
    Ref<LocalisedText> localizedString;
    Colour enabledColor{1, 1, 1, 1};
    Colour disabledColor{1, 1, 1, 0.4f};
    Ref<BasicButtonWrapper> basicButtonWrapper;
    Ref<Button> backplateButton;
    // The row still shows its prompt when this is set, but IsPressable turns presses away.
    bool disableButtonActions = false;

    Shared<MurkwellPlayerActionBase> murkwellPlayerAction;
    // Ended before another action is followed, or the row would still react to the one it showed
    // earlier.
    Subscriptions ofAction;
    ControlPromptMode controlPromptMode = ControlPromptMode::NONE;
    Colour alertColor{1, 1, 1, 1};
    Shared<MurkwellPlayerActionHold> alertingHold; // colours the text while it is held
    bool isPressing = false;                       // with a pointer
};

} // namespace murkwell
