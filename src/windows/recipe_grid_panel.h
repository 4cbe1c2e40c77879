#pragma once

#include "engine/assets/object_template.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/decimal.h"
#include "windows/construction_panel.h"

namespace murkwell {

class BasicButtonWrapper;
class ConstructableBuildingUI;
class ConstructableItemUI;
class RecipeData;
class SlidePanel;

// Takes the materials of a recipe, and makes it for money once all are there. What was laid in stays until then.
class RecipeGridPanel final : public ConstructionGridPanel {
public:
    Event<Asset<RecipeData>> OnRecipeComplete; // made and paid for; none when the player goes back

    void Show(Asset<RecipeData> recipe);

    static void Describe(TypeBuilder<RecipeGridPanel>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnStateChanged() override;
    void OnPlayerFundsChanged(Decimal total, Decimal change);
    void OnBackButtonClicked() { OnRecipeComplete.Raise({}); }
    void OnPurchaseButtonClicked();

    void ShowCard();
    void ExpandGrid();

    Asset<RecipeData> currentRecipe;
    Ref<BasicButtonWrapper> backToBlueprintsButton; // not for buildings, which stand on no list
    Ref<BasicButtonWrapper> bottomButton;
    LocalisedString bottomButtomStringWithCost;
    LocalisedString bottomButtomStringFree;
    Ref<ConstructableItemUI> itemUI;
    Ref<ConstructableBuildingUI> buildingUI;
    Ref<SceneObject> materialIcons;
    Asset<ObjectTemplate> materialIconTemplate;
    Ref<RectTransform> gridBackgroundTransform;
    Vector2 gridSize{0, 0};
    float gridExpandDurationSec = 0;
    float gridExpandDelaySec = 0;
    Easing gridExpandEase = Easing::OUT_QUAD;
    Ref<SlidePanel> slidePanelParent;
};

} // namespace murkwell
