/*
 * Drives the spyglass overlay from the toggle event to the view of a single spot. Toggling the
 * ability switches the crosshair and the markers; SetFocusedHarvestPOI then takes the spot to
 * show, works out whether it is pinned and refreshes the panel. While a spot is in focus, the
 * frame steps scale the panel by distance and keep it over the spot on the screen. The focus, its
 * id and the pinned flag are shared with the code for the markers and must change together.
 */
#include "abilities/spyglass_ui.h"

#include "abilities/spyglass_map_stamp.h"
#include "boat/boat_place.h"
#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/cameras/camera.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/approach.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "items/item_data.h"
#include "platform/achievement_manager.h"
#include "saves/save_data.h"
#include "ui/basic_button_wrapper.h"
#include "ui/harvestable_type_tag_ui.h"
#include "ui/ui_controller.h"
#include "windows/map_stamp_config.h"

namespace murkwell {

// The save tells whether the advanced spyglass is there at the start, and the event reports it if
// it is gained later. The action has to exist before the prompt is set up with it. Key and button
// both end in OnPressTogglePin.
void SpyglassUI::OnCreated() {
    GameEvents& events = Events();
    MurkwellInputManager& input = Input();
    events.OnPlayerAbilityToggled.Add(this, &SpyglassUI::OnPlayerAbilityToggled);
    events.OnPlayerAbilitiesChanged.Add(this, &SpyglassUI::OnPlayerAbilitiesChanged);
    input.OnInputChanged.Add(this, &SpyglassUI::RefreshPromptStyle);
    hasAdvancedSpyglass = Record().HasUnlockedAbility(advancedSpyglassAbilityData->name);
    togglePinAction = MakeShared<MurkwellPlayerActionPress>("prompt.toggle-pin", input.Controls->TagSpyglassMarker);
    togglePinAction->OnPressComplete.Add(this, &SpyglassUI::OnPressTogglePin);
    pinPrompt->Init(togglePinAction);
    AddMarkerButton->OnClick.Add(this, &SpyglassUI::OnPressTogglePin);
    RefreshPromptStyle();
}

// Can be asked before the screens exist; the answer is then false.
bool SpyglassUI::IsInUse() {
    const auto& screens = Game().UI;
    return screens && screens->spyglassUI && screens->spyglassUI->isAbilityActive;
}

// Touch gets the button, other devices the prompt with its image. Runs once at creation, since the
// event reports just the later changes.
void SpyglassUI::RefreshPromptStyle() {
    const bool isTouch = Input().CurrentDeviceStyle() == DeviceStyle::TOUCH;
    AddMarkerButton->object->SetActive(isTouch);
    pinPrompt->object->SetActive(!isTouch);
    togglePinImage->object->SetActive(!isTouch);
}

void SpyglassUI::OnPlayerAbilitiesChanged(Asset<AbilityData> ability) {
    if (ability == advancedSpyglassAbilityData) hasAdvancedSpyglass = true;
}

void SpyglassUI::OnPlayerAbilityToggled(Asset<AbilityData> ability, bool active) {
    // A repeated event with the same state is dropped; otherwise AddStamps would run twice and
    // double the markers.
    if (ability->name != spyglassAbilityData->name || active == isAbilityActive) return;
    isAbilityActive = active;
    if (!active) {
        // Clears the focus while the markers still exist, because this shows the hidden one again.
        // RemoveAllStamps destroys them further down.
        SetFocusedHarvestPOI({});
        container->SetActive(false);
    }
    const auto& lines = hasAdvancedSpyglass ? advancedCrosshairImage : basicCrosshairImage;
    crosshairXImage->SetSprite(lines);
    crosshairYImage->SetSprite(lines);
    crosshairContainer->SetActive(active);
    active ? AddStamps() : RemoveAllStamps();
    // Comes last, so that listeners find the flag, the crosshair and the markers already in their
    // new state.
    Events().TriggerSpyglassToggled(active);
}

// The order matters. The marker hidden for the old spot has to be shown before conflictingStamp is
// overwritten, or it would stay hidden. The id must be set before the pinned flag and the marker
// are looked up by it, and RefreshUI reads the results. With no spot the id is empty, the flag
// false and no marker is found.
void SpyglassUI::SetFocusedHarvestPOI(Ref<HarvestPOI> spot) {
    ShowConflictingStamp(true);
    focusedHarvestPOI = spot;
    focusedHarvestPOIID = spot ? spot->Harvestable()->GetId() : "";
    const auto& pinned = Record().harvestPOIMapMarkers;
    isHarvestPOICurrentlyPinned = spot && std::ranges::count(pinned, focusedHarvestPOIID) > 0;
    conflictingStamp = FindMarker(focusedHarvestPOIID);
    ShowConflictingStamp(false);
    RefreshUI();
}

void SpyglassUI::ShowConflictingStamp(bool show) {
    if (conflictingStamp) conflictingStamp->object->SetActive(show);
}

// There may be no item even with a spot in focus, and the panel then counts as not showing. The
// container is switched on here but not off: that happens when the spyglass is put away, and until
// then the animator gets the change through its flag.
void SpyglassUI::RefreshUI() {
    const auto item = focusedHarvestPOI ? focusedHarvestPOI->Harvestable()->GetActiveFirstHarvestableItem() : nullptr;
    OfferPin(item && CanBePinned());
    if (item) {
        container->SetActive(true);
        ShowItem(*item);
    }
    animator->SetBool("showing", bool(item));
}

// Needs a spot in focus, since the scale is measured from it. The real name appears from the first
// catch on; a trinket keeps its picture hidden even then. The equipment image is a warning, on
// when the boat lacks the gear for this type.
void SpyglassUI::ShowItem(const HarvestableItemData& item) {
    SaveData& save = Record();
    itemNameString->SetReference(save.GetCaughtCountById(item.id) >= 1 ? item.itemNameKey : obscuredString);
    itemImage->SetSprite(item.itemSubtype == ItemSubtype::TRINKET ? hiddenItemSprite : item.sprite);
    const HarvestableType type = item.harvestableType;
    const bool isAdvanced = item.requiresAdvancedEquipment;
    harvestableTypeTagUI->Init(type, isAdvanced);
    invalidEquipmentImage->object->SetActive(!Game().PlayerStats->GetHasEquipmentForHarvestType(type, isAdvanced));
    ScaleByDistance();
    // Noted before the achievement is evaluated, so that this sighting can count towards it.
    save.SetHasSpiedHarvestCategory(type, true);
    if (const auto& achievements = Game().AchievementManager) {
        achievements->EvaluateAchievement(MurkwellAchievementId::ABILITY_SPYGLASS);
    }
}

// The larger scale belongs to the near threshold. With scales of 1 and 0.5 and thresholds of 10
// and 50 metres, a spot 30 metres away is halfway and gets 0.75.
void SpyglassUI::ScaleByDistance() {
    const float distance = DistanceToBoat(*focusedHarvestPOI);
    const float scale = std::lerp(scaleMax, scaleMin, FractionOf(distance, closeThreshold, farThreshold));
    container->transform->SetLocalScale({scale, scale, 1});
}

void SpyglassUI::OnFrame() {
    if (focusedHarvestPOI) {
        ScaleByDistance();
    } else if (!focusedHarvestPOIID.empty()) {
        SetFocusedHarvestPOI({}); // it has gone
    }
}

// Takes over x and y of the projected place and drops the depth, which is no place on the canvas.
void SpyglassUI::OnLateFrame() {
    const auto camera = Camera::Main();
    if (!focusedHarvestPOI || !camera) return;
    const Vector3 place = camera->WorldToScreen(focusedHarvestPOI->Position());
    container->transform->SetPosition({place.x, place.y, 0});
}

void SpyglassUI::Describe(TypeBuilder<SpyglassUI>& type) {
    using Me = SpyglassUI;
    type.Base<Component>();
    type.Fields<&Me::container, &Me::advancedBehaviourContainer, &Me::pinPrompt, &Me::togglePinImage, &Me::pinImage,
                &Me::unpinImage, &Me::crosshairContainer, &Me::crosshairXImage, &Me::crosshairYImage,
                &Me::basicCrosshairImage, &Me::advancedCrosshairImage, &Me::itemNameString, &Me::itemImage,
                &Me::invalidEquipmentImage, &Me::hiddenItemSprite, &Me::harvestableTypeTagUI>();
    type.Fields<&Me::spyglassAbilityData, &Me::advancedSpyglassAbilityData, &Me::animator, &Me::obscuredString,
                &Me::scaleMin, &Me::scaleMax, &Me::closeThreshold, &Me::farThreshold, &Me::stampCanvasGroup,
                &Me::stampContainer, &Me::stampTemplate, &Me::config, &Me::advancedSpyglassAddMarker,
                &Me::advancedSpyglassRemoveMarker, &Me::AddMarkerButton, &Me::AddMarkerButtonIcon,
                &Me::localizedButtonText, &Me::placeMapPinTag, &Me::removeMapPinTag>();
    type.Property<&Me::isAbilityActive>("IsSpyglassActive");
    type.Property<&Me::focusedHarvestPOIID>("focusedHarvestPOIID");
}

} // namespace murkwell
