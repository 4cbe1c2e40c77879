#pragma once

#include "core/prelude.h"
#include "engine/animation/animator.h"
#include "engine/canvas/image.h"
#include "engine/events/callback.h"
#include "engine/text/text.h"
#include "items/item_data.h"
#include "ui/popup_window.h"

namespace murkwell {

class BasicButtonWrapper;
class TabbedPanelContainer;

// Where the player spends research parts on gear. To hold the prompt of an entry spends one; screens that research
// other things borrow that prompt.
class ResearchWindow final : public PopupWindow {
public:
    Ref<TabbedPanelContainer> tabbedPanel;

    void Show() override;
    void Hide(WindowHideMode windowHideMode) override;
    void ShowResearchPrompt(Callback<> promptCompleteAction, ActionLayer actionLayer); // for the last one who asked
    void HideResearchPrompt(ActionLayer actionLayer);
    void FlashResearchItemCount() { researchCountAnimator->SetTrigger("failure"); }

    static void Describe(TypeBuilder<ResearchWindow>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void HandleResearchActionComplete();
    void UpdateResearchItemCount();
    void OnInventoryItemChanged(Asset<SpatialItemData> spatialItemData);
    void OnResearchCompleted(Asset<SpatialItemData>) { HideResearchPrompt(ActionLayer::POPUP_WINDOW); }
    void OnClosePointerEntered();

    Ref<BasicButtonWrapper> closeButton;
    Ref<Text> researchItemCount;
    Ref<Text> researchItemCountCopy;
    Ref<Image> animatedResearchItemCountImage;
    Asset<SpatialItemData> researchItemData;
    Ref<Animator> researchCountAnimator;
    Callback<> researchCompleteCallback;
    Shared<MurkwellPlayerActionHold> researchAction;
    ActionLayer promptLayer = ActionLayer::NONE; // that has the prompt
};

} // namespace murkwell
