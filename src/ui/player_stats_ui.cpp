/*
 * Shows four stats of the boat, each with the change that the held piece would bring, and switches
 * a tooltip that explains the tags. A change of stats clears the projected sums; a change of what
 * can be installed clears them and adds them up anew through Project. Both then call RefreshUI,
 * which sets the tags, turns the numbers into strings in WriteTexts and hands these to the
 * localised fields. The sums only accumulate, so ForgetProjection has to come before each new
 * projection.
 */
#include "ui/player_stats_ui.h"

#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/localisation/localisation.h"
#include "engine/math/approach.h"
#include "engine/math/number_format.h"
#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_input_manager.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "texts/number_text.h"
#include "texts/rich_text.h"

namespace murkwell {
namespace {

std::string Knots(float speed) {
    const std::string text = FormatNumber(speed, ".#", Localisation::DeviceLocale()->numberFormat);
    // The pattern has no compulsory digit, so 0 can come out as an empty text.
    return (text.empty() ? "0" : text) + " kn";
}
// Halves go to the even number: a share of 0.125 is 12.5 and shows as "12%".
std::string WholePercent(float share) { return std::to_string(RoundHalfToEven(share * 100)) + "%"; }
// Up to five decimals keep small bonuses visible: 0.00125 shows as "0.125%".
std::string FinePercent(float share) { return NumberText(share * 100, "0.#####") + "%"; }
std::string Lumens(float lumens) { return NumberText(lumens, {}) + " lm"; }

// "(+2 kn)" in the colour of good or bad news; nothing for no change.
std::string ChangeText(float change, std::string (*write)(float)) {
    if (change == 0) return "";
    const bool isBetter = change > 0;
    const auto colour = isBetter ? MurkwellColorTypeEnum::POSITIVE : MurkwellColorTypeEnum::NEGATIVE;
    // Only the plus is added here, since a negative number brings its own minus: -0.1 through
    // WholePercent gives "(-10%)".
    return "(" + Coloured((isBetter ? "+" : "") + write(change), colour) + ")";
}

// The mouse shows the tooltip by pointing, so its click has nothing to toggle.
bool IsShownByPointing() { return Input().IsUsingKeyboardMouse(); }

} // namespace

void PlayerStatsUI::OnCreated() {
    // Each tag learns its type once; RefreshTags later changes only whether it shows and whether
    // it is advanced.
    for (const auto& [type, tag] : harvestableTypeTags) tag->Init(type, false);
}

void PlayerStatsUI::OnEnabled() {
    SetKeyTooltipVisibility(false);
    GameEvents& events = Events();
    Listen(events.OnPlayerStatsChanged, &PlayerStatsUI::OnPlayerStatsChanged);
    Listen(events.OnCanInstallHoveredItemChanged, &PlayerStatsUI::OnCanInstallHoveredItemChanged);
    Listen(events.OnItemHoveredChanged, &PlayerStatsUI::OnItemHoveredChanged);
    // Fills the fields at once instead of waiting for the first event.
    OnPlayerStatsChanged();
}

void PlayerStatsUI::OnPlayerStatsChanged() {
    // The new stats may already include the piece that was projected, and its change would then be
    // shown on top of them.
    ForgetProjection();
    RefreshUI();
}

void PlayerStatsUI::ForgetProjection() {
    boatSpeedProjectedChange = fishingSpeedProjectedChange = 0;
    lightPowerProjectedChange = aberrationBonusProjectedChange = 0;
}

void PlayerStatsUI::ToggleKeyTooltip() {
    if (const auto& grids = Game().GridManager) {
        grids->OnSelectUpdate({});
        grids->cursorProxy->Hide();
    }
    // With the mouse the result is always visible; with other input the present state is flipped.
    SetKeyTooltipVisibility(IsShownByPointing() || !keyTooltip->IsActiveSelf());
}

void PlayerStatsUI::SetKeyTooltipVisibility(bool visible) {
    keyTooltip->SetActive(visible);
    // The closing icon appears only when the action would really close the tooltip, which it
    // doesn't do with the mouse.
    const bool canClose = visible && !IsShownByPointing();
    if (tooltipControlPrompt) {
        tooltipControlPrompt->SetSprite(canClose ? closeTooltipPromptIcon : openTooltipPromptIcon);
    }
}

void PlayerStatsUI::OnCanInstallHoveredItemChanged(bool canInstall, bool freeOfDamage) {
    ForgetProjection();
    const auto& grids = Game().GridManager;
    // Held is null when the piece can't be installed, when there is no grid manager or when
    // nothing is held. The sums then stay 0 and the refresh below removes the old changes from the
    // texts.
    if (const auto held = canInstall && grids ? grids->currentlyHeldObject : nullptr) {
        Project(*held->ItemData(), freeOfDamage, 1);
        for (const auto& replaced : held->GetPlacementResult().objects) {
            // What is replaced is taken out with the opposite sign: an engine of 5 over one of 3
            // projects +2. If the old one sat on a damaged cell it gave no speed, so the
            // projection is the full +5.
            Project(*replaced->ItemData(), !replaced->spatialItemInstance->GetIsOnDamagedCell(), -1);
        }
    }
    RefreshUI();
}

// On damaged cells equipment does nothing, but for what it does for aberrations.
void PlayerStatsUI::Project(const SpatialItemData& item, bool works, float sign) {
    // This stands apart from the chain below, so an item that is a harvester and also one of those
    // kinds counts for both.
    if (const auto* harvester = dynamic_cast<const HarvesterItemData*>(&item)) {
        aberrationBonusProjectedChange += sign * harvester->aberrationBonus;
    }
    if (!works) return;
    // The first matching kind ends the chain, so an item adds to at most one of these three sums.
    if (const auto* engine = dynamic_cast<const EngineItemData*>(&item)) {
        boatSpeedProjectedChange += sign * engine->speedBonus;
    } else if (const auto* rod = dynamic_cast<const RodItemData*>(&item)) {
        fishingSpeedProjectedChange += sign * rod->fishingSpeedModifier;
    } else if (const auto* light = dynamic_cast<const LightItemData*>(&item)) {
        lightPowerProjectedChange += sign * light->lumens;
    }
}

void PlayerStatsUI::RefreshUI() {
    RefreshTags();
    WriteTexts();
    Show(boatSpeedTextField, _BoatSpeed, _BoatSpeedProjectedChange);
    Show(fishingSpeedTextField, _FishingSpeed, _FishingSpeedProjectedChange);
    Show(lightPowerTextField, _LightPower, _LightPowerProjectedChange);
    Show(aberrationBonusTextField, _AberrationBonus, _AberrationBonusProjectedChange);
    // A projected change alone is enough to show these objects, so a first bonus can be seen
    // before the piece is installed.
    const bool hasBonus =
        Game().PlayerStats->TotalAberrationCatchModifier() != 0 || aberrationBonusProjectedChange != 0;
    for (const auto& object : aberrationBonusObjects) object->SetActive(hasBonus);
}

void PlayerStatsUI::RefreshTags() {
    const PlayerStats& stats = *Game().PlayerStats;
    for (const auto& [type, tag] : harvestableTypeTags) {
        tag->object->SetActive(stats.HarvestableTypes.Contains(type));
        // The advanced state is set for hidden tags too, so it is right when they appear.
        tag->SetAdvancedState(stats.AdvancedHarvestableTypes.Contains(type));
    }
}

void PlayerStatsUI::WriteTexts() {
    const PlayerStats& stats = *Game().PlayerStats;
    // Research scales what equipment gives: a projected 10 knots with a research modifier of 0.2
    // shows as +12. Fishing speed works alike, while light and aberration changes are written
    // unscaled.
    const float speedChange = boatSpeedProjectedChange * (1 + stats.ResearchedMovementSpeedModifier);
    const float fishingChange = fishingSpeedProjectedChange * (1 + stats.ResearchedFishingSpeedModifier);
    _BoatSpeed = Knots(stats.MovementSpeedModifier());
    _BoatSpeedProjectedChange = ChangeText(speedChange, Knots);
    _FishingSpeed = WholePercent(stats.FishingSpeedModifier());
    _FishingSpeedProjectedChange = ChangeText(fishingChange, WholePercent);
    _LightPower = NumberText(stats.LightLumens, "n0") + " lm";
    _LightPowerProjectedChange = ChangeText(lightPowerProjectedChange, Lumens);
    _AberrationBonus = FinePercent(stats.TotalAberrationCatchModifier());
    _AberrationBonusProjectedChange = ChangeText(aberrationBonusProjectedChange, FinePercent);
}

void PlayerStatsUI::Show(const Ref<LocalisedText>& field, const std::string& value, const std::string& change) {
    // The order is fixed: the value is the first argument of the localised text and the change the
    // second, which is empty when nothing changes. They are set before Refresh so that the text is
    // rebuilt with them.
    field->SetArguments({value, change});
    field->SetEnabled(true);
    field->Refresh();
}

void PlayerStatsUI::Describe(TypeBuilder<PlayerStatsUI>& type) {
    using Me = PlayerStatsUI;
    type.Base<Component>();
    type.Fields<&Me::boatSpeedTextField, &Me::fishingSpeedTextField, &Me::lightPowerTextField,
                &Me::aberrationBonusTextField, &Me::aberrationBonusObjects, &Me::harvestableTypeTags, &Me::keyTooltip,
                &Me::tooltipControlPrompt, &Me::openTooltipPromptIcon, &Me::closeTooltipPromptIcon>();
    type.Method<&Me::ToggleKeyTooltip>("ToggleKeyTooltip");
    type.Method<&Me::ShowKeyTooltip>("ShowKeyTooltip");
    type.Method<&Me::HideKeyTooltip>("HideKeyTooltip");
    type.Property<&Me::_BoatSpeed>("_BoatSpeed");
    type.Property<&Me::_BoatSpeedProjectedChange>("_BoatSpeedProjectedChange");
    type.Property<&Me::_FishingSpeed>("_FishingSpeed");
    type.Property<&Me::_FishingSpeedProjectedChange>("_FishingSpeedProjectedChange");
    type.Property<&Me::_LightPower>("_LightPower");
    type.Property<&Me::_LightPowerProjectedChange>("_LightPowerProjectedChange");
    type.Property<&Me::_AberrationBonus>("_AberrationBonus");
    type.Property<&Me::_AberrationBonusProjectedChange>("_AberrationBonusProjectedChange");
}

} // namespace murkwell
