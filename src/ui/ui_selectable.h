#pragma once

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/objects/component.h"

namespace murkwell {

// Moves the focus frame onto its object while that is selected or pointed at.
class UISelectable : public Component,
                     public SelectHandler,
                     public DeselectHandler,
                     public PointerEnterHandler,
                     public PointerExitHandler,
                     public SubmitHandler,
                     public PointerClickHandler {
public:
    bool clearFocusOnSubmit = false;
    bool clearFocusOnDestroy = false;
    bool clearFocusOnDisable = false;
    bool delayForOneFrame = false;   // the frame comes a frame later
    bool strictPointerEnter = false; // a pointer over something inside doesn't count
    bool blockForTouchInput = false;

    // Who overrides them calls the base's too.
    void OnSelect(const CanvasEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnDeselect(const CanvasEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnDestroyed() override;
    void OnDisabled() override;

    static void Describe(TypeBuilder<UISelectable>& type);

private:
    void TakeFocusFrame();
    void ClearFocusFrame();
};

} // namespace murkwell
