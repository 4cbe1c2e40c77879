/*
 * Sets up the map window, opens and closes it, and offers console commands for it. OnCreated
 * registers the window with the game and, on the advanced map, makes the input actions; Show adds
 * these to the popup layer, places the markers and centres the chart, and Hide takes it all back.
 * While the window shows, a change of input device swaps the stamp container, and a pointer held
 * on the drag starter keeps the drag receiver active. The flag advancedMap, read once at creation,
 * decides whether there are any actions at all.
 */
#include "windows/map_window.h"

#include <utility>

#include "boat/player.h"
#include "core/build_info.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/raw_image.h"
#include "engine/math/approach.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "settings/resolution_helper.h"
#include "windows/map_element_scale_maintainer.h"
#include "windows/map_pointers.h"
#include "windows/map_stamp_config.h"
#include "windows/map_stamp_container.h"

namespace murkwell {
namespace {

constexpr float degreesPerBoatSprite = 22.5f;
constexpr float holdToRemoveAll = 3; // seconds; the button on the screen has its own
constexpr float fingerHoldToRemoveAll = 2;
constexpr float tabletScale = 1.1f;
constexpr float tabletLeft = -325;

} // namespace

void MapWindow::OnCreated() {
    CustomDebug::EditorLog("[MapWindow] OnCreated()");
    AddTerminalCommands();
    Game().Map = this;
    const auto& build = Game().BuildInfo;
    // Without build info the map is the plain one: actions stays empty, and both public remove
    // actions stay null.
    advancedMap = build && build->advancedMap;
    // Has to be read before FitScreen first moves the panel, as it is the value to go back to when
    // the screen is no longer a tablet's.
    usualLeft = map->OffsetMin().x;
    crosshairImage->object->SetActive(advancedMap);
    if (advancedMap) MakeActions();
    if (dragStarter) {
        dragStarter->OnPointerDownEvent.Add(this, &MapWindow::HandlePointerDown);
        dragStarter->OnPointerUpEvent.Add(this, &MapWindow::HandlePointerUp);
    }
    PopupWindow::OnCreated();
}

void MapWindow::FitScreen() {
    const bool isTablet = ResolutionHelper::IsTabletAspectRatio();
    // The exchange stores the new state and hands back the old one, so the panel is only touched
    // when the kind of screen changes. As fitsTablet starts out false, a first opening on a wide
    // screen leaves the layout alone.
    if (std::exchange(fitsTablet, isTablet) == isTablet) return;
    map->SetLocalScale(Vector3(isTablet ? tabletScale : 1));
    // Only the left edge moves; the bottom and the upper right corner are passed back as they are.
    map->SetOffsets({isTablet ? tabletLeft : usualLeft, map->OffsetMin().y}, map->OffsetMax());
}

void MapWindow::MakeActions() {
    const auto& controls = *Input().Controls;
    // Each action of the map has to be made through this helper: it puts the action into the list
    // that Show adds and Hide removes.
    const auto add = [this](const auto& action, int priority, bool isShown) {
        action->priority = priority;
        action->showInControlArea = isShown;
        action->evaluateWhenPaused = true;
        actions.push_back(action);
        return action;
    };
    const auto addPress = [&](const char* prompt, const auto& control, int priority, bool isShown, auto pressed) {
        const auto action = add(MakeShared<MurkwellPlayerActionPress>(prompt, control), priority, isShown);
        action->OnPressComplete.Add(this, pressed);
        return action;
    };
    // Both holds end in the same handler and differ only in control and duration: 3 seconds on
    // RemoveMarker, 2 on the secondary one.
    const auto addHold = [&](const char* prompt, const auto& control, float seconds, bool isShown) {
        const auto action = add(MakeShared<MurkwellPlayerActionHold>(prompt, control, seconds), 3, isShown);
        action->OnPressComplete.Add(this, &MapWindow::OnRemoveAllMarkersPressComplete);
        return action;
    };
    zoomAction = add(MakeShared<MurkwellPlayerActionAxis>("prompt.zoom-map", controls.ZoomMap), 0, true);
    moveAction = add(MakeShared<MurkwellPlayerActionTwoAxis>("prompt.move", controls.MoveMap), 0, false);
    addPress("prompt.recenter-map", controls.CameraRecenter, 1, true, &MapWindow::OnRecenterMapPressComplete);
    addPress("prompt.recenter-map", controls.CameraRecenterSecondary, 1, false, &MapWindow::OnRecenterMapPressComplete);
    addPress("prompt.place-map-marker", controls.Interact, 2, true, &MapWindow::OnPlaceMarkerPressComplete);
    RemoveAllMarkersAction = addHold("prompt.remove-all-map-markers", controls.RemoveMarker, holdToRemoveAll, true);
    removeAllHolds = {RemoveAllMarkersAction,
                      addHold("prompt.remove-all-map-markers-secondary", controls.RemoveAllMarkersSecondary,
                              fingerHoldToRemoveAll, false)};
    // It shares the control RemoveMarker with the first hold: a press is bound to removing one
    // marker, a hold of 3 seconds to removing all. The two have different priorities, 4 and 3.
    RemoveMarkerAction =
        addPress("prompt.remove-map-marker", controls.RemoveMarker, 4, true, &MapWindow::OnRemoveMarkerPressComplete);
    removePresses = {RemoveMarkerAction, addPress("prompt.remove-map-marker-secondary", controls.RemoveMarkerSecondary,
                                                  0, false, &MapWindow::OnRemoveMarkerPressComplete)};
    // All four removal actions start out disabled, though they are in the list and so are added by
    // Show with the rest.
    for (const auto& hold : removeAllHolds) hold->Disable(false);
    for (const auto& press : removePresses) press->Disable(false);
}

void MapWindow::Show() {
    CustomDebug::EditorLog("[MapWindow] Show()");
    FitScreen();
    ShowHeading();
    PopupWindow::Show();
    Input().AddActionListener(actions, ActionLayer::POPUP_WINDOW);
    Input().OnInputChanged.Add(this, &MapWindow::OnInputChanged);
    // Brought up to date before UpdateSensitivityValues runs, in the same order as in
    // OnInputChanged, since the device may have changed while the window was closed.
    isUsingController = Input().IsUsingController();
    // The zoom level outlives closing, so the chart opens as large as it was left.
    ZoomMapTo(currentZoomLevel);
    RefreshPlayerMarkerPosition();
    PlaceMapMarkersAndStamps();
    if (advancedMap) {
        CenterMapOnPlayer();
        UpdateSensitivityValues();
        // Comes after the markers have been placed, so that it judges this opening's markers and
        // not those of the last one.
        EvaluateHasMarkers();
    }
    // The markers have just been made anew, so their scale has to be worked out even if the zoom
    // is the same as before.
    elementScaleMaintainer->IsDirty = true;
    // Nothing is being dragged at the start: this switches the drag receiver off and tells the
    // listeners so.
    HandlePointerUp();
}

void MapWindow::ShowHeading() {
    const float heading = Game().Player->transform->EulerAngles().y;
    // A heading of 100 degrees gives 100 / 22.5 = 4.4 and so sprite 4, east. From 348.75 degrees
    // on the index is 16, which is why the list needs north a second time at its end.
    boatImage->SetSprite(boatSprites.at(RoundHalfToEven(heading / degreesPerBoatSprite)));
}

void MapWindow::Hide(WindowHideMode windowHideMode) {
    CustomDebug::EditorLog("[MapWindow] Hide()");
    // With the stamps open, CLOSE only closes them and leaves the map showing; a second call
    // closes the window. Any other mode closes the stamps and goes on to hide the map as well.
    if (isShowingStampContainer) {
        CloseStamps();
        if (windowHideMode == WindowHideMode::CLOSE) return;
    }
    ClearChart();
    // Undoes what Show added, with the same list and layer. Left in place, the actions would still
    // reach the map after it has closed.
    Input().RemoveActionListener(actions, ActionLayer::POPUP_WINDOW);
    Input().OnInputChanged.Remove(this, &MapWindow::OnInputChanged);
    OnNotificationHideComplete();
    PopupWindow::Hide(windowHideMode);
}

void MapWindow::OnInputChanged() {
    isUsingController = Input().IsUsingController();
    UpdateSensitivityValues();
    if (!isShowingStampContainer) return;
    // The container shown next may be the other one, so the swap is treated like a fresh opening.
    didJustOpenMapStampContainer = true;
    const bool isTouch = Input().IsUsingTouchInput();
    // On a change to touch, the other container clears the selection after the mobile one is
    // enabled. This does no harm, as a container selects its stamp only at the end of the frame.
    mobileMapStampContainer->object->SetActive(isTouch);
    mapStampContainer->object->SetActive(!isTouch);
}

// The receiver is active only between down and up, so moving over the map without pressing gives
// no drag. When it is switched off, its OnDisabled also clears the last movement.
void MapWindow::HandlePointerDown() {
    dragReceiver->object->SetActive(true);
    OnDraggingStateChanged.Raise(true);
}

void MapWindow::HandlePointerUp() {
    dragReceiver->object->SetActive(false);
    OnDraggingStateChanged.Raise(false);
}

void MapWindow::AddTerminalCommands() {
    // The counts have to cover what the handlers read by index: two arguments for the first three
    // commands, one for the last.
    Console::Add(this, {{"map.moveto", &MapWindow::MoveMapToCommand, 2, 2, "Moves the map to specified co-ordinates"},
                        {"map.moveby", &MapWindow::MoveMapByCommand, 2, 2, "Moves the map by specified co-ordinates"},
                        {"map.add", &MapWindow::AddMarkerCommand, 2, 2, "Adds a marker at the specified co-ordinates"},
                        {"map.add-poi", &MapWindow::AddPOICommand, 1, 1, "Adds a marker with a POI's id"}});
}

void MapWindow::MoveMapToCommand(const ConsoleArguments& arguments) {
    MoveMapTo(arguments[0].Float(), arguments[1].Float());
}
void MapWindow::MoveMapByCommand(const ConsoleArguments& arguments) {
    MoveMapBy(arguments[0].Float(), arguments[1].Float());
}

// While the window is closed the stamp only goes into the save: the next opening shows it.
void MapWindow::AddMarkerCommand(const ConsoleArguments& arguments) {
    // The arguments are a pivot and not a place in the world, so 0.5 and 0.5 mean the middle of
    // the chart. The save gets the world position worked out from it.
    const Vector2 place = GetWorldPositionFromMapPivot(arguments[0].Float(), arguments[1].Float());
    const auto stamp = MakeShared<SerializedMapStamp>(SerializedMapStamp{2, place.x, place.y});
    Record().mapStamps->push_back(stamp);
    if (!isShowing) return;
    // The chart gets the same shared stamp as the save, not a second copy. The markers are
    // evaluated after that, so that the new one is counted.
    AddMapStamp(stamp, true);
    EvaluateHasMarkers();
}

void MapWindow::AddPOICommand(const ConsoleArguments& arguments) {
    const std::string& id = arguments[0].Text();
    // An id that the world doesn't know is ignored, so this command saves no marker without a
    // spot.
    if (FindPinnedSpot(id)) Record().AddHarvestPOIMarker(id);
}

void MapWindow::Describe(TypeBuilder<MapWindow>& type) {
    using Map = MapWindow;
    type.Base<PopupWindow>();
    // Only what is set up from outside is described. What the window works out while running, such
    // as its actions, zoom level and pivot, is left out.
    type.Fields<&Map::boatSprites, &Map::boatImage, &Map::youAreHereMarkerTransform, &Map::horizontalSectors,
                &Map::verticalSectors, &Map::mapMarkerContainer, &Map::oozeMarkerContainer, &Map::harvestPOIContainer,
                &Map::mainMapMarkerTemplate, &Map::ironhavenWreckMapMarkerTemplate, &Map::crabPotTemplate,
                &Map::materialPotTemplate, &Map::harvestPOITemplate, &Map::oozeSpotTemplate, &Map::mapStampTemplate,
                &Map::materialPotData, &Map::mapMarkerAnimationDuration, &Map::mapMarkerMaxScale, &Map::map,
                &Map::mapContents, &Map::gridLines, &Map::coordsHorizontal, &Map::coordsVertical, &Map::gridLinesImage,
                &Map::mapStampContainer, &Map::mobileMapStampContainer, &Map::config, &Map::elementScaleMaintainer,
                &Map::crosshairImage, &Map::submitSFX>();
    type.Fields<&Map::mouseMoveSensitivity, &Map::controllerMoveSensitivity, &Map::mouseZoomSensitivity,
                &Map::controllerZoomSensitivity, &Map::keyboardZoomSensitivity, &Map::maxZoom, &Map::minZoom,
                &Map::moveAccelerationFactor, &Map::confinementRadius, &Map::dragReceiver, &Map::dragStarter,
                &Map::mapViewRectWidth, &Map::mapViewRectHeight, &Map::notificationHolder, &Map::notificationTemplate,
                &Map::notificationExtendWidth, &Map::slideInTimeSec>();
    type.Property<&Map::HasCurrentlySelectedMarker>("HasCurrentlySelectedMarker");
    type.Property<&Map::NumberOfMarkers>("NumberOfMarkers");
    type.Method<&Map::HideMarkerPanel>("HideMarkerPanel");
    type.Method<&Map::ResetMapPosition>("ResetMapPosition");
}

} // namespace murkwell
