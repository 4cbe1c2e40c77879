// How the map moves and zooms.
#include <algorithm>
#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/canvas/raw_image.h"
#include "engine/input/devices.h"
#include "engine/math/approach.h"
#include "engine/math/number_format.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "input/murkwell_input_manager.h"
#include "ui/interface_sound.h"
#include "windows/map_element_scale_maintainer.h"
#include "windows/map_pointers.h"
#include "windows/map_window.h"

namespace murkwell {
namespace {

// Moving the map checks at once. This pause is for a map at rest.
constexpr float secondsBetweenSelections = 0.2f;

// 0 unless two fingers lie on the screen.
float DistanceOfFingers() {
    const auto& touches = Devices::Touches();
    return touches.size() == 2 ? glm::distance(touches[0].position, touches[1].position) : 0;
}

} // namespace

// 1900 metres fill the view.
Vector2 MapWindow::GetMapPositionFromWorldPosition(float worldX, float worldZ) const {
    // With a view 1000 wide, a place 950 metres east gives 950 * 0.5 / 0.95 = 500, which is the
    // right edge.
    return Vector2(worldX, worldZ) * (mapViewRectWidth / 2000) / 0.95f;
}

Vector2 MapWindow::GetPlayerPositionAsMapPosition() const {
    const Vector3 place = Game().Player->Position();
    return GetMapPositionFromWorldPosition(place.x, place.z);
}

// Map positions count from the middle, pivots from a corner: on a map 1000 wide, x = 250 gives
// 0.75, and 0 gives 0.5.
Vector2 MapWindow::GetMapPivotFromMapPosition(float x, float y) const {
    return Vector2(x, y) / mapContents->Rect().Size() + 0.5f;
}

// The width follows from the height by the ratio of the sectors. With a world size of 2000 and as
// many sectors each way, pivot 0.75 is 500 metres from the middle. The result's y is the world's
// z.
Vector2 MapWindow::GetWorldPositionFromMapPivot(float x, float y) const {
    const float height = Config().worldSize;
    const float width = height * (static_cast<float>(horizontalSectors) / static_cast<float>(verticalSectors));
    const Vector2 place = (Vector2(x, y) - 0.5f) * Vector2(width, height);
    CustomDebug::EditorLog("[MapWindow] GetWorldPositionFromMapPivot(" + FormatNumber(x) + ", " + FormatNumber(y) +
                           "): (" + FormatNumber(place.x) + ", " + FormatNumber(place.y) + ")");
    return place;
}

// The map moves by its pivot, the point that stays under the crosshair. A target farther than
// confinementRadius from offset is pulled back onto that circle.
void MapWindow::MoveMapTo(float x, float y) {
    const Vector2 pivot = MoveTowards(offset, Vector2(x, y), confinementRadius);
    mapContents->SetPivot(pivot);
    // Scrolls the grid by whole sectors per texture repeat: with 10 sectors, pivot 0.5 gives 5.5.
    const Vector2 lines = pivot * Vector2(horizontalSectors, verticalSectors) + 0.5f;
    const Rect& part = gridLinesImage->TexturePart();
    gridLinesImage->SetTexturePart({lines.x, lines.y, part.width, part.height});
    // Each strip of coordinates follows one axis and stays centred on the other.
    coordsHorizontal->SetPivot({pivot.x, 0.5f});
    coordsVertical->SetPivot({0.5f, pivot.y});
    CheckForSelectableMarkerHovered();
}

// Starts from the pivot as confined, so pushing on against the rim doesn't store up a distance to
// be undone later.
void MapWindow::MoveMapBy(float x, float y) {
    const Vector2 pivot = mapContents->Pivot() + Vector2(x, y);
    MoveMapTo(pivot.x, pivot.y);
}

void MapWindow::CenterMapOnPlayer() {
    CustomDebug::EditorLog("[MapWindow] Trying to recenter map on player");
    const Vector2 place = GetPlayerPositionAsMapPosition();
    const Vector2 pivot = GetMapPivotFromMapPosition(place.x, place.y);
    MoveMapTo(pivot.x, pivot.y);
}

void MapWindow::OnRecenterMapPressComplete() {
    CustomDebug::EditorLog("[MapWindow] Trying to recenter map!");
    PlayInterfaceSound(submitSFX);
    CenterMapOnPlayer();
}

// The map, its grid and both strips must share one scale, or the lines and letters would no longer
// fit the chart.
void MapWindow::ZoomMapTo(float newZoom) {
    currentZoomLevel = std::max(std::min(newZoom, maxZoom), minZoom);
    for (const auto& scaled : {mapContents, gridLines, coordsHorizontal, coordsVertical}) {
        scaled->SetLocalScale(Vector3(currentZoomLevel));
    }
    elementScaleMaintainer->IsDirty = true;
}

// By two fingers.
bool MapWindow::Pinch() {
    // Keeps this frame's distance for the next. Fingers going from 200 to 300 apart multiply the
    // zoom by 1.5, within its limits.
    const float before = std::exchange(distanceOfFingers, DistanceOfFingers());
    // With no earlier distance there is no ratio yet, but two fingers already count as a pinch,
    // which stops the map from moving.
    if (before <= 0 || distanceOfFingers <= 0) return distanceOfFingers > 0;
    ZoomMapTo(currentZoomLevel * distanceOfFingers / before);
    return true;
}

void MapWindow::UpdateSensitivityValues() {
    moveSensitivity = isUsingController ? controllerMoveSensitivity : mouseMoveSensitivity;
}

// Slows movement as the map grows: with zooms from 1 to 4, the factor goes from 1 down to a
// quarter.
float MapWindow::MoveFactor() const {
    return 1 + (minZoom / maxZoom - 1) * FractionOf(mapContents->LocalScale().x, minZoom, maxZoom);
}

float MapWindow::ZoomSensitivity() const {
    if (isUsingController) return controllerZoomSensitivity;
    return Input().CurrentBindingSource() == InputSourceKind::MOUSE ? mouseZoomSensitivity : keyboardZoomSensitivity;
}

Vector2 MapWindow::RawMove() const {
    if (!dragReceiver->IsDragging) {
        if (moveAction->IsHeld() && !moveAction->HasBegun()) return {0, 0}; // the boat was steered by it
        return Input().GetValue(*moveAction) * MoveFactor() * moveSensitivity * Time::unscaledDelta;
    }
    // Turns pixels into a fraction of the map. The sign is reversed because the chart has to
    // follow the finger, and no time factor is needed, as the delta is already a distance.
    const Vector2 way = dragReceiver->MouseDelta / Game().ScaleFactor();
    return -way / mapContents->Rect().Size() * MoveFactor();
}

// Keys set the chart in motion little by little.
void MapWindow::MoveSmoothly(const Vector2& move) {
    // A move of zero is taken over at once, so the chart stops as soon as the key is let go.
    const bool isDirect = isUsingController || dragReceiver->IsDragging || move == Vector2(0);
    const float fraction = isDirect ? 1 : std::clamp(Time::unscaledDelta * moveAccelerationFactor, 0.0f, 1.0f);
    // At a fraction of 0.25 the speed goes from 0 to 0.25 and then 0.4375 of the goal. The clamp
    // to 1 keeps a long frame from overshooting.
    smoothedMove += (move - smoothedMove) * fraction;
    if (smoothedMove != Vector2(0)) MoveMapBy(smoothedMove.x, smoothedMove.y);
}

void MapWindow::OnFrame() {
    if (!isShowing) return;
    FitScreen(); // the window may have changed its shape
    if (!advancedMap) return;
    const float zoomMove = Input().GetValue(*zoomAction) * ZoomSensitivity() * Time::unscaledDelta;
    // Pinch stands first so that it runs in each of these frames and its stored distance stays
    // current.
    const bool isZoomingByTouch = Pinch() || (zoomMove != 0 && Input().IsUsingTouchInput());
    MoveSmoothly(isZoomingByTouch ? Vector2(0) : RawMove());
    if (zoomMove != 0) ZoomMapBy(zoomMove);
    RefreshPlayerMarkerPosition();
    timeUntilNextMapMarkerProximityCheck -= Time::delta;
    if (timeUntilNextMapMarkerProximityCheck > 0) return;
    timeUntilNextMapMarkerProximityCheck = secondsBetweenSelections;
    CheckForSelectableMarkerHovered();
}

// A boat that is out of view stays at the rim.
void MapWindow::OnLateFrame() {
    // Cleared late, when the frame's presses have been through OnPlaceMarkerPressComplete.
    didJustOpenMapStampContainer = false;
    // Half the view in units of the unzoomed map: a view 1000 wide at zoom 2 reaches 250 to either
    // side.
    const Vector2 reach = Vector2(mapViewRectWidth, mapViewRectHeight) * 0.5f / currentZoomLevel;
    const Vector2 place = youAreHereMarkerTransform->LocalPosition();
    const Vector2 inView(std::clamp(place.x, -reach.x, reach.x), std::clamp(place.y, -reach.y, reach.y));
    youAreHereMarkerTransform->SetLocalPosition({inView, 0});
}

} // namespace murkwell
