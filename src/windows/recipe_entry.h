/*
 * Declares a reusable place for a recipe, which reports through two events and leaves the response
 * to its owner. The owner calls Init for each new recipe and AnimateIn after it; the references
 * and timings are set up through Describe, while the last two members are worked out at run time.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"
#include "engine/tweens/easing.h"
#include "ui/tooltips/tooltip_mode.h"

namespace engine {
class Selectable;
}

namespace murkwell {

class AbilityTooltipRequester;
class AttentionCallout;
class BasicButtonWrapper;
class QuestStepData;
class RecipeData;
class ResearchNotch;
class ResearchableSelectable;
class SpatialItemData;
class SpatialItemTooltipRequester;
class UpgradeTooltipRequester;

// A recipe on the list. One that needs research takes research parts first, and opens with the last of them.
class RecipeEntry final : public Component {
public:
    // Empty until Init. The type needs its namespace, as the member's name hides it here.
    Asset<murkwell::RecipeData> RecipeData;
    // Raised by a click on a recipe that is researched and not owned, and by the part that
    // completes the research.
    Event<Asset<murkwell::RecipeData>> OnRecipeSelected;
    // Raised when a part was asked for but none could be spent.
    Event<> OnRecipeFailedToSpendResearch;

    void Init(Asset<murkwell::RecipeData> recipe);
    void AnimateIn();
    void Select(); // gives it the focus

    static void Describe(TypeBuilder<RecipeEntry>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnSelected();
    void OnRecipeEntryClicked();
    // Which item was researched doesn't matter: the entry reads its own state from the record
    // again.
    void OnResearchCompleted(Asset<SpatialItemData>) { RefreshUI(); }
    void OnQuestStepCompleted(Asset<QuestStepData>) { RefreshUI(); }
    void AddResearchPart();

    void MakeNotches();
    void ChooseTooltip();
    void RefreshUI();
    bool IsOneTimeAndAlreadyOwned() const;

    Ref<Selectable> selectable;
    Ref<SpatialItemTooltipRequester> spatialItemTooltipRequester;
    Ref<AbilityTooltipRequester> abilityTooltipRequester;
    Ref<UpgradeTooltipRequester> upgradeTooltipRequester;
    Ref<ResearchableSelectable> researchableSelectable;
    TooltipMode tooltipMode = TooltipMode::RECIPE;
    Ref<BasicButtonWrapper> basicButtonWrapper;
    Ref<RectTransform> mainImageContainer;
    Ref<RectTransform> childImageContainer;
    Ref<Image> mainImage;
    float pixelsPerSquare = 0;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> alreadyOwnedIcon;
    Ref<Text> quantityText;
    Asset<Material> silhouetteMaterial; // while it needs research
    Asset<ObjectTemplate> researchNotchTemplate;
    Ref<SceneObject> researchNotchContainer;
    float imageFadeDurationSec = 0;
    Easing scaleEase = Easing::OUT_QUAD;
    float scaleDurationSec = 0;
    // Optional; RefreshUI skips it when it isn't set.
    Ref<AttentionCallout> attentionCallout;

    // Stored by RefreshUI, and what clicks and research parts are checked against until the next
    // refresh.
    bool needsResearching = false;
    // One for each part the recipe requires, in filling order; rebuilt by Init.
    std::vector<Ref<ResearchNotch>> researchNotches;
};

} // namespace murkwell
