/*
 * Declares one page of the fish catalogue, which shows a single species or stays empty.
 * FishCatalogue drives it: on every refresh it hands each page a species and that species' place
 * in allFish, or an empty asset and -1 when the list ends before the page. RefreshUI is the way
 * in, and PageLinkRequest is the way out, by which a page asks the catalogue to turn to another
 * species. The Show methods divide the filling of the page by part, and the members at the end
 * keep state about the species between calls.
 */
#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "items/item_data.h"
#include "ui/toggleable_with_backplate.h"

namespace engine {
class Material;
}

namespace murkwell {

class AberrationInfoUI;
class EncyclopediaConfig;
class HarvestTypeTagConfig;

// Shows one species, with question marks for what the player hasn't caught or sold yet. A new species fades in when the
// old one has faded out.
class EncyclopediaPage final : public Component {
public:
    // FishCatalogue listens to this from its OnCreated on, for each page that its Pages() returns.
    // Its handler refreshes the pages at once, so RefreshUI can be called on the sending page
    // while the event is still being raised.
    Event<Asset<FishItemData>> PageLinkRequest; // somebody wants to see this species

    // index is its place in the whole catalogue. Without a species the page is empty.
    void RefreshUI(Asset<FishItemData> itemData, int index);

    static void Describe(TypeBuilder<EncyclopediaPage>& type);

private:
    void Fade(float alpha);
    void PopulatePage(const Asset<FishItemData>& itemData, int index);
    void TakeColours(HarvestableType type);
    // This and the other methods that take a FishItemData reference need a real species. The empty
    // asset that stands for an empty page has to be sorted out before them.
    void ShowPicture(const FishItemData& fish);
    void ShowHarvestType(const FishItemData& fish);
    void ShowCaughtCount(int count);
    void ShowDescription(const FishItemData& fish);
    void ShowZone(const FishItemData& fish);
    void ShowGear(const FishItemData& fish);
    void ShowLargest(const FishItemData& fish);
    void ShowValue(const FishItemData& fish);
    void ShowTimes(const FishItemData& fish);
    void ShowRelatives(const FishItemData& fish);
    void ShowRelative(std::size_t slot, const Asset<FishItemData>& relative);

    float fadeDurationSec = 0;
    Asset<HarvestTypeTagConfig> harvestTypeTagConfig;
    Asset<EncyclopediaConfig> encyclopediaConfig;
    Colour itemImageColorIdentified;
    Colour itemImageColorUnidentified;
    // A factor, so 1 leaves the colour as it is.
    float trophyIconColorMultiplier = 1;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> pageContainer;
    Ref<Text> itemNameText;
    Ref<Image> itemImage;
    Ref<RectTransform> itemImageGrid; // 128 units a cell
    Ref<Image> itemImageBackplate;
    Ref<Image> undiscoveredItemImage;
    Asset<Sprite> undiscoveredAberrationSprite;
    Asset<Sprite> undiscoveredRegularSprite;
    Ref<Text> harvestTypeText;
    Ref<LocalisedText> harvestTypeLocalizedText;
    Ref<Image> harvestTypeBackplate;
    Ref<LocalisedText> caughtCounterLocalizedText;
    Ref<Text> caughtCounterText;
    Ref<Image> caughtCounterDiamond;
    Ref<Image> descriptionBackplate;
    Ref<Text> descriptionLocalizedText;
    Ref<LocalisedText> localizedZoneText;
    Ref<ToggleableTextWithBackplate> zoneText;
    Ref<Image> zoneImage;
    Ref<Text> largestText;
    Ref<Image> trophyIcon;
    Ref<Text> valueText;
    Ref<ToggleableImageWithBackplate> dayToggler;
    Ref<ToggleableImageWithBackplate> nightToggler;
    Dictionary<ItemSubtype, Ref<ToggleableTextWithBackplate>> catchTypeTexts;
    Ref<SceneObject> advancedTypeBackground;
    Ref<SceneObject> advancedTypeTag;
    Ref<LocalisedText> rodCatchTypeText;
    LocalisedString regularRodString;
    LocalisedString advancedRodString;
    Ref<LocalisedText> aberrationsHeaderText;
    LocalisedString aberrationOfLocalizedString;
    LocalisedString aberrationsLocalizedString;
    Ref<SceneObject> aberrationsContainer;
    Ref<SceneObject> objectWithoutAberrations;
    std::vector<Ref<AberrationInfoUI>> aberrationInfos;
    Asset<Material> intenselyAberratedUIMaterial;

    Tween fadeTween;
    // Of the species shown.
    bool isHidden = false; // never caught
    Colour tagColour;
    Colour textColour;
};

} // namespace murkwell
