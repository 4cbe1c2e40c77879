#pragma once

#include "engine/canvas/event_handlers.h"
#include "engine/canvas/graphic.h"
#include "engine/reflection/enum_table.h"

namespace engine {

enum class SelectionState { NORMAL, HIGHLIGHTED, PRESSED, SELECTED, DISABLED };

// The tint that a graphic takes in each state.
struct ColourBlock {
    Colour normal{1, 1, 1, 1};
    Colour highlighted{0.96f, 0.96f, 0.96f, 1};
    Colour pressed{0.78f, 0.78f, 0.78f, 1};
    Colour selected{0.96f, 0.96f, 0.96f, 1};
    Colour disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float multiplier = 1;
    float fadeSeconds = 0.1f;

    Colour In(SelectionState state) const; // without the multiplier
    static void Describe(TypeBuilder<ColourBlock>& type);
};

class Selectable;

// Where the selection goes from a selectable when the player presses a direction.
struct SelectionLinks {
    enum Mode { NONE, HORIZONTAL, VERTICAL, AUTOMATIC, EXPLICIT };
    Mode mode = AUTOMATIC;
    Ref<Selectable> up; // the four count in EXPLICIT
    Ref<Selectable> down;
    Ref<Selectable> left;
    Ref<Selectable> right;

    static void Describe(TypeBuilder<SelectionLinks>& type);
};
EnumTable Describe(SelectionLinks::Mode);

// Base of what players can select and use. It shows its state as the tint of a graphic.
// Who overrides OnEnabled, OnDisabled or a handler calls the base's too.
class Selectable : public Component,
                   public PointerEnterHandler,
                   public PointerExitHandler,
                   public PointerDownHandler,
                   public PointerUpHandler,
                   public SelectHandler,
                   public DeselectHandler,
                   public MoveHandler {
public:
    Ref<Graphic> targetGraphic; // the one beside it when it is left empty
    ColourBlock colours;
    SelectionLinks navigation;
    // Keys select it when nothing is selected. Of several, the one that was switched on last.
    bool isFirstChoice = false;

    RectTransform& Rectangle() const { return static_cast<RectTransform&>(*transform); }
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool interactable);
    // Interactable, and so are all canvas groups around it.
    bool IsUsable() const;

    static Ref<Selectable> FirstChoice();

    void Select();
    SelectionState State() const;
    // Shows the state that it is in, as after a change of its colours.
    void RefreshState(bool instant = false);

    // The neighbours to which the selection goes; none where it stays.
    Ref<Selectable> FindSelectable(MoveDirection direction);
    virtual Ref<Selectable> FindSelectableOnUp() { return FindNeighbour(MoveDirection::UP); }
    virtual Ref<Selectable> FindSelectableOnDown() { return FindNeighbour(MoveDirection::DOWN); }
    virtual Ref<Selectable> FindSelectableOnLeft() { return FindNeighbour(MoveDirection::LEFT); }
    virtual Ref<Selectable> FindSelectableOnRight() { return FindNeighbour(MoveDirection::RIGHT); }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnSelect(const CanvasEvent& event) override;
    void OnDeselect(const CanvasEvent& event) override;
    void OnMove(const MoveEvent& event) override;

    static void Describe(TypeBuilder<Selectable>& type);

protected:
    // Called whenever the state changes.
    virtual void DoStateTransition(SelectionState state, bool instant);

private:
    Ref<Selectable> FindNeighbour(MoveDirection direction) const;
    Ref<Selectable> FindAutomatic(MoveDirection direction) const;

    bool isInteractable = true;
    bool isPointerInside = false;
    bool isPointerDown = false;
    bool hasSelection = false;
};

} // namespace engine
