#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/event_handlers.h"
#include "engine/events/event.h"
#include "engine/input/input_action.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/render/texture.h"

namespace engine {
class Image;
}

namespace murkwell {

class BasicButtonWrapper;
class TextTooltipRequester;

// Shows what works an action on one kind of device, as a picture or by name. Whoever submits it wants another one.
class ControlBindingEntryUI final : public Component,
                                    public SubmitHandler,
                                    public SelectHandler,
                                    public DeselectHandler,
                                    public PointerClickHandler,
                                    public PointerEnterHandler,
                                    public PointerExitHandler {
public:
    InputSourceKind bindingSourceType = InputSourceKind::NONE;
    Event<Ref<ControlBindingEntryUI>> OnEntrySelected; // with none when it is left
    Event<Ref<ControlBindingEntryUI>> OnEntrySubmitted;
    Shared<InputAction> PlayerAction;
    bool Rebindable = false;
    bool Unbindable = false;

    void Init(const Shared<InputAction>& action, bool rebindable, bool unbindable);
    void Refresh() { Init(PlayerAction, Rebindable, Unbindable); }
    const Ref<BasicButtonWrapper>& ButtonWrapper() const { return basicButtonWrapper; }

    void OnSubmit(const CanvasEvent& event) override;
    void OnSelect(const CanvasEvent& event) override;
    void OnDeselect(const CanvasEvent&) override { OnEntrySelected.Raise({}); }
    void OnPointerClick(const PointerEvent& event) override { OnSubmit(event); }
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    static void Describe(TypeBuilder<ControlBindingEntryUI>& type);

private:
    Ref<BasicButtonWrapper> basicButtonWrapper;
    Ref<Text> backupTextField; // for inputs without a picture
    Ref<Image> bindingImage;
    bool canBeSelected = true;
};

// Gives an action its usual bindings back.
class ResetControlEntryUI final : public Component,
                                  public SubmitHandler,
                                  public SelectHandler,
                                  public PointerClickHandler {
public:
    Event<Ref<ResetControlEntryUI>> OnEntrySelected;
    Event<Ref<ResetControlEntryUI>> OnEntrySubmitted;
    Shared<InputAction> PlayerAction;
    bool Rebindable = false;

    void Init(const Shared<InputAction>& action, bool rebindable);
    const Ref<BasicButtonWrapper>& ButtonWrapper() const { return buttonWrapper; }

    void OnSubmit(const CanvasEvent&) override { OnEntrySubmitted.Raise(this); }
    void OnSelect(const CanvasEvent&) override { OnEntrySelected.Raise(this); }
    void OnPointerClick(const PointerEvent&) override { OnEntrySubmitted.Raise(this); }

    static void Describe(TypeBuilder<ResetControlEntryUI>& type);

private:
    Ref<BasicButtonWrapper> buttonWrapper;
    Asset<Sprite> nonRebindableSprite;
    Ref<TextTooltipRequester> unrebindableTooltipRequester; // tells why it can't be changed
    Ref<Image> resetButtonImage;
};

// The row of an action: its name, a cell for each kind of device, and the button that resets it.
class ControlEntryUI final : public Component {
public:
    std::vector<Ref<ControlBindingEntryUI>> controlBindingEntryUIs; // in the order of the columns
    Ref<ResetControlEntryUI> resetEntryUI;                          // may be absent
    Shared<InputAction> PlayerAction;
    bool Rebindable = false;
    bool Unbindable = false;

    void Init(const Shared<InputAction>& action, bool rebindable, bool unbindable);
    void Refresh() { Init(PlayerAction, Rebindable, Unbindable); }

    static void Describe(TypeBuilder<ControlEntryUI>& type);

private:
    Ref<LocalisedText> localizedPromptNameField;
    std::vector<Ref<SceneObject>> mouseAndKeyboardColumn; // shown while there is a keyboard or a mouse
};

// Whether the player can press keys or mouse buttons.
bool HasKeyboardOrMouse();

} // namespace murkwell
