/*
 * Shows one item of the research tree and spends parts on it. The selectable gets
 * OnResearchableEntryClicked as its callback, so a completed hold in the research window ends up
 * here; there a part is taken, the progress in the save goes up by one and everything is drawn
 * anew. RefreshUI is the common way to redraw: it first reads the save into the three flags, from
 * which the look and the notches then follow. It runs on enabling, on a change of tab, after any
 * completed research and when a notch has finished its animation.
 */
#include "windows/researchable_entry.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/tabbed_panel_container.h"
#include "ui/tooltips/tooltip_requester.h"
#include "ui/ui_controller.h"
#include "upgrades/research_helper.h"
#include "upgrades/research_notch.h"
#include "upgrades/research_prerequisites.h"
#include "windows/research_window.h"
#include "windows/researchable_selectable.h"

namespace murkwell {
namespace {

// The window must exist before an entry is enabled, as OnEnabled reaches the tabs through this.
ResearchWindow& Research() { return *Screens().researchWindow; }

template <class Prerequisite>
bool AreMet(const std::vector<Shared<Prerequisite>>& prerequisites) {
    // An empty list counts as met, so an item without prerequisites is open from the start.
    return std::ranges::all_of(prerequisites, [](const auto& one) { return one->IsPrerequisiteMet(); });
}

Colour ColourWhen(bool isDone) {
    return ColourOf(isDone ? MurkwellColorTypeEnum::POSITIVE : MurkwellColorTypeEnum::DISABLED);
}

void Paint(const std::vector<Ref<Image>>& lines, bool isDone) {
    for (const auto& line : lines) line->SetColour(ColourWhen(isDone));
}

} // namespace

void ResearchableEntry::OnCreated() {
    researchableSelectable->promptCompleteAction = {this, &ResearchableEntry::OnResearchableEntryClicked};
    spatialItemTooltipRequester->SpatialItemData = spatialItemData;
    SetVisuals();
}

void ResearchableEntry::SetVisuals() {
    mainImage->SetSprite(spatialItemData->GetSprite());
    // The image, its container and the backplate share one size taken from the item's grid: at 50
    // pixels per square, an item 2 wide and 3 high gets 100 by 150.
    const Vector2 size = pixelsPerSquare * Vector2(spatialItemData->GetWidth(), spatialItemData->GetHeight());
    for (RectTransform* rectangle : {mainImageContainer.Get(), &mainImage->Rectangle(), &backplateImage->Rectangle()}) {
        rectangle->SetSize(size);
    }
    // Appends without clearing, so it must run just once for an entry; OnCreated sees to that. The
    // number of notches later stands for the number of parts needed.
    for (int point = 0; point < spatialItemData->researchPointsRequired; ++point) {
        researchNotches.push_back(Instantiate<ResearchNotch>(researchNotchTemplate, researchNotchContainer));
    }
}

void ResearchableEntry::OnEnabled() {
    for (const auto& notch : researchNotches) {
        notch->OnAnimationCompleteAction = {this, &ResearchableEntry::OnNotchAnimationComplete};
    }
    Listen(Research().tabbedPanel->OnTabChanged, &ResearchableEntry::ForcedRefresh);
    Listen(Input().OnInputChanged, &ResearchableEntry::OnInputChanged);
    // Called by hand as well, because the events only tell of later changes and the entry needs
    // the present state now.
    OnInputChanged();
    RefreshUI();
    Listen(Events().OnResearchCompleted, &ResearchableEntry::OnResearchCompleted);
}

void ResearchableEntry::OnDisabled() {
    for (const auto& notch : researchNotches) {
        // A notch may already be gone when the entry is switched off, hence the check.
        if (notch) notch->OnAnimationCompleteAction = {};
    }
}

void ResearchableEntry::OnInputChanged() {
    basicButtonWrapper->SetInteractable(Input().CurrentDeviceStyle() != DeviceStyle::TOUCH);
}

void ResearchableEntry::OnResearchableEntryClicked() {
    // Checked here too, and before SpendResearchItem, so that a call for a finished or locked
    // entry costs no part.
    if (isResearched || !areAllPrerequisitesMet) return;
    if (!Game().ResearchHelper->SpendResearchItem()) {
        Research().FlashResearchItemCount();
        return CustomDebug::EditorLog(
            "[ResearchableEntry] OnResearchableEntryClicked() failed to spend research item.");
    }
    // Comes only after a part has been spent. With three notches, a result of 2 leaves the prompt
    // up for the next hold, while 3 takes it away together with the tooltip.
    const int points = Record().AdjustResearchProgress(*spatialItemData, 1);
    const int notches = static_cast<int>(researchNotches.size());
    if (points >= notches) {
        Research().HideResearchPrompt(ActionLayer::POPUP_WINDOW);
        spatialItemTooltipRequester->OnForceDeselect();
    }
    RefreshUI();
    // Progress counts from one and the vector from zero: a result of 2 animates the notch at index
    // 1. Progress beyond the last notch has none to animate, and the condition keeps the index
    // within range.
    if (points <= notches) researchNotches[static_cast<std::size_t>(points - 1)]->AnimateFill();
}

void ResearchableEntry::RefreshUI() {
    RefreshState();
    RefreshLook();
    RefreshNotches();
    RefreshAttentionCallout();
}

void ResearchableEntry::RefreshState() {
    // Goes before the other refresh steps, which read these flags. The research prerequisites are
    // kept apart from the full set because the lines leading to the entry are coloured by them
    // alone. CanBeResearched decides whether the selectable offers the prompt at all.
    isResearched = Record().GetIsItemResearched(*spatialItemData);
    areResearchPrerequisitesMet = AreMet(spatialItemData->researchPrerequisites);
    areAllPrerequisitesMet = areResearchPrerequisitesMet && AreMet(spatialItemData->itemOwnPrerequisites);
    researchableSelectable->CanBeResearched = areAllPrerequisitesMet && !isResearched;
}

void ResearchableEntry::RefreshLook() {
    // A researched item stays recognisable even if its prerequisites do not hold; otherwise it is
    // drawn with silhouetteMaterial and its tooltip is a mystery.
    const bool isKnown = isResearched || areAllPrerequisitesMet;
    mainImage->SetMaterial(isKnown ? Asset<Material>() : silhouetteMaterial);
    spatialItemTooltipRequester->TooltipMode = isKnown ? TooltipMode::RESEARCH_PREVIEW : TooltipMode::MYSTERY;
    backplateImage->SetColour(ColourWhen(isResearched));
    Paint(linesToColorWhenPrerequisitesAreMet, areResearchPrerequisitesMet);
    Paint(linesToColorWhenThisIsResearched, isResearched);
}

void ResearchableEntry::RefreshNotches() {
    researchNotchContainer->SetActive(!isResearched);
    researchCompleteContainer->SetActive(isResearched);
    if (isResearched) return;
    int left = Record().GetResearchProgress(*spatialItemData);
    // Fills from the front: with progress 2 and three notches the comparisons are 2 > 0, 1 > 0 and
    // 0 > 0, so the first two are filled and the third is empty.
    for (const auto& notch : researchNotches) notch->SetFilled(left-- > 0);
}

void ResearchableEntry::RefreshAttentionCallout() {
    if (attentionCallout) attentionCallout->SetActive(HighlightCondition::AnyHolds(highlightConditions));
}

void ResearchableEntry::Describe(TypeBuilder<ResearchableEntry>& type) {
    using Me = ResearchableEntry;
    type.Base<Component>();
    type.Fields<&Me::spatialItemData, &Me::spatialItemTooltipRequester, &Me::researchableSelectable,
                &Me::basicButtonWrapper, &Me::mainImageContainer, &Me::backplateImage, &Me::mainImage,
                &Me::linesToColorWhenPrerequisitesAreMet, &Me::linesToColorWhenThisIsResearched,
                &Me::silhouetteMaterial, &Me::pixelsPerSquare, &Me::researchNotchTemplate,
                &Me::researchCompleteContainer, &Me::researchNotchContainer, &Me::attentionCallout,
                &Me::highlightConditions>();
}

} // namespace murkwell
