/*
 * Shows one fish on a page of the encyclopaedia, or an empty page where there is none. RefreshUI
 * fades the old content out, and only when that is done does PopulatePage fill in the new one and
 * fade it in. PopulatePage first sets isHidden and the two colours, which the Show methods then
 * read, so none of these may run before it. What the player has caught and sold decides which
 * facts are withheld. A press on a related fish leaves the page as a PageLinkRequest.
 */
#include "windows/encyclopedia_page.h"

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/localisation/localisation.h"
#include "engine/math/colours.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "fishing/harvest_type_tag_config.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"
#include "windows/aberration_info_ui.h"
#include "windows/encyclopedia_config.h"

namespace murkwell {
namespace {

// A fish of 3 by 1 cells gets a picture grid of 384 by 128.
constexpr float unitsPerCell = 128;
constexpr const char* unknown = "???";

// For the log, where an empty page has no fish to ask for its name.
std::string NameOrNone(const Asset<FishItemData>& fish) { return fish ? fish->name : ""; }

// Returns null after logging when the key has no entry, so a gap in the configuration doesn't stop
// the page; each caller has to test the result. The last argument only completes the message.
template <class Value, class Key>
const Value* FindOrComplain(const Dictionary<Key, Value>& lookup, Key key, const char* what) {
    const Value* found = lookup.Find(key);
    if (!found) {
        CustomDebug::EditorLogError("[EncyclopediaPage] RefreshUI(" + NameOf(key) + ") couldn't find " + what +
                                    " in config.");
    }
    return found;
}

} // namespace

// The content is exchanged while the page is invisible. A further call during the fade kills the
// running tween and starts one whose callback carries the newer fish.
void EncyclopediaPage::RefreshUI(Asset<FishItemData> itemData, int index) {
    CustomDebug::EditorLog("[EncyclopediaPage:" + Name() + "] RefreshUI(" + NameOrNone(itemData) + ")");
    Fade(0);
    // Fish and index are captured by value, because the callback runs after this method has
    // returned.
    fadeTween.OnCompleted(this, [this, itemData, index] { PopulatePage(itemData, index); });
}

// Both directions share one handle. Killing the former tween first keeps two of them from pulling
// the same alpha different ways.
void EncyclopediaPage::Fade(float alpha) {
    fadeTween.Kill();
    fadeTween = TweenAlpha(*canvasGroup, alpha, fadeDurationSec).Unscaled();
}

void EncyclopediaPage::PopulatePage(const Asset<FishItemData>& itemData, int index) {
    CustomDebug::EditorLog("[EncyclopediaPage:" + Name() + "] PopulatePage(" + NameOrNone(itemData) + ", " +
                           std::to_string(index) + ")");
    pageContainer->SetActive(bool(itemData));
    // Returns without fading in, so an empty page stays at alpha 0 until a later call brings a
    // fish.
    if (!itemData) return;
    const FishItemData& fish = *itemData;
    const int count = Record().GetCaughtCountById(fish.id);
    // One catch is enough to reveal a fish. This and the colours have to be set before the Show
    // methods below.
    isHidden = count < 1;
    TakeColours(fish.harvestableType);
    const std::string name = isHidden ? unknown : Localisation::GetText(fish.itemNameKey);
    // The index counts from 0 and the page from 1, so index 0 reads "#1". The number is shown even
    // while the name is not.
    itemNameText->SetText("#" + std::to_string(index + 1) + " " + name);
    ShowPicture(fish);
    ShowHarvestType(fish);
    ShowCaughtCount(count);
    ShowDescription(fish);
    ShowZone(fish);
    ShowGear(fish);
    ShowLargest(fish);
    ShowValue(fish);
    ShowTimes(fish);
    ShowRelatives(fish);
    Fade(1);
}

// A type without an entry falls back to the neutral colour and black text, so the colours of the
// previous fish never linger.
void EncyclopediaPage::TakeColours(HarvestableType type) {
    const Colour* tag = FindOrComplain(harvestTypeTagConfig->colorLookup, type, "color");
    const Colour* text = FindOrComplain(harvestTypeTagConfig->textColorLookup, type, "text color");
    tagColour = tag ? *tag : ColourOf(MurkwellColorTypeEnum::NEUTRAL);
    textColour = text ? *text : black;
}

// An uncaught fish keeps its own sprite but is tinted with the unidentified colour, and goes
// without the intense material even if it asks for it. The empty material takes off what an
// earlier fish may have left on this shared image.
void EncyclopediaPage::ShowPicture(const FishItemData& fish) {
    const bool isGlaring = !isHidden && fish.useIntenseAberratedUIShader;
    itemImage->SetSprite(fish.GetSprite());
    itemImage->SetColour(isHidden ? itemImageColorUnidentified : itemImageColorIdentified);
    itemImage->SetMaterial(isGlaring ? intenselyAberratedUIMaterial : Asset<Material>());
    itemImageGrid->SetSize(Vector2(fish.GetWidth(), fish.GetHeight()) * unitsPerCell);
    itemImageBackplate->SetColour(tagColour);
    // Set for every fish, but visible only for an uncaught one. Its sprite and colour still tell
    // an aberration from a regular fish.
    undiscoveredItemImage->SetSprite(fish.isAberration ? undiscoveredAberrationSprite : undiscoveredRegularSprite);
    undiscoveredItemImage->SetColour(
        ColourOf(fish.isAberration ? MurkwellColorTypeEnum::NEUTRAL : MurkwellColorTypeEnum::NEGATIVE));
    undiscoveredItemImage->object->SetActive(isHidden);
}

void EncyclopediaPage::ShowHarvestType(const FishItemData& fish) {
    harvestTypeBackplate->SetColour(tagColour);
    harvestTypeText->SetColour(textColour);
    const HarvestableType type = fish.harvestableType;
    // These two types show the depth in place of a type name, so they are kept away from the
    // lookup and need no string there.
    if (type == HarvestableType::CRAB || type == HarvestableType::NONE) {
        harvestTypeLocalizedText->SetReference(
            {LanguageManager::STRING_TABLE, "encyclopedia.depth", {fish.GetDepthString()}});
    } else if (const auto* key = FindOrComplain(harvestTypeTagConfig->stringLookup, type, "string")) {
        harvestTypeLocalizedText->SetReference({LanguageManager::STRING_TABLE, *key, {}});
    }
}

// The count goes into both texts as their argument. isHidden comes from the same count, so
// "caught-some" is used from 1 upwards.
void EncyclopediaPage::ShowCaughtCount(int count) {
    caughtCounterLocalizedText->SetReference(
        {LanguageManager::STRING_TABLE, isHidden ? "encyclopedia.caught-none" : "encyclopedia.caught-some", {count}});
    const Colour colour = isHidden ? ColourOf(MurkwellColorTypeEnum::NEGATIVE) : black;
    caughtCounterText->SetColour(colour);
    caughtCounterDiamond->SetColour(colour);
}

void EncyclopediaPage::ShowDescription(const FishItemData& fish) {
    // Set as finished text and not as a reference, since the question marks have no key in the
    // string table.
    descriptionLocalizedText->SetText(isHidden ? unknown : Localisation::GetText(fish.itemDescriptionKey));
    descriptionLocalizedText->SetColour(textColour);
    descriptionBackplate->SetColour(tagColour);
}

// The place is withheld only if the fish is uncaught and also asks for it; any other uncaught fish
// shows where it lives. NONE is looked up like a real zone and needs its own entries. A fish of
// several zones is looked up by its combined value, not zone by zone.
void EncyclopediaPage::ShowZone(const FishItemData& fish) {
    const ZoneEnum zone = isHidden && fish.locationHiddenUntilCaught ? ZoneEnum::NONE : fish.zonesFoundIn;
    const auto* name = FindOrComplain(encyclopediaConfig->zoneStrings, zone, "zone string");
    const auto* icon = FindOrComplain(encyclopediaConfig->zoneIconSprites, zone, "zone icon");
    if (name) localizedZoneText->SetReference(*name);
    if (icon) zoneImage->SetSprite(*icon);
    zoneText->highlightedBackplateColor = tagColour;
    zoneText->highlightedTextColor = textColour;
    zoneText->SetHighlighted(true);
}

// Gear is shown for uncaught fish too. A label whose subtype is missing from this table gets the
// colours but keeps its highlight as it was, so a new kind of gear needs a row here.
void EncyclopediaPage::ShowGear(const FishItemData& fish) {
    const Dictionary<ItemSubtype, bool> catches{{ItemSubtype::ROD, fish.canBeCaughtByRod},
                                                {ItemSubtype::POT, fish.canBeCaughtByPot},
                                                {ItemSubtype::NET, fish.canBeCaughtByNet}};
    for (const auto& [gear, label] : catchTypeTexts) {
        label->highlightedTextColor = textColour;
        label->highlightedBackplateColor = tagColour;
        if (const bool* doesCatch = catches.Find(gear)) label->SetHighlighted(*doesCatch);
    }
    // Background and tag are independent: the first follows the content pack, the second the
    // equipment the fish requires. The latter also picks the wording for the rod.
    const bool isOfSecondExpansion =
        std::ranges::find(fish.contentPacks, ContentPack::DLC_2) != fish.contentPacks.end();
    advancedTypeBackground->SetActive(isOfSecondExpansion);
    advancedTypeTag->SetActive(fish.requiresAdvancedEquipment);
    rodCatchTypeText->SetReference(fish.requiresAdvancedEquipment ? advancedRodString : regularRodString);
}

// The record must lie above trophyMaxSize to turn the icon gold; one exactly at the limit leaves
// it black. The multiplier applies to the three colour channels and not to alpha, which stays 1:
// with a factor of 0.5, a red of 0.8 becomes 0.4.
void EncyclopediaPage::ShowLargest(const FishItemData& fish) {
    const float record = Record().GetLargestFishRecordById(fish.id);
    largestText->SetText(isHidden ? "-" : Items().GetFormattedFishSizeString(record, fish));
    Colour colour = black;
    if (!isHidden && record > Config().trophyMaxSize) {
        const Colour gold = ColourOf(MurkwellColorTypeEnum::VALUABLE);
        const float factor = trophyIconColorMultiplier;
        colour = {gold.r * factor, gold.g * factor, gold.b * factor, 1};
    }
    trophyIcon->SetColour(colour);
}

// The value is revealed by the first sale, not by the catch, so a fish caught five times and never
// sold still shows the question marks. There may be no transaction at all, which is why that is
// tested before the count.
void EncyclopediaPage::ShowValue(const FishItemData& fish) {
    const auto trade = Record().GetItemTransactionById(fish.id);
    const bool wasSold = trade && trade->sold > 0;
    valueText->SetText(wasSold ? FormatNumber(fish.value, "n2", Localisation::SelectedLocale()->numberFormat)
                               : unknown);
}

// Day and night are independent marks, so a fish can have both lit. They are shown for uncaught
// fish as well.
void EncyclopediaPage::ShowTimes(const FishItemData& fish) {
    const auto show = [this](ToggleableImageWithBackplate& mark, bool bites) {
        mark.highlightedBackplateColor = tagColour;
        mark.highlightedImageColor = textColour;
        mark.SetHighlighted(bites);
    };
    show(*dayToggler, fish.day);
    show(*nightToggler, fish.night);
}

// A regular fish lists its aberrations, and an aberration lists the one fish it stems from, or
// nothing if it has no parent. The header and the choice between the container and its substitute
// follow from the same list.
void EncyclopediaPage::ShowRelatives(const FishItemData& fish) {
    std::vector<Asset<FishItemData>> relatives;
    if (!fish.isAberration)
        relatives = fish.aberrations;
    else if (fish.nonAberrationParent)
        relatives = {fish.nonAberrationParent};
    // Without the cut, ShowRelative would index past the last place. The first ones are kept: of
    // four relatives on a page with three places, the fourth is dropped and an error logged.
    if (relatives.size() > aberrationInfos.size()) {
        CustomDebug::LogError("[EncyclopediaPage] " + fish.name + " has more aberrations than a page has places");
        relatives.resize(aberrationInfos.size());
    }
    // All places go off first, or a fish with fewer relatives than the last one would leave old
    // ones standing.
    for (const auto& info : aberrationInfos) info->object->SetActive(false);
    for (std::size_t slot = 0; slot < relatives.size(); ++slot) ShowRelative(slot, relatives[slot]);
    aberrationsHeaderText->SetReference(fish.isAberration ? aberrationOfLocalizedString : aberrationsLocalizedString);
    aberrationsContainer->SetActive(!relatives.empty());
    objectWithoutAberrations->SetActive(relatives.empty());
}

// Places are used again for each fish. Without the Clear, one press would also raise the links of
// fish shown there earlier; it removes every other handler of this button too. The relative is
// captured by value because the press comes later, and it must not be none, as SetData is given
// what it points to.
void EncyclopediaPage::ShowRelative(std::size_t slot, const Asset<FishItemData>& relative) {
    AberrationInfoUI& info = *aberrationInfos[slot];
    info.BasicButtonWrapper->OnSubmitAction.Clear();
    info.BasicButtonWrapper->OnSubmitAction.Add(this, [this, relative] { PageLinkRequest.Raise(relative); });
    info.SetData(*relative);
    info.object->SetActive(true);
}

// isHidden, the two colours and the tween are not listed, as the page works them out itself each
// time it is filled.
void EncyclopediaPage::Describe(TypeBuilder<EncyclopediaPage>& type) {
    using Page = EncyclopediaPage;
    type.Base<Component>();
    type.Fields<&Page::fadeDurationSec, &Page::harvestTypeTagConfig, &Page::encyclopediaConfig,
                &Page::itemImageColorIdentified, &Page::itemImageColorUnidentified, &Page::trophyIconColorMultiplier,
                &Page::canvasGroup, &Page::pageContainer, &Page::itemNameText, &Page::itemImage, &Page::itemImageGrid,
                &Page::itemImageBackplate, &Page::undiscoveredItemImage, &Page::undiscoveredAberrationSprite,
                &Page::undiscoveredRegularSprite, &Page::harvestTypeText, &Page::harvestTypeLocalizedText,
                &Page::harvestTypeBackplate>();
    type.Fields<&Page::caughtCounterLocalizedText, &Page::caughtCounterText, &Page::caughtCounterDiamond,
                &Page::descriptionBackplate, &Page::descriptionLocalizedText, &Page::localizedZoneText, &Page::zoneText,
                &Page::zoneImage, &Page::largestText, &Page::trophyIcon, &Page::valueText, &Page::dayToggler,
                &Page::nightToggler, &Page::catchTypeTexts>();
    type.Fields<&Page::advancedTypeBackground, &Page::advancedTypeTag, &Page::rodCatchTypeText, &Page::regularRodString,
                &Page::advancedRodString, &Page::aberrationsHeaderText, &Page::aberrationOfLocalizedString,
                &Page::aberrationsLocalizedString, &Page::aberrationsContainer, &Page::objectWithoutAberrations,
                &Page::aberrationInfos, &Page::intenselyAberratedUIMaterial>();
}

} // namespace murkwell
