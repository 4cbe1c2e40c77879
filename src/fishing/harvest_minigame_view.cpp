/*
 * Runs the panel at a harvest spot, from choosing the item to starting its minigame. Show takes a
 * spot, slides the panel in and listens to events, and those that may change what can be caught
 * lead back to RefreshHarvestTarget. Hide ends the listening and slides the panel out. The parts
 * share itemDataToHarvest, which stays the same from refresh to refresh until it is cleared.
 * OnCreated has to come first, as it makes the actions and the tray that the others use.
 */
#include "fishing/harvest_minigame_view.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localisation.h"
#include "engine/localisation/localised_text.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/minigames/harvest_minigame.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/control_prompt_entry_ui.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "ooze/ooze_patch_manager.h"
#include "platform/chroma_manager.h"
#include "story/quest_data.h"
#include "story/tutorial/tutorial_popup.h"
#include "texts/language_manager.h"
#include "ui/harvestable_type_tag_ui.h"
#include "ui/tooltips/tooltip_ui.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float viewSlideSeconds = 0.35f;
constexpr const char* texts = LanguageManager::STRING_TABLE;

bool IsHoldingItem() { return bool(Grids().currentlyHeldObject); }

bool IsInOoze(const HarvestPOI& spot) {
    // Without a patch manager no spot counts as lying in ooze.
    const auto& ooze = Game().OozePatchManager;
    return ooze && ooze->SampleOozeAtPosition(spot.Position()) > 0;
}

const char* MissingGearFor(const IHarvestable& stock) {
    return stock.GetHarvestableItemSubType() == ItemSubtype::FISH ? "poi-label.insufficient-equipment.fish"
                                                                  : "poi-label.insufficient-equipment.murkwell";
}

struct StockLine {
    const char* key;
    MurkwellColorTypeEnum colour;
};
// The limits are tried from the top, so the first that fits wins. The caller rounds down first:
// 2.9 becomes 2 and reads as low, and 0.9 becomes 0 and reads as none.
StockLine StockLineFor(float stock) {
    if (stock >= 5) return {"stock.high", MurkwellColorTypeEnum::POSITIVE};
    if (stock >= 3) return {"stock.medium", MurkwellColorTypeEnum::NEUTRAL};
    if (stock >= 1) return {"stock.low", MurkwellColorTypeEnum::WARNING};
    return {"stock.none", MurkwellColorTypeEnum::NEGATIVE};
}

} // namespace

void HarvestMinigameView::OnCreated() {
    for (const auto& minigame : minigames) {
        // Listens to all the minigames once and for all, so switching the active one needs no new
        // listeners.
        minigame->OnProgressRemoved.Add(this, &HarvestMinigameView::OnProgressRemoved);
    }
    const auto& reel = Input().Controls->Reel;
    startMinigameAction = MakeShared<MurkwellPlayerActionPress>("prompt.harvest", reel);
    startMinigameAction->OnPressComplete.Add(this, &HarvestMinigameView::OnStartPressed);
    minigameInteractAction = MakeShared<MurkwellPlayerActionPress>("prompt.minigame-interact", reel);
    // Both actions use the same control, so this one begins disabled while the other offers the
    // start.
    minigameInteractAction->Disable(false);
    minigameInteractAction->OnPressBegin.Add(this, &HarvestMinigameView::OnInteractPressed);

    storageTrayGrid = MakeShared<SerializableGrid>();
    storageTrayGrid->Init(Config().GetGridConfigForKey(GridKey::STORAGE_TRAY), false);
    storageTrayGridUI->SetLinkedGrid(storageTrayGrid);
    // Comes last, as Hide already uses both actions made above.
    Hide();
}

void HarvestMinigameView::Show(Ref<HarvestPOI> harvestPOI) {
    // Has to be set before the refresh, which returns at once without a spot.
    currentPOI = harvestPOI;
    RefreshHarvestTarget();
    container->SetActive(true);
    cannotStartTextField->SetColour(ColourOf(MurkwellColorTypeEnum::NEGATIVE));
    // There is none as long as no minigame has matched an item.
    if (activeMinigame) {
        PrepareGame();
        activeMinigame->ResetGame();
    }
    SlideTo(0);
    isCurrentHarvestSpotInOoze = IsInOoze(*harvestPOI);
    if (oozeOverlay) oozeOverlay->SetActive(isCurrentHarvestSpotInOoze);
    ListenToSpot();
    KeepTooltipsClear();
}

void HarvestMinigameView::Hide() {
    if (activeMinigame) activeMinigame->ResetGame();
    // A refresh keeps the item it has, so forgetting it here lets the next Show ask for a new one.
    itemDataToHarvest = nullptr;
    // Moves the panel left by its own width: one 400 wide ends at -400.
    SlideTo(-RectTransform::Of(container.Get())->Width());
    // The container must stay active during the slide, so it is switched off only at the end.
    // SlideTo replaces the tween, so this has to follow it.
    transitionTween.OnCompleted(this, &HarvestMinigameView::FinishHiding);
    // Ends the listening before the tray is reset, so that changes to its contents don't come back
    // through OnStorageTrayChanged.
    atSpot.End();
    ResetStorageTray();
    ResetStorageTrayHelpText();
    if (tutorialPopup && tutorialPopup->IsShowing) tutorialPopup->Hide();
    constexpr float unbounded = std::numeric_limits<float>::max();
    const auto& tooltip = Game().Tooltip;
    // Lifts the limit that KeepTooltipsClear has set.
    if (tooltip) tooltip->SetNewTooltipBounds(-unbounded, -unbounded, unbounded, unbounded);
    Input().RemoveActionListener({startMinigameAction, minigameInteractAction}, ActionLayer::UI_WINDOW);
    ShowLights(MurkwellChromaAnimation::SAILING);
}

Ref<HarvestMinigame> HarvestMinigameView::ShownMinigame() const {
    // An active container alone isn't enough, as it stays active while the panel slides out.
    return Screens().IsHarvesting && container->IsActive() ? activeMinigame : nullptr;
}

void HarvestMinigameView::SlideTo(float x) {
    // Stops a slide still under way, so that a Show soon after a Hide doesn't leave two tweens
    // pulling at the panel.
    transitionTween.Kill();
    auto slide = TweenAnchoredX(*RectTransform::Of(container.Get()), x, viewSlideSeconds);
    transitionTween = slide.Ease(Easing::OUT_EXPONENTIAL);
}

void HarvestMinigameView::FinishHiding() {
    controlPromptEntryUIContainer->SetActive(true);
    progressBar->object->SetActive(false);
    progressBarIcon->object->SetActive(false);
    container->SetActive(false);
}

void HarvestMinigameView::ListenToSpot() {
    GameEvents& events = Events();
    atSpot.Add(events.OnItemPickedUp, this, &HarvestMinigameView::OnItemPickedUp);
    atSpot.Add(events.OnItemPlaceComplete, this, &HarvestMinigameView::OnItemPlaceComplete);
    atSpot.Add(events.OnItemRemovedFromCursor, this, &HarvestMinigameView::RefreshHarvestTarget);
    atSpot.Add(events.OnPlayerStatsChanged, this, &HarvestMinigameView::RefreshHarvestTarget);
    atSpot.Add(events.OnPlayerDeath, this, &HarvestMinigameView::Hide);
    // The one listener here that belongs to the spot rather than to the game or the view, so it
    // has to be ended before another spot is shown.
    atSpot.Add(currentPOI->OnStockUpdatedAction, this, &HarvestMinigameView::RefreshHarvestTarget);
    atSpot.Add(storageTrayGrid->OnContentsUpdated, this, &HarvestMinigameView::OnStorageTrayChanged);
}

void HarvestMinigameView::KeepTooltipsClear() const {
    const auto& tooltip = Game().Tooltip;
    if (!tooltip) return;
    constexpr float unbounded = std::numeric_limits<float>::max();
    const RectTransform& panel = *RectTransform::Of(container.Get());
    // Only the left side is limited, to just inside the panel's right edge: with an edge at 400
    // and a scale of 1, tooltips begin at 380.
    tooltip->SetNewTooltipBounds(panel.Rect().Max().x * panel.Scale().x * 0.95f, -unbounded, unbounded, unbounded);
}

void HarvestMinigameView::RefreshHarvestTarget() {
    // A running game keeps its item and settings, whatever events arrive meanwhile.
    if (!currentPOI || (activeMinigame && activeMinigame->IsGameRunning)) return;
    const auto stock = currentPOI->Harvestable();
    const bool hasEquipment =
        Game().PlayerStats->GetHasEquipmentForHarvestType(stock->GetHarvestType(), stock->GetIsAdvancedHarvestType());
    // An item on the cursor blocks the start too, so picking one up or letting it go calls for a
    // refresh.
    const bool canStart = hasEquipment && stock->IsHarvestable() == HarvestQueryEnum::VALID && !IsHoldingItem();
    // Asks only when no item is kept, so that repeated refreshes show the same one. It has to come
    // before HasUndamagedEquipment, which reads it.
    if (!itemDataToHarvest) itemDataToHarvest = stock->GetNextHarvestableItem();

    RefreshStockLine();
    invalidEquipmentIndicator->object->SetActive(!hasEquipment);
    hasEquipment ? typeTagShiny->Stop() : typeTagShiny->Play();
    RefreshReason(hasEquipment);
    // Lacking the gear and having it only in damaged cells are shown apart: the indicator above
    // marks the first, this overlay the second.
    brokenEquipmentOverlay->SetActive(hasEquipment && !HasUndamagedEquipment());
    RefreshPrompt(canStart);
    if (itemDataToHarvest) ShowItemToHarvest();
    RefreshHarvestTypeInfo();
}

void HarvestMinigameView::RefreshStockLine() {
    const StockLine line = StockLineFor(std::floor(currentPOI->Stock()));
    FormatStockText(Localisation::GetText({texts, line.key, {}}), Game().LanguageManager->GetColorCode(line.colour));
}

void HarvestMinigameView::RefreshReason(bool hasEquipment) {
    const auto stock = currentPOI->Harvestable();
    // The first reason that applies wins, so a depleted spot reads as depleted even when the gear
    // is missing as well.
    if (stock->IsHarvestable() == HarvestQueryEnum::INVALID_INCORRECT_TIME) {
        cannotStartText->SetReference(texts, "poi-label.no-fish-available");
    } else if (stock->IsHarvestable() == HarvestQueryEnum::INVALID_NO_STOCK) {
        cannotStartText->SetReference(texts, "poi-label.depleted");
    } else if (!hasEquipment) {
        cannotStartText->SetReference(texts, MissingGearFor(*stock));
    } else if (!HasUndamagedEquipment()) {
        cannotStartText->SetReference(texts, "poi-label.equipment-damaged");
    }
}

void HarvestMinigameView::RefreshPrompt(bool canStart) {
    if (canStart) {
        // Picking up an item disables the action, so it has to be enabled again here.
        startMinigameAction->Enable();
        Input().AddActionListener({startMinigameAction}, ActionLayer::UI_WINDOW);
    } else {
        progressBar->object->SetActive(false);
        progressBarIcon->object->SetActive(false);
        Input().RemoveActionListener({startMinigameAction}, ActionLayer::UI_WINDOW);
    }
    const auto& touchSprite = currentPOI->IsMurkwellPOI() ? touchOverrideMurkwellingSprite : touchOverrideFishingSprite;
    controlPromptEntryUI->SetTouchOverrideSprites(touchSprite, nullptr);
    controlPromptEntryUI->Init(startMinigameAction, ControlPromptMode::CUSTOM);
    controlPromptEntryUIContainer->SetActive(canStart);
    hintImage->object->SetActive(canStart);
    // The prompt and the reason take turns: exactly one of the two is shown.
    cannotStartText->object->SetActive(!canStart);
    canStart ? controlPromptShiny->Play() : controlPromptShiny->Stop();
}

void HarvestMinigameView::ShowItemToHarvest() {
    const HarvestableItemData& item = *itemDataToHarvest;
    const GameConfigData& config = Config();
    const bool isSalvage = item.harvestableType == HarvestableType::MURKWELL;
    const auto& difficulties = isSalvage ? config.MurkwellingDifficultyConfigs : config.FishingDifficultyConfigs;
    // A difficulty without an entry gives null, and PrepareGame then leaves the minigame as it is.
    difficultyConfig = difficulties.GetOr(item.harvestDifficulty, nullptr);
    progressBarIcon->SetSprite(isSalvage ? murkwellSprite : fishSprite);
    ShowHint();

    activeMinigameType = item.harvestMinigameType;
    activeMinigame = MinigameFor(activeMinigameType);
    // If no minigame has the item's type, activeMinigame is null and all of them go off.
    for (const auto& minigame : minigames) minigame->object->SetActive(minigame == activeMinigame);
    PrepareGame();
}

Ref<HarvestMinigame> HarvestMinigameView::MinigameFor(HarvestMinigameType type) const {
    // Compares the type of each minigame. If two share a type, the first in the list is taken.
    const auto found = std::ranges::find(minigames, type, [](const auto& game) { return game->harvestMinigameType; });
    return found == minigames.end() ? nullptr : *found;
}

void HarvestMinigameView::PrepareGame() {
    // Called when an item is shown and again by Show, so it has to cope with either part missing.
    if (activeMinigame && difficultyConfig) activeMinigame->PrepareGame(difficultyConfig);
}

void HarvestMinigameView::ShowHint() {
    const HarvestableItemData& item = *itemDataToHarvest;
    const bool isHidden = item.itemSubtype == ItemSubtype::TRINKET;
    hintImage->SetSprite(isHidden ? hiddenSilhouetteSprite : item.GetSprite());
    // An item of size 1 is drawn at half size. A trinket keeps full size even then, as its
    // silhouette would otherwise tell how small it is.
    hintImage->transform->SetLocalScale(Vector3(!isHidden && item.GetSize() == 1 ? 0.5f : 1));
    if (item.harvestMinigameType == HarvestMinigameType::FISHING_SPIRAL) {
        hintImage->Rectangle().SetOffsets({30, 20}, {-20, 0});
    } else {
        hintImage->Rectangle().SetOffsets({10, 10}, {-10, -10});
    }
}

void HarvestMinigameView::RefreshHarvestTypeInfo() {
    // With no item or no type the tag and title stay as they were.
    if (!itemDataToHarvest || itemDataToHarvest->harvestableType == HarvestableType::NONE) return;
    const auto stock = currentPOI->Harvestable();
    const bool isFish = stock->GetHarvestableItemSubType() == ItemSubtype::FISH;
    typeTagUI->Init(itemDataToHarvest->harvestableType, stock->GetIsAdvancedHarvestType());
    titleText->SetReference(texts, isFish ? "spot.fishing" : "spot.murkwelling");
    // The wording follows the stock's subtype, while the tag above takes its type from the item.
    controlPromptLocalizedTextField->SetReference(isFish ? startFishingString : startMurkwellingString);
}

// What follows the first colon takes the colour.
void HarvestMinigameView::FormatStockText(std::string text, const std::string& colourCode) {
    const auto colon = text.find(':');
    // With the code ff0000, "Stock: Low" becomes "Stock:<color=#ff0000> Low". The tag isn't
    // closed, so the colour runs to the end, and a text without a colon gets none. The code has to
    // come without its own hash sign.
    if (colon != std::string::npos) text.insert(colon + 1, "<color=#" + colourCode + ">");
    stockText->SetText(std::move(text));
}

bool HarvestMinigameView::HasUndamagedEquipment() const {
    // Only fish are checked for a rod. Anything else, and no item at all, counts as having what it
    // needs.
    if (!itemDataToHarvest || itemDataToHarvest->itemSubtype != ItemSubtype::FISH) return true;
    const auto& hold = Hold();
    for (const auto& item : hold.GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::ROD)) {
        if (item->GetIsOnDamagedCell()) continue;
        const auto rod = item->GetItemData<RodItemData>();
        // One rod off the damaged cells that suits the fish is enough, however many others are
        // damaged.
        if (rod && std::ranges::count(rod->harvestableTypes, itemDataToHarvest->harvestableType) > 0) return true;
    }
    return false;
}

void HarvestMinigameView::OnItemPickedUp() {
    // Blocks the start at once while an item is held. Placing it or losing it from the cursor runs
    // a refresh, which may enable the action again.
    startMinigameAction->Disable(true);
    controlPromptShiny->Stop();
}

void HarvestMinigameView::OnItemPlaceComplete(Ref<GridObject> /*gridObject*/, bool result) {
    if (result) RefreshHarvestTarget();
}

void HarvestMinigameView::SwitchToSide() { storageTrayGridUI->SelectFirstPlaceableCell(); }
void HarvestMinigameView::ToggleSwitchIcon(bool show) {
    if (sideSwitchIcon) sideSwitchIcon->SetActive(show);
}

void HarvestMinigameView::Describe(TypeBuilder<HarvestMinigameView>& type) {
    using View = HarvestMinigameView;
    type.Base<Component>();
    // Lists what is set up from outside. What the view makes or finds while it runs, such as its
    // actions, the tray's grid and the current spot, isn't among it.
    type.Fields<&View::storageTrayUnlockQuest, &View::sideSwitchIcon, &View::storageTrayContainer,
                &View::storageTrayHelpTextContainer, &View::storageTrayGridUI, &View::minigames, &View::container,
                &View::titleText, &View::stockText, &View::cannotStartText, &View::cannotStartTextField,
                &View::controlPromptEntryUIContainer, &View::controlPromptEntryUI,
                &View::controlPromptLocalizedTextField, &View::startFishingString, &View::startMurkwellingString,
                &View::interactString, &View::controlPromptShiny, &View::typeTagShiny, &View::typeTagUI,
                &View::invalidEquipmentIndicator, &View::progressBar, &View::progressBarIcon, &View::hintImage,
                &View::fishSprite, &View::murkwellSprite, &View::hiddenSilhouetteSprite,
                &View::touchOverrideFishingSprite, &View::touchOverrideMurkwellingSprite, &View::brokenEquipmentOverlay,
                &View::oozeOverlay, &View::progressBarIconMinY, &View::progressBarIconMaxY, &View::tutorialDictionary,
                &View::tutorialPopup>();
}

} // namespace murkwell
