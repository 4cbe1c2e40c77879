/*
 * Declares the tree entry that ties an item to its picture, notches, tooltip and selectable. What
 * is shown is derived from the save by RefreshUI, and the private handlers for events lead back to
 * it.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "docks/highlight_condition.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/image.h"
#include "engine/input/control.h"
#include "items/item_data.h"

namespace murkwell {

class BasicButtonWrapper;
class ResearchNotch;
class ResearchableSelectable;
class SpatialItemTooltipRequester;

// One item of a research tree, with a notch for each part that it takes.
class ResearchableEntry final : public Component {
public:
    // May be called again at any time after creation: it adds no notches and only brings the
    // present ones up to date.
    void RefreshUI();

    static void Describe(TypeBuilder<ResearchableEntry>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnResearchCompleted(Asset<SpatialItemData>) { RefreshUI(); }
    void ForcedRefresh(int) { RefreshUI(); }
    void OnNotchAnimationComplete() { RefreshUI(); }
    void OnInputChanged();
    void OnResearchableEntryClicked();

    void SetVisuals(); // sizes and notches, which follow from the item
    void RefreshState();
    void RefreshLook();
    void RefreshNotches();
    void RefreshAttentionCallout();

    Asset<SpatialItemData> spatialItemData;
    Ref<SpatialItemTooltipRequester> spatialItemTooltipRequester;
    Ref<ResearchableSelectable> researchableSelectable;
    Ref<BasicButtonWrapper> basicButtonWrapper;
    Ref<RectTransform> mainImageContainer;
    Ref<Image> backplateImage;
    Ref<Image> mainImage;
    // These follow the research prerequisites only, so they can be lit while the item's own
    // prerequisites still keep the entry locked.
    std::vector<Ref<Image>> linesToColorWhenPrerequisitesAreMet;
    std::vector<Ref<Image>> linesToColorWhenThisIsResearched;
    Asset<Material> silhouetteMaterial;
    float pixelsPerSquare = 0;
    Asset<ObjectTemplate> researchNotchTemplate;
    Ref<SceneObject> researchCompleteContainer;
    Ref<SceneObject> researchNotchContainer;
    Ref<SceneObject> attentionCallout; // may be absent
    std::vector<HighlightCondition> highlightConditions;

    // Made at run time by SetVisuals, one for each required point, and therefore not among the
    // described fields.
    std::vector<Ref<ResearchNotch>> researchNotches;
    // A copy of what the save said at the last RefreshState; the click handler relies on it, so a
    // change to the save needs a refresh.
    bool isResearched = false;
    bool areResearchPrerequisitesMet = false;
    bool areAllPrerequisitesMet = false;
};

} // namespace murkwell
