/*
 * Fills and animates the two cards of the construction screen, one for a product and one for a
 * building. Init switches a card's object on, starts its entrance and sets its texts; Close only
 * switches the object off. The product card also has a fill that OnFrame moves towards the last
 * reported percentage. Init sets that target back to 0, so a percentage has to be reported after
 * it.
 */
#include "windows/constructable_item_ui.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "texts/number_text.h"
#include "upgrades/recipe_data.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

// Taken once from the width and once from the height, so it is what both sides share, not the gap
// on each.
constexpr float pictureMargin = 12; // around the picture

// A hull's name is given the numbers of its upgrade, so a hull recipe must have its
// hullUpgradeData set.
LocalisedString ProductName(const IDisplayableRecipe& recipe) {
    const auto* hull = dynamic_cast<const HullRecipeData*>(&recipe);
    return hull ? recipe.GetItemNameKey().With(NumbersOf(*hull->hullUpgradeData)) : recipe.GetItemNameKey();
}

} // namespace

// The smaller ratio scales both sides, which keeps the proportions, and the 1 stops a small
// picture from growing. With 3 by 2 cells of 100 in a room of 150 by 180, the ratios are 0.5 and
// 0.9, which gives 150 by 100. Width and height are divisors and must be above zero.
Vector2 PictureSize(const IDisplayableRecipe& recipe, float cellSize, const Vector2& room) {
    const Vector2 size = cellSize * Vector2(recipe.GetWidth(), recipe.GetHeight());
    return size * std::min({1.0f, room.x / size.x, room.y / size.y});
}

void CardEntrance::Play(RectTransform& container, CanvasGroup& text) const {
    TweenAnchoredX(container, 0, slideOutDurationSec).From(slideOutX).Ease(slideOutEase);
    TweenAlpha(text, 1, fadeTextDurationSec).From(0);
}

void ConstructableItemUI::Init(const IDisplayableRecipe& recipe) {
    object->SetActive(true);
    entrance.Play(*containerTransform, *textCanvasGroup);
    TweenAlpha(*imageCanvasGroup, 1, fadeImageDurationSec).From(0).Delay(fadeImageDelaySec);
    itemNameText->SetReference(ProductName(recipe));
    const int quantity = recipe.GetQuantityProduced();
    quantityText->SetText("x" + std::to_string(quantity));
    quantityText->object->SetActive(quantity > 1);
    itemImage->SetSprite(recipe.GetSprite());
    itemImageFill->SetSprite(recipe.GetSprite());
    // Fill and target are both cleared, or a card used before would start with the last recipe's
    // fill.
    itemImageFill->SetFillAmount(0);
    targetFillAmount = 0;
    const auto& frame = static_cast<const RectTransform&>(*imageCanvasGroup->transform);
    imageTransform->SetSize(
        PictureSize(recipe, cellSize, {frame.Width() - pictureMargin, frame.Height() - pictureMargin}));
}

void ConstructableItemUI::Close() { object->SetActive(false); }
void ConstructableBuildingUI::Close() { object->SetActive(false); }

// Covers a share of the remaining way, so it slows down near the target: at a fillSpeed of 5,
// frames of 0.1 s bring it from 0 to 0.5, then 0.75 of a full target. The cap at 1 keeps a long
// frame from overshooting.
void ConstructableItemUI::OnFrame() {
    const float step = std::min(Time::delta * fillSpeed, 1.0f);
    itemImageFill->SetFillAmount(std::lerp(itemImageFill->FillAmount(), targetFillAmount, step));
}

void ConstructableBuildingUI::Init(const BuildingRecipeData& recipe) {
    object->SetActive(true);
    entrance.Play(*headerContainerTransform, *textCanvasGroup);
    buildingNameText->SetReference(recipe.buildingNameKey);
    unlockDetailsText->SetReference(recipe.buildingDescriptionKey);
}

void CardEntrance::Describe(TypeBuilder<CardEntrance>& type) {
    type.Fields<&CardEntrance::slideOutX, &CardEntrance::slideOutDurationSec, &CardEntrance::slideOutEase,
                &CardEntrance::fadeTextDurationSec>();
}

// targetFillAmount is left out, as it belongs to the running card and Init resets it.
void ConstructableItemUI::Describe(TypeBuilder<ConstructableItemUI>& type) {
    using Me = ConstructableItemUI;
    type.Base<Component>();
    type.Fields<&Me::entrance, &Me::containerTransform, &Me::imageCanvasGroup, &Me::textCanvasGroup, &Me::itemNameText,
                &Me::quantityText, &Me::itemImage, &Me::itemImageFill, &Me::imageTransform, &Me::cellSize,
                &Me::fadeImageDurationSec, &Me::fadeImageDelaySec, &Me::fillSpeed>();
}

void ConstructableBuildingUI::Describe(TypeBuilder<ConstructableBuildingUI>& type) {
    using Me = ConstructableBuildingUI;
    type.Base<Component>();
    type.Fields<&Me::entrance, &Me::headerContainerTransform, &Me::textCanvasGroup, &Me::buildingNameText,
                &Me::unlockDetailsText>();
}

} // namespace murkwell
