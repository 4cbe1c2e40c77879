/*
 * Fills in and runs the buttons with which a player opens the destinations of a dock. Init hands a
 * button its destination, and the later steps read that stored reference, so Init has to come
 * before the first late frame or click. DestinationButton follows its destination in the world,
 * while VexDestinationButton can stay at a fixed place, draw a line to its target and show a
 * building level. SubDestinationButton has no position of its own to update. A click takes the
 * listener off and passes a destination to the screens.
 */
#include "docks/destination_button.h"

#include "core/game_manager.h"
#include "docks/destination.h"
#include "engine/cameras/camera.h"
#include "engine/canvas/polyline.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "texts/language_manager.h"
#include "ui/basic_button.h"
#include "ui/basic_button_wrapper.h"
#include "ui/ui_controller.h"
#include "upgrades/constructable_building_manager.h"
#include "upgrades/constructable_destination_data.h"

namespace murkwell {
namespace {

// The depth is dropped, so the difference of two such points is a plain offset on the screen.
Vector3 OnScreen(const Vector3& worldPosition) {
    const Vector3 point = Camera::Main()->WorldToScreen(worldPosition);
    return {point.x, point.y, 0};
}

// The buildings of a destination, if it has any and somebody knows about them.
const ConstructableDestinationData* BuildingsOf(const Ref<BaseDestination>& destination) {
    // The cast gives null for a destination of another type. A result that is not null also tells
    // the callers that the building manager exists, which is why they use it without a check of
    // their own.
    const auto* constructable = dynamic_cast<const ConstructableDestination*>(destination.Get());
    if (!constructable || !Game().ConstructableBuildingManager) return nullptr;
    return constructable->constructableDestinationData.Get();
}

// Meant for levels 0 to 4: 3 gives "III" by repeating the letter and 4 is spelled out. A higher
// level would need its own case, since 5 would come out as five strokes.
std::string LevelText(int level) {
    if (level == 0) return "-";
    return level == 4 ? "IV" : std::string(level, 'I');
}

} // namespace

void DestinationButton::OnEnabled() { Listen(basicButtonWrapper->OnClick, &DestinationButton::OnClick); }
void DestinationButton::OnLateFrame() { transform->SetPosition(OnScreen(destination->Position())); }

// The destination is stored first because ShowIcon and OnLateFrame read it. OnLateFrame is
// virtual, so a derived button is placed by its own rule here.
void DestinationButton::Init(Ref<BaseDestination> newDestination) {
    destination = std::move(newDestination);
    destinationLocalizedString->SetReference(LanguageManager::STRING_TABLE, destination->id);
    destinationLocalizedString->Refresh();
    ShowIcon();
    questAttentionCallout->SetActive(destination->ShouldHighlight());
    OnLateFrame(); // it is drawn before its first update
}

void DestinationButton::ShowIcon() {
    icon->SetEnabled(bool(destination->icon));
    if (destination->icon) return icon->SetSprite(destination->icon);
    // Without an icon the label's left offset becomes the mirror of its right one, so the centred
    // text sits in the middle: a right offset of -12 gives a left offset of 12. The vertical
    // offsets stay.
    RectTransform& label = *RectTransform::Of(textField->object.Get());
    label.SetOffsets({-label.OffsetMax().x, label.OffsetMin().y}, label.OffsetMax());
    textField->SetAlignment(TextAlignment::CENTRE);
}

Ref<SelectableWithNavigationPriority> DestinationButton::GetSelectableWithNavigationPriority() const {
    return Ref<SelectableWithNavigationPriority>(
        dynamic_cast<SelectableWithNavigationPriority*>(basicButtonWrapper->button.Get()));
}

// The listener goes before the screen opens, so a second click cannot open the destination again.
void DestinationButton::OnClick() {
    basicButtonWrapper->OnClick.Remove(this, &DestinationButton::OnClick);
    Screens().ShowDestination(DestinationToOpen());
}

// The replacement is chosen on the click and not in Init, and the first tier alone decides. With
// no replacement or no building data the button's own destination opens. The tier list must not be
// empty.
Ref<BaseDestination> DestinationButton::DestinationToOpen() const {
    const auto& instead = destination->useThisDestinationInsteadIfConstructed;
    const auto* buildings = BuildingsOf(destination);
    if (!instead || !buildings) return destination;
    const auto& manager = Game().ConstructableBuildingManager;
    return manager->GetIsBuildingConstructed(buildings->tiers.front()->tierId) ? instead : destination;
}

// The base Init runs last because it calls OnLateFrame, which measures the line from where the
// button now stands. The parameter is copied first and moved only at the end, as the steps between
// need the destination.
void VexDestinationButton::Init(Ref<BaseDestination> newDestination) {
    destination = newDestination;
    if (destination->useFixedScreenPosition) PlaceOnScreen();
    ShowUpgradeLevel();
    uiLineRenderer->object->SetActive(destination->useFixedScreenPosition);
    lineEndCap->SetActive(destination->useFixedScreenPosition);
    DestinationButton::Init(std::move(newDestination));
}

void VexDestinationButton::PlaceOnScreen() {
    RectTransform::Of(object.Get())->SetAnchoredPosition(destination->screenPosition);
    uiLineRenderer->SetPoint(0, point0);
    // The line leaves towards the middle of the screen: with point1 at (40, 10), a button at x =
    // 200 gets (-40, 10) and one at x = -200 keeps (40, 10). An x of 0 counts as the left side.
    const bool leavesLeft = destination->screenPosition.x > 0;
    uiLineRenderer->SetPoint(1, {leavesLeft ? -point1.x : point1.x, point1.y});
}

void VexDestinationButton::ShowUpgradeLevel() {
    if (!dynamic_cast<const ConstructableDestination*>(destination.Get())) {
        upgradeAvailableMarker->SetActive(false);
        return upgradeLevelContainer->SetActive(false);
    }
    const auto* buildings = BuildingsOf(destination);
    // A constructable destination without data leaves the marker and the text as they were.
    if (!buildings) return;

    const auto& manager = *Game().ConstructableBuildingManager;
    int level = 0;
    bool isUpgradeAvailable = false;
    for (std::size_t i = 0; i < buildings->tiers.size(); ++i) {
        const BuildingTierId tier = buildings->tiers[i]->tierId;
        // The highest constructed tier sets the level, even if a lower one is not built: tiers 0
        // and 2 give level 3. One tier that can be built is enough for the marker.
        if (manager.GetIsBuildingConstructed(tier)) level = static_cast<int>(i) + 1;
        isUpgradeAvailable = isUpgradeAvailable || manager.GetCanBuildingBeConstructed(tier);
    }
    upgradeAvailableMarker->SetActive(isUpgradeAvailable);
    upgradeLevelText->SetText(LevelText(level));
}

void VexDestinationButton::OnLateFrame() {
    if (!destination->useFixedScreenPosition) return DestinationButton::OnLateFrame();
    const Vector3 end = OnScreen(destination->transformToPointTo->Position());
    const Vector3 fromLine = end - uiLineRenderer->Position();
    // Points of the line are relative to it and in canvas units, so the pixel offset is divided by
    // the scale: 300 pixels at a scale of 1.5 become 200. The end cap takes the screen position
    // undivided.
    uiLineRenderer->SetPoint(2, Vector2(fromLine) / Game().ScaleFactor());
    lineEndCap->transform->SetPosition(end);
}

void SubDestinationButton::OnEnabled() {
    Listen(basicButtonWrapper->OnClick, &SubDestinationButton::OnClick);
    Listen(basicButtonWrapper->OnSelectAction, &SubDestinationButton::OnSelected);
    Listen(basicButtonWrapper->OnDeselectAction, &SubDestinationButton::OnDeselected);
}

void SubDestinationButton::Init(Ref<BaseDestination> newDestination) {
    destination = std::move(newDestination);
    // A destination without an icon leaves the sprite that the image already has.
    if (destination->icon) icon->SetSprite(destination->icon);
    questAttentionCallout->SetActive(destination->ShouldHighlight());
}

void SubDestinationButton::OnClick() {
    basicButtonWrapper->OnClick.Remove(this, &SubDestinationButton::OnClick);
    Screens().ShowDestination(destination);
}

void DestinationButton::Describe(TypeBuilder<DestinationButton>& type) {
    type.Base<Component>();
    type.Fields<&DestinationButton::textField, &DestinationButton::destinationLocalizedString,
                &DestinationButton::basicButtonWrapper, &DestinationButton::questAttentionCallout,
                &DestinationButton::icon>();
}

void VexDestinationButton::Describe(TypeBuilder<VexDestinationButton>& type) {
    type.Base<DestinationButton>();
    type.Fields<&VexDestinationButton::uiLineRenderer, &VexDestinationButton::lineEndCap, &VexDestinationButton::point0,
                &VexDestinationButton::point1, &VexDestinationButton::upgradeAvailableMarker,
                &VexDestinationButton::upgradeLevelContainer, &VexDestinationButton::upgradeLevelText>();
}

void SubDestinationButton::Describe(TypeBuilder<SubDestinationButton>& type) {
    type.Base<Component>();
    type.Fields<&SubDestinationButton::basicButtonWrapper, &SubDestinationButton::icon,
                &SubDestinationButton::questAttentionCallout>();
}

} // namespace murkwell
