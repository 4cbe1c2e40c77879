// What is marked on the map, by the game and by the player.
#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/localisation/localisation.h"
#include "engine/math/number_format.h"
#include "engine/objects/scene_object.h"
#include "engine/tweens/transform_tweens.h"
#include "fishing/harvest_poi.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "ooze/ooze_patch.h"
#include "ooze/ooze_patch_manager.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/interface_sound.h"
#include "ui/notification_ui.h"
#include "windows/map_element_scale_maintainer.h"
#include "windows/map_marker_data.h"
#include "windows/map_stamp_config.h"
#include "windows/map_stamp_container.h"
#include "windows/map_window.h"

namespace murkwell {
namespace {

// The comparison is strict, so a marker exactly 50 units away isn't picked.
constexpr float selectThreshold = 50; // canvas units from the crosshair
constexpr float limitNoticeSeconds = 3;

Ref<RectTransform> RectangleOf(const Ref<SceneObject>& object) { return RectTransform::Of(object.Get()); }

} // namespace

// Builds the chart from the saved record and the active ooze patches. Each call adds to the marker
// lists without emptying them, so a second call without ClearChart would show everything twice.
// Saved stamps go in as not new, which spares them the appear animation.
void MapWindow::PlaceMapMarkersAndStamps() {
    CustomDebug::EditorLog("[MapWindow] PlaceMapMarkersAndStamps()");
    for (const auto& marker : Record().mapMarkers) AddRevealedMarker(*marker);
    for (const auto& pot : Record().serializedCrabPotPOIs) {
        const bool isMaterialPot = pot->deployableItemId == materialPotData->id;
        AddMapMarker(pot->x, pot->z, isMaterialPot ? materialPotTemplate : crabPotTemplate, mapMarkerContainer);
    }
    // Without a patch manager the ooze is left out and the other marks still appear.
    if (const auto& ooze = Game().OozePatchManager) {
        for (const auto& patch : ooze->GetAllActiveOozePatches()) {
            AddMapMarker(patch->Position().x, patch->Position().z, oozeSpotTemplate, oozeMarkerContainer);
        }
    }
    for (const auto& stamp : *Record().mapStamps) AddMapStamp(stamp, false);
    for (const auto& id : Record().harvestPOIMapMarkers) AddHarvestPOIMarker(id);
}

// Looks up the place and kind of a saved marker by its id. If no data has that name, the marker is
// logged and left as it was, unseen, since the return comes before the flag is set.
void MapWindow::AddRevealedMarker(SerializedMapMarker& marker) {
    const auto& known = Game().DataLoader->allMapMarkers;
    const auto data = std::ranges::find_if(known, [&](const auto& one) { return one->name == marker.id; });
    if (data == known.end()) {
        return CustomDebug::EditorLogError("[MapWindow] PlaceMapMarkersAndStamps() couldn't find map marker data for " +
                                           marker.id);
    }
    const bool isWreck = (*data)->mapMarkerType == MapMarkerType::IRONHAVEN_WRECK;
    AddMapMarker((*data)->x, (*data)->z, isWreck ? ironhavenWreckMapMarkerTemplate : mainMapMarkerTemplate,
                 mapMarkerContainer);
    // The exchange sets the flag and hands back its old value, so the event is raised on the first
    // showing and not when the chart is built again.
    if (!std::exchange(marker.seen, true)) Events().TriggerHasUnseenItemsChanged();
}

// Marks made here go into allMapMarkers, which the crosshair search doesn't look through, so the
// player can neither select nor remove them.
void MapWindow::AddMapMarker(float x, float z, const Asset<ObjectTemplate>& source, const Ref<SceneObject>& parent) {
    CustomDebug::EditorLog("[MapWindow] AddMapMarker(" + FormatNumber(x) + ", " + FormatNumber(z) + ", " +
                           source->name + ")");
    const auto marker = Instantiate(source, parent);
    allMapMarkers.push_back(marker);
    PlaceOnChart(marker, x, z);
}

// Whatever is registered with the scale maintainer here has to be taken out of it again before it
// is destroyed, as ClearChart and RemoveSelectableMarker do.
void MapWindow::PlaceOnChart(const Ref<SceneObject>& marker, float x, float z) {
    elementScaleMaintainer->AddElement(RectangleOf(marker));
    RectangleOf(marker)->SetAnchoredPosition(GetMapPositionFromWorldPosition(x, z));
}

// Shows a stamp but doesn't save it: PlaceStamp has already put a new one in the record, and
// PlaceMapMarkersAndStamps reads old ones from there.
Ref<MapStamp> MapWindow::AddMapStamp(const Shared<SerializedMapStamp>& stamp, bool isNew) {
    CustomDebug::EditorLog("[MapWindow] AddMapStamp(" + std::to_string(stamp->stampType) + ", " +
                           FormatNumber(stamp->x) + ", " + FormatNumber(stamp->z) + ")");
    const auto marker = Instantiate<MapStamp>(mapStampTemplate, mapMarkerContainer);
    const auto look = config->LookOf(stamp->stampType);
    marker->Init(look.sprite, look.colour, stamp);
    PlaceOnChart(marker->object, stamp->x, stamp->z);
    allSelectableMarkers.push_back(marker);
    if (isNew) PlayAppearAnimation(*marker);
    return marker;
}

// The image shrinks or grows from mapMarkerMaxScale to its normal size while it fades in from
// nothing. Both tweens must keep the same length to end together.
void MapWindow::PlayAppearAnimation(const MapStamp& stamp) const {
    const auto image = stamp.object->GetInChildren<Image>();
    TweenScale(*image->transform, Vector3(1), mapMarkerAnimationDuration).From(Vector3(mapMarkerMaxScale)).Unscaled();
    TweenAlpha(*image, 1, mapMarkerAnimationDuration).From(0).Unscaled();
}

// A pinned id for which no spot is found gets no marker. Otherwise the marker becomes selectable
// like a stamp, and so counts when EvaluateHasMarkers looks for something to remove.
void MapWindow::AddHarvestPOIMarker(const std::string& id) {
    CustomDebug::EditorLog("[MapWindow] AddHarvestPOIMarker(" + id + ")");
    const auto spot = FindPinnedSpot(id);
    if (!spot) return;
    const auto marker = Instantiate<MapHarvestPOIMarker>(harvestPOITemplate, harvestPOIContainer);
    if (!marker) return;
    marker->Init(spot);
    allSelectableMarkers.push_back(marker);
    PlaceOnChart(marker->object, spot->Position().x, spot->Position().z);
}

// Takes down the objects but leaves the saved record alone, so PlaceMapMarkersAndStamps can build
// the same chart again.
void MapWindow::ClearChart() {
    const auto clear = [this](const Ref<SceneObject>& marker) {
        elementScaleMaintainer->RemoveElement(RectangleOf(marker));
        Destroy(marker);
    };
    for (const auto& marker : allMapMarkers) clear(marker);
    for (const auto& marker : allSelectableMarkers) clear(marker->object);
    allMapMarkers.clear();
    allSelectableMarkers.clear();
}

void MapWindow::RefreshPlayerMarkerPosition() {
    youAreHereMarkerTransform->SetAnchoredPosition(GetPlayerPositionAsMapPosition());
}

// Picks the marker closest to the pivot of the map, which is the point under the crosshair. Each
// closer one lowers the bar for the rest, and of two at equal distance the earlier in the list
// wins.
void MapWindow::CheckForSelectableMarkerHovered() {
    Ref<SelectableMapMarker> nearest;
    float nearestDistance = selectThreshold;
    for (const auto& marker : allSelectableMarkers) {
        const float pixels = glm::distance(Vector2(marker->Position()), Vector2(mapContents->Position()));
        // Dividing by the scale keeps the reach equal on all screens: at a factor of 2, 90 pixels
        // are 45 units and within reach, while 100 pixels are 50 and just out of it.
        const float distance = pixels / Game().ScaleFactor();
        if (distance >= nearestDistance) continue;
        nearest = marker;
        nearestDistance = distance;
    }
    // A marker that stays nearest isn't selected anew. With none in reach the call is made
    // regardless, to drop the old selection and switch off the remove presses.
    if (!nearest || nearest != currentlySelectedMapStamp) SelectSelectableMapMarker(nearest);
}

// Switches the old selection off before the new one on. An empty marker means no selection, and
// then the remove presses stay disabled.
void MapWindow::SelectSelectableMapMarker(const Ref<SelectableMapMarker>& marker) {
    if (currentlySelectedMapStamp) currentlySelectedMapStamp->Deselect();
    for (const auto& press : removePresses) press->Disable(false);
    currentlySelectedMapStamp = marker;
    if (!marker) return;
    marker->Select();
    for (const auto& press : removePresses) press->Enable();
    // Makes it the last of its siblings: among five children it gets index 4.
    marker->object->SetSiblingIndex(marker->object->Parent()->ChildCount() - 1);
}

// Has to run after allSelectableMarkers changes, as the remove-all holds are of use only while it
// has entries. The check of Enabled keeps a hold that is already on from being given a second
// listener.
void MapWindow::EvaluateHasMarkers() {
    for (const auto& hold : removeAllHolds) {
        if (allSelectableMarkers.empty()) {
            hold->Disable(true);
            Input().RemoveActionListener({hold}, ActionLayer::POPUP_WINDOW);
        } else if (!hold->Enabled()) {
            hold->Enable();
            Input().AddActionListener({hold}, ActionLayer::POPUP_WINDOW);
        }
    }
}

Ref<MapStampContainer> MapWindow::StampsInUse() const {
    return OnScreenControlManager::IsInUse() ? mobileMapStampContainer : mapStampContainer;
}

// One action does two things: the first press opens the stamps, and a later one places the chosen
// stamp. A click on a stamp ends up here too, through StampClickedAction.
void MapWindow::OnPlaceMarkerPressComplete() {
    CustomDebug::EditorLog(std::string("[MapWindow] OnPlaceMarkerPressComplete() isShowingStampContainer: ") +
                           Written(isShowingStampContainer));
    if (!isShowingStampContainer) return OpenStamps();
    // Keeps the press that opened the stamps from also placing one in the same frame. OnLateFrame
    // clears the flag.
    if (didJustOpenMapStampContainer) return;
    const int limit = Config().maxNumMapMarkers;
    // With a limit of 10, the tenth marker is still placed when 9 exist, and the next press brings
    // the notice.
    Record().GetTotalUserPlacedMapMarkers() < limit ? PlaceStamp() : ShowMaxMarkerNotification();
}

// One container is shown, but both are listened to. CloseStamps likewise undoes both, so it
// needn't know which was opened, even if the on-screen controls came or went in between.
void MapWindow::OpenStamps() {
    StampsInUse()->object->SetActive(true);
    isShowingStampContainer = didJustOpenMapStampContainer = true;
    for (const auto& stamps : {mapStampContainer, mobileMapStampContainer}) {
        stamps->StampClickedAction.Add(this, &MapWindow::OnPlaceMarkerPressComplete);
    }
    PlayInterfaceSound(submitSFX);
}

void MapWindow::CloseStamps() {
    for (const auto& stamps : {mapStampContainer, mobileMapStampContainer}) {
        stamps->StampClickedAction.Remove(this, &MapWindow::OnPlaceMarkerPressComplete);
        stamps->object->SetActive(false);
    }
    isShowingStampContainer = false;
}

// The stamp goes where the crosshair points, which is the pivot of the map. The record and the
// marker share one stamp object.
void MapWindow::PlaceStamp() {
    const Vector2 pivot = mapContents->Pivot();
    const Vector2 place = GetWorldPositionFromMapPivot(pivot.x, pivot.y);
    // The y of this flat position is the z of the world.
    const auto stamp =
        MakeShared<SerializedMapStamp>(SerializedMapStamp{StampsInUse()->CurrentStampIndex, place.x, place.y});
    Record().mapStamps->push_back(stamp);
    const auto marker = AddMapStamp(stamp, true);
    PlayInterfaceSound(submitSFX);
    // The new marker lies right under the crosshair, so it is selected at once and doesn't wait
    // for the next check.
    SelectSelectableMapMarker(marker);
    EvaluateHasMarkers();
}

void MapWindow::ShowMaxMarkerNotification() {
    CustomDebug::EditorLog("[MapWindow] ShowMaxMarkerNotification()");
    // Static because Init gets a pointer to it, which thus stays valid however long the notice is
    // shown.
    static const NotificationUI::ColorMap colours{{NotificationType::ERROR, MurkwellColorTypeEnum::NEGATIVE}};
    // Removes a notice that is still up, so repeated presses don't pile them on one another.
    OnNotificationHideComplete();
    currentNotification = Instantiate<NotificationUI>(notificationTemplate, notificationHolder);
    auto& rectangle = static_cast<RectTransform&>(*currentNotification->transform);
    rectangle.SetAnchoredPosition({0, -10});
    currentNotification->SetUseUnscaledTime(true);
    const std::string text =
        Localisation::GetText({LanguageManager::STRING_TABLE, "notification.map-marker-limit", {}});
    currentNotification->Init(NotificationType::ERROR, text, limitNoticeSeconds, 0, &colours);
    currentNotification->OnHideComplete.Add(this, &MapWindow::OnNotificationHideComplete);
    TweenAnchoredX(rectangle, notificationExtendWidth, slideInTimeSec).Ease(Easing::OUT_EXPONENTIAL).Unscaled();
}

// Runs when a notice has hidden itself and also before a new one is made, so it has to cope with
// there being none.
void MapWindow::OnNotificationHideComplete() {
    if (currentNotification) Destroy(currentNotification->object);
    currentNotification = nullptr;
}

void MapWindow::OnRemoveMarkerPressComplete() {
    CustomDebug::EditorLog("[MapWindow] OnRemoveMarkerPressComplete()");
    if (!currentlySelectedMapStamp) return;
    PlayInterfaceSound(submitSFX);
    // Passes a copy, because the removal clears currentlySelectedMapStamp, and a reference to that
    // field would turn empty halfway.
    RemoveSelectableMarker(Ref(currentlySelectedMapStamp));
}

// The marker leaves the list before the crosshair is checked again, or the check could pick the
// one just destroyed. That check may select a neighbour, which the next press then removes.
void MapWindow::RemoveSelectableMarker(const Ref<SelectableMapMarker>& marker) {
    CustomDebug::EditorLog("[MapWindow] RemoveSelectableMarker()");
    marker->RemoveMarkerFromData();
    // The copy matters if the argument refers to an entry of this very list, since erasing shifts
    // the entries.
    std::erase(allSelectableMarkers, Ref(marker));
    elementScaleMaintainer->RemoveElement(RectangleOf(marker->object));
    Destroy(marker->object);
    if (marker == currentlySelectedMapStamp) SelectSelectableMapMarker({});
    CheckForSelectableMarkerHovered();
    EvaluateHasMarkers();
}

// Each round erases the last marker, handed over as a copy, until the list is empty.
void MapWindow::OnRemoveAllMarkersPressComplete() {
    CustomDebug::EditorLog("[MapWindow] OnRemoveAllMarkersPressComplete()");
    for (const auto& hold : removeAllHolds) hold->Disable(false);
    while (!allSelectableMarkers.empty()) RemoveSelectableMarker(Ref(allSelectableMarkers.back()));
    // Needed when there was nothing to remove: the loop then makes no round, and this call alone
    // takes the listeners away.
    EvaluateHasMarkers();
}

} // namespace murkwell
