#pragma once

#include "engine/assets/object_template.h"
#include "engine/canvas/rect_transform.h"
#include "engine/console/console.h"
#include "input/murkwell_input_manager.h"
#include "items/item_data.h"
#include "ui/popup_window.h"
#include "windows/selectable_map_marker.h"

namespace engine {
class RawImage;
}

namespace murkwell {

class MapElementScaleMaintainer;
class MapStampConfig;
class MapStampContainer;
class NotificationUI;
class PointerEventHandler;
class SimpleDragReceiver;
struct SerializedMapMarker;

// A chart of the world with the boat and all that is marked on it. The advanced one can be moved and zoomed, and takes
// stamps at the crosshair in its middle. Places on the chart are in its own units from its middle; a pivot is the
// point under the crosshair, from 0 to 1.
class MapWindow final : public PopupWindow {
public:
    Event<bool> OnDraggingStateChanged;
    Shared<MurkwellPlayerActionPress> RemoveMarkerAction; // this and the next only on the advanced map
    Shared<MurkwellPlayerActionHold> RemoveAllMarkersAction;

    void OnCreated() override;
    void Show() override;
    void Hide(WindowHideMode windowHideMode) override;
    void HideMarkerPanel() { Hide(WindowHideMode::CLOSE); }

    bool HasCurrentlySelectedMarker() const { return bool(currentlySelectedMapStamp); }
    int NumberOfMarkers() const { return static_cast<int>(allSelectableMarkers.size()); } // of the player's own
    void RemoveMarker() { OnRemoveMarkerPressComplete(); }
    void RemoveAllMarkers() { OnRemoveAllMarkersPressComplete(); }
    void ResetMapPosition() { CenterMapOnPlayer(); }
    void UpdateSensitivityValues();

    void MoveMapTo(float x, float y);
    void MoveMapBy(float x, float y);
    void ZoomMapTo(float newZoom);
    void ZoomMapBy(float zoomDelta) { ZoomMapTo(mapContents->LocalScale().x + zoomDelta); }
    Vector2 GetMapPositionFromWorldPosition(float worldX, float worldZ) const;
    Vector2 GetPlayerPositionAsMapPosition() const;
    Vector2 GetMapPivotFromMapPosition(float x, float y) const;
    Vector2 GetWorldPositionFromMapPivot(float x, float y) const;

    static void Describe(TypeBuilder<MapWindow>& type);

private:
    void OnFrame() override;
    void OnLateFrame() override;
    void MakeActions();
    void FitScreen();
    void ShowHeading();

    // What is on the chart.
    void PlaceMapMarkersAndStamps();
    void AddRevealedMarker(SerializedMapMarker& marker);
    void AddMapMarker(float x, float z, const Asset<ObjectTemplate>& source, const Ref<SceneObject>& parent);
    Ref<MapStamp> AddMapStamp(const Shared<SerializedMapStamp>& stamp, bool isNew);
    void AddHarvestPOIMarker(const std::string& id);
    void PlaceOnChart(const Ref<SceneObject>& marker, float x, float z);
    void PlayAppearAnimation(const MapStamp& stamp) const;
    void ClearChart();
    void RefreshPlayerMarkerPosition();

    // What the player does with it.
    bool Pinch();
    float MoveFactor() const;
    float ZoomSensitivity() const;
    Vector2 RawMove() const;
    void MoveSmoothly(const Vector2& move);
    void CenterMapOnPlayer();
    void CheckForSelectableMarkerHovered();
    void SelectSelectableMapMarker(const Ref<SelectableMapMarker>& marker);
    void RemoveSelectableMarker(const Ref<SelectableMapMarker>& marker);
    void EvaluateHasMarkers();
    Ref<MapStampContainer> StampsInUse() const;
    void OpenStamps();
    void CloseStamps();
    void PlaceStamp();
    void ShowMaxMarkerNotification();
    void OnNotificationHideComplete();

    void OnRecenterMapPressComplete();
    void OnPlaceMarkerPressComplete();
    void OnRemoveMarkerPressComplete();
    void OnRemoveAllMarkersPressComplete();
    void OnInputChanged();
    void HandlePointerDown();
    void HandlePointerUp();

    void AddTerminalCommands();
    void MoveMapToCommand(const ConsoleArguments& arguments);
    void MoveMapByCommand(const ConsoleArguments& arguments);
    void AddMarkerCommand(const ConsoleArguments& arguments);
    void AddPOICommand(const ConsoleArguments& arguments);

    std::vector<Asset<Sprite>> boatSprites; // from north on, clockwise, every 22.5 degrees, and north again
    Ref<Image> boatImage;
    Ref<RectTransform> youAreHereMarkerTransform;
    int horizontalSectors = 1;
    int verticalSectors = 1;
    Ref<SceneObject> mapMarkerContainer;
    Ref<SceneObject> oozeMarkerContainer;
    Ref<SceneObject> harvestPOIContainer;
    Asset<ObjectTemplate> mainMapMarkerTemplate;
    Asset<ObjectTemplate> ironhavenWreckMapMarkerTemplate;
    Asset<ObjectTemplate> crabPotTemplate;
    Asset<ObjectTemplate> materialPotTemplate;
    Asset<ObjectTemplate> harvestPOITemplate;
    Asset<ObjectTemplate> oozeSpotTemplate;
    Asset<ObjectTemplate> mapStampTemplate;
    Asset<SpatialItemData> materialPotData;
    float mapMarkerAnimationDuration = 0;
    float mapMarkerMaxScale = 1;
    Ref<RectTransform> map; // all of the panel
    float usualLeft = 0;    // of it
    bool fitsTablet = false;
    Ref<RectTransform> mapContents;
    Ref<RectTransform> gridLines;
    Ref<RectTransform> coordsHorizontal;
    Ref<RectTransform> coordsVertical;
    Ref<RawImage> gridLinesImage;
    Ref<MapStampContainer> mapStampContainer;
    Ref<MapStampContainer> mobileMapStampContainer;
    Asset<MapStampConfig> config;
    Ref<MapElementScaleMaintainer> elementScaleMaintainer;
    Ref<Image> crosshairImage;
    AssetReference<AudioClip> submitSFX;
    float mouseMoveSensitivity = 0; // widths of the chart a second
    float controllerMoveSensitivity = 0;
    float mouseZoomSensitivity = 0;
    float controllerZoomSensitivity = 0;
    float keyboardZoomSensitivity = 0;
    float maxZoom = 1;
    float minZoom = 1;
    float moveAccelerationFactor = 0;
    float confinementRadius = 0; // of the pivot
    Ref<SimpleDragReceiver> dragReceiver;
    Ref<PointerEventHandler> dragStarter; // may be absent
    float mapViewRectWidth = 0;
    float mapViewRectHeight = 0;
    Ref<SceneObject> notificationHolder;
    Asset<ObjectTemplate> notificationTemplate;
    float notificationExtendWidth = 0;
    float slideInTimeSec = 0;

    bool advancedMap = false;
    MurkwellInputManager::Actions actions; // all that the advanced map has
    Shared<MurkwellPlayerActionTwoAxis> moveAction;
    Shared<MurkwellPlayerActionAxis> zoomAction;
    std::vector<Shared<MurkwellPlayerActionPress>> removePresses;
    std::vector<Shared<MurkwellPlayerActionHold>> removeAllHolds;
    std::vector<Ref<SceneObject>> allMapMarkers;
    std::vector<Ref<SelectableMapMarker>> allSelectableMarkers;
    Ref<SelectableMapMarker> currentlySelectedMapStamp;
    Ref<NotificationUI> currentNotification;
    Vector2 offset{0.5f, 0.5f}; // the pivot at rest
    Vector2 smoothedMove{0, 0};
    float moveSensitivity = 0;
    float currentZoomLevel = 1;
    float distanceOfFingers = 0;                    // of two, in screen pixels
    float timeUntilNextMapMarkerProximityCheck = 0; // scaled seconds
    bool isUsingController = false;
    bool isShowingStampContainer = false;
    bool didJustOpenMapStampContainer = false; // in this frame
};

} // namespace murkwell
