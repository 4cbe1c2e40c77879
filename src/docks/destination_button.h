#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace engine {
class Polyline;
}

namespace murkwell {

class BaseDestination;
class BasicButtonWrapper;
class SelectableWithNavigationPriority;

// Opens a destination of a dock, over which it hovers. It works once: each showing of the dock makes new ones.
class DestinationButton : public Component {
public:
    Ref<murkwell::BasicButtonWrapper> basicButtonWrapper;
    Ref<BaseDestination> destination;

    virtual void Init(Ref<BaseDestination> newDestination);
    // Empty for a button of another kind.
    Ref<SelectableWithNavigationPriority> GetSelectableWithNavigationPriority() const;

    static void Describe(TypeBuilder<DestinationButton>& type);

protected:
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    void OnClick();
    void ShowIcon();
    Ref<BaseDestination> DestinationToOpen() const;

    Ref<Text> textField;
    Ref<LocalisedText> destinationLocalizedString;
    Ref<SceneObject> questAttentionCallout;
    Ref<Image> icon;
};

// One that can keep its place on the screen, with a line to what it stands for, and tells how far that is built.
class VexDestinationButton final : public DestinationButton {
public:
    void Init(Ref<BaseDestination> newDestination) override;

    static void Describe(TypeBuilder<VexDestinationButton>& type);

private:
    void OnLateFrame() override;
    void PlaceOnScreen();
    void ShowUpgradeLevel();

    Ref<Polyline> uiLineRenderer;
    Ref<SceneObject> lineEndCap;
    Vector2 point0{0};
    Vector2 point1{0};
    Ref<SceneObject> upgradeAvailableMarker;
    Ref<SceneObject> upgradeLevelContainer;
    Ref<Text> upgradeLevelText;
};

// One of the boat's own: undock, rest and research.
class SubDestinationButton final : public Component {
public:
    Ref<murkwell::BasicButtonWrapper> basicButtonWrapper;
    Event<Ref<BaseDestination>> OnButtonSelectAction;
    Event<Ref<BaseDestination>> OnButtonDeselectAction;

    void Init(Ref<BaseDestination> newDestination);

    static void Describe(TypeBuilder<SubDestinationButton>& type);

private:
    void OnEnabled() override;
    void OnClick();
    void OnSelected() { OnButtonSelectAction.Raise(destination); }
    void OnDeselected() { OnButtonDeselectAction.Raise(destination); }

    Ref<Image> icon;
    Ref<SceneObject> questAttentionCallout;
    Ref<BaseDestination> destination;
};

} // namespace murkwell
