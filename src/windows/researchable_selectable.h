#pragma once

#include "core/prelude.h"
#include "engine/events/callback.h"
#include "input/action_layer.h"
#include "ui/ui_selectable.h"

namespace murkwell {

class UIElementActionActivator;

// Lies on what can be researched, and offers that while it has the focus. A finger has to touch it once before it can
// hold it.
class ResearchableSelectable final : public UISelectable, public PointerUpHandler {
public:
    bool CanBeResearched = false;
    Callback<> promptCompleteAction; // one more part was spent on it
    ActionLayer actionLayer = ActionLayer::POPUP_WINDOW;

    void OnSelect(const CanvasEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnDeselect(const CanvasEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    static void Describe(TypeBuilder<ResearchableSelectable>& type);

private:
    bool OfferResearch(); // false while the player holds an item
    void ForcedDeselect();
    void OnTabChanged(int) { ForcedDeselect(); }

    Ref<UIElementActionActivator> touchActionActivator;
};

// The ground behind them: to press it takes the focus away.
class ResearchableSelectableClearer final : public Component, public PointerDownHandler {
public:
    void OnPointerDown(const PointerEvent& event) override;

    static void Describe(TypeBuilder<ResearchableSelectableClearer>& type);

private:
    ActionLayer actionLayer = ActionLayer::POPUP_WINDOW;
};

} // namespace murkwell
