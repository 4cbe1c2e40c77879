#pragma once

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/tweens/easing.h"

namespace murkwell {

class BuildingRecipeData;
class IDisplayableRecipe;

// A recipe's picture, so many units a cell, or smaller where there is less room.
Vector2 PictureSize(const IDisplayableRecipe& recipe, float cellSize, const Vector2& room);

// How a card of the construction screen comes in.
struct CardEntrance {
    float slideOutX = 0; // where it starts
    float slideOutDurationSec = 0;
    Easing slideOutEase = Easing::OUT_QUAD;
    float fadeTextDurationSec = 0;

    void Play(RectTransform& container, CanvasGroup& text) const;

    static void Describe(TypeBuilder<CardEntrance>& type);
};

// Shows what a recipe makes. Its picture fills up as the materials are laid in.
class ConstructableItemUI final : public Component {
public:
    void Init(const IDisplayableRecipe& recipe);
    void Close();
    void OnPercentageRecipeCompleteChanged(float percent) { targetFillAmount = percent; }

    static void Describe(TypeBuilder<ConstructableItemUI>& type);

private:
    void OnFrame() override;

    CardEntrance entrance;
    Ref<RectTransform> containerTransform;
    Ref<CanvasGroup> imageCanvasGroup;
    Ref<CanvasGroup> textCanvasGroup;
    Ref<LocalisedText> itemNameText;
    Ref<Text> quantityText;
    Ref<Image> itemImage;
    Ref<Image> itemImageFill;
    Ref<RectTransform> imageTransform;
    float cellSize = 0;
    float fadeImageDurationSec = 0;
    float fadeImageDelaySec = 0;
    float fillSpeed = 0;
    float targetFillAmount = 0;
};

// Shows what is built, and what it is good for.
class ConstructableBuildingUI final : public Component {
public:
    void Init(const BuildingRecipeData& recipe);
    void Close();

    static void Describe(TypeBuilder<ConstructableBuildingUI>& type);

private:
    CardEntrance entrance;
    Ref<RectTransform> headerContainerTransform;
    Ref<CanvasGroup> textCanvasGroup;
    Ref<LocalisedText> buildingNameText;
    Ref<LocalisedText> unlockDetailsText;
};

} // namespace murkwell
