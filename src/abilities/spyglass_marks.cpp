/*
 * Manages the markers that SpyglassUI shows for the map's stamps and pinned spots, and the pinning
 * of the spot in focus. Opening the spyglass builds the markers from the save into
 * instantiatedStamps, and closing it destroys them. In between, a toggle changes the save, the
 * markers and the pinned flag together. The other half of the class chooses the focus and decides
 * through OfferPin whether the action listens.
 */
#include <algorithm>

#include "abilities/spyglass_map_stamp.h"
#include "abilities/spyglass_ui.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "fishing/harvest_poi.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"
#include "ui/ui_controller.h"
#include "windows/map_stamp_config.h"

namespace murkwell {
namespace {

constexpr float stampFadeSeconds = 1;

void Play(const AssetReference<AudioClip>& sound) { Game().AudioPlayer->PlaySFX(sound, AudioLayer::SFX_UI, 1, 1); }

} // namespace

// Expects an empty list, which RemoveAllStamps leaves behind; a second call without it would
// double the markers. An older fade is killed first, so that two don't work on the same alpha.
void SpyglassUI::AddStamps() {
    const SaveData& save = Record();
    if (save.mapStamps) {
        for (const auto& stamp : *save.mapStamps) AddMapStamp(*stamp);
    }
    for (const auto& id : save.harvestPOIMapMarkers) AddHarvestPOIMarker(id);
    Tweens::KillAll(*stampCanvasGroup);
    TweenAlpha(*stampCanvasGroup, 1, stampFadeSeconds).From(0);
    stampContainer->SetActive(true);
}

void SpyglassUI::RemoveAllStamps() {
    stampContainer->SetActive(false);
    for (const auto& marker : instantiatedStamps) Destroy(marker->object);
    instantiatedStamps.clear();
}

void SpyglassUI::AddMapStamp(const SerializedMapStamp& stamp) {
    const auto look = config->LookOf(stamp.stampType);
    instantiatedStamps.push_back(Instantiate<SpyglassMapStamp>(stampTemplate, stampContainer));
    instantiatedStamps.back()->Init(look.sprite, look.colour, stamp);
}

// An id whose spot can't be found gets no marker but stays in the save. Callers must cope with an
// empty result.
Ref<SpyglassMapStamp> SpyglassUI::AddHarvestPOIMarker(const std::string& id) {
    const auto spot = FindPinnedSpot(id);
    if (!spot) return {};
    instantiatedStamps.push_back(Instantiate<SpyglassMapStamp>(stampTemplate, stampContainer));
    instantiatedStamps.back()->Init(*spot);
    return instantiatedStamps.back();
}

Ref<SpyglassMapStamp> SpyglassUI::FindMarker(const std::string& id) const {
    if (id.empty()) return {}; // as stamps have it
    const auto marker =
        std::ranges::find_if(instantiatedStamps, [&](const auto& one) { return one->HarvestPOIID == id; });
    return marker == instantiatedStamps.end() ? nullptr : *marker;
}

// Holds its own reference to the marker, so the object can still be destroyed after the list has
// let go of it. Without a marker there is no sound either.
void SpyglassUI::RemoveHarvestPOIMarker(const std::string& id) {
    const auto marker = FindMarker(id);
    if (!marker) return;
    std::erase(instantiatedStamps, marker);
    Destroy(marker->object);
    Play(advancedSpyglassRemoveMarker);
}

// Pots and bait balls come and go: the map doesn't know them.
bool SpyglassUI::CanBePinned() const { return hasAdvancedSpyglass && FindPinnedSpot(focusedHarvestPOIID); }

void SpyglassUI::OfferPin(bool offer) {
    advancedBehaviourContainer->SetActive(offer);
    if (!offer) return Input().RemoveActionListener({togglePinAction}, ActionLayer::BASE);
    RefreshPinImage();
    Input().AddActionListener({togglePinAction}, ActionLayer::BASE);
}

// The button calls this directly, not through the listener that OfferPin adds and removes, so the
// conditions are checked again here.
void SpyglassUI::OnPressTogglePin() {
    CustomDebug::EditorLog("[SpyglassUI] OnPressTogglePin() focusedHarvestPOIID: " + focusedHarvestPOIID);
    if (!focusedHarvestPOI || !CanBePinned()) return;
    SaveData& save = Record();
    // Unpinning comes before the limit check, so it still works when the map is full. With a limit
    // of 10 and 10 markers placed, a new pin is refused, and the early return leaves flag and
    // images as they were.
    if (isHarvestPOICurrentlyPinned) {
        save.RemoveHarvestPOIMarker(focusedHarvestPOIID);
        RemoveHarvestPOIMarker(focusedHarvestPOIID);
        // The marker has just been destroyed, and the next change of focus would otherwise try to
        // show it again.
        conflictingStamp = nullptr;
    } else if (save.GetTotalUserPlacedMapMarkers() >= Config().maxNumMapMarkers) {
        return Screens().ShowNotification(NotificationType::ERROR, "notification.map-marker-limit");
    } else {
        save.AddHarvestPOIMarker(focusedHarvestPOIID);
        // The new marker lies under the view of the spot in focus, so it is remembered and hidden
        // until the focus moves on.
        conflictingStamp = AddHarvestPOIMarker(focusedHarvestPOIID);
        Play(advancedSpyglassAddMarker);
        ShowConflictingStamp(false);
    }
    isHarvestPOICurrentlyPinned = !isHarvestPOICurrentlyPinned;
    RefreshPinImage();
}

// Image and text tell what the next press will do, not the present state: a pinned spot shows the
// unpin image.
void SpyglassUI::RefreshPinImage() {
    const auto& image = isHarvestPOICurrentlyPinned ? unpinImage : pinImage;
    AddMarkerButtonIcon->SetSprite(image);
    togglePinImage->SetSprite(image);
    localizedButtonText->SetReference(isHarvestPOICurrentlyPinned ? removeMapPinTag : placeMapPinTag);
}

} // namespace murkwell
