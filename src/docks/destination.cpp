/*
 * Decides whether a dock offers a destination, and describes the fields of each kind.
 * BaseDestination::IsAvailable joins AlwaysShow with the unlocked ids of the save. The overflow
 * storage changes the first part by overriding AlwaysShow, while a constructable destination adds
 * a condition to the whole.
 */
#include "docks/destination.h"

#include "core/game_manager.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "items/serializable_grid.h"
#include "saves/save_data.h"
#include "story/speaker_data.h"
#include "upgrades/constructable_building_manager.h"
#include "upgrades/constructable_destination_data.h"

namespace murkwell {

// AlwaysShow is virtual, so an override of it takes effect here without one of IsAvailable.
bool BaseDestination::IsAvailable() const { return AlwaysShow() || Record().availableDestinations.Contains(id); }

bool BaseDestination::ShouldHighlight() const { return HighlightCondition::AnyHolds(highlightConditions); }

// What lies in the storage decides in place of the alwaysShow field, which is not read here. Once
// emptied, it is offered only if its id is unlocked.
bool OverflowStorageDestination::AlwaysShow() const { return !Record().OverflowStorage().spatialItems.empty(); }

bool ConstructableDestination::IsAvailable() const {
    // Being shown or unlocked comes first; the state of the building can only narrow that.
    if (!BaseDestination::IsAvailable()) return false;
    const auto& buildings = Game().ConstructableBuildingManager;
    // Without a manager there is no building to ask about, and the base's answer stands.
    if (!buildings) return true;
    // The first tier speaks for the whole destination. There has to be at least one, as front() on
    // an empty list is undefined.
    const BuildingTierId first = constructableDestinationData->tiers.front()->tierId;
    // A finished building counts as well, so the place stays on offer even if its first tier can
    // no longer be constructed.
    return buildings->GetCanBuildingBeConstructed(first) || buildings->GetIsBuildingConstructed(first);
}

// The derived kinds name this class as their base and list just the fields that they add.
void BaseDestination::Describe(TypeBuilder<BaseDestination>& type) {
    type.Base<Component>();
    type.Fields<&BaseDestination::id, &BaseDestination::titleKey, &BaseDestination::alwaysShow, &BaseDestination::vCam,
                &BaseDestination::speakerData, &BaseDestination::speakerRootNodeOverride, &BaseDestination::visitSFX,
                &BaseDestination::loopSFX, &BaseDestination::isIndoors, &BaseDestination::icon,
                &BaseDestination::playerInventoryTabIndexesToShow, &BaseDestination::highlightConditions,
                &BaseDestination::useThisDestinationInsteadIfConstructed, &BaseDestination::useFixedScreenPosition,
                &BaseDestination::transformToPointTo, &BaseDestination::screenPosition, &BaseDestination::selectOnLeft,
                &BaseDestination::selectOnRight, &BaseDestination::selectOnUp, &BaseDestination::selectOnDown>();
}

// Kinds without fields of their own still need a description, since their class is what tells them
// apart.
void CharacterDestination::Describe(TypeBuilder<CharacterDestination>& type) { type.Base<BaseDestination>(); }
void StorageDestination::Describe(TypeBuilder<StorageDestination>& type) { type.Base<BaseDestination>(); }
void OverflowStorageDestination::Describe(TypeBuilder<OverflowStorageDestination>& type) {
    type.Base<BaseDestination>();
}
void RestDestination::Describe(TypeBuilder<RestDestination>& type) { type.Base<BaseDestination>(); }
void ResearchDestination::Describe(TypeBuilder<ResearchDestination>& type) { type.Base<BaseDestination>(); }
void UpgradeDestination::Describe(TypeBuilder<UpgradeDestination>& type) {
    type.Base<BaseDestination>();
    type.Fields<&UpgradeDestination::allowHullTier5Content>();
}
void ConstructableDestination::Describe(TypeBuilder<ConstructableDestination>& type) {
    type.Base<BaseDestination>();
    type.Fields<&ConstructableDestination::constructableDestinationData>();
}
void UndockDestination::Describe(TypeBuilder<UndockDestination>& type) { type.Base<BaseDestination>(); }

void BoatActionsDestination::Describe(TypeBuilder<BoatActionsDestination>& type) {
    // Its base is Component: it has no id or availability itself, but groups three destinations
    // that do.
    type.Base<Component>();
    type.Fields<&BoatActionsDestination::undockDestination, &BoatActionsDestination::restDestination,
                &BoatActionsDestination::researchDestination>();
}

} // namespace murkwell
