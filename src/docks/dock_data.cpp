/*
 * Registers the fields of a dock's data and of its sound overrides with the type builder, and
 * holds no other logic.
 */
#include "docks/dock_data.h"

#include "engine/reflection/type_builder.h"
#include "story/speaker_data.h"

namespace murkwell {

void AssetReferenceOverride::Describe(TypeBuilder<AssetReferenceOverride>& type) {
    type.Fields<&AssetReferenceOverride::assetReference, &AssetReferenceOverride::nodesVisited,
                &AssetReferenceOverride::boolValues, &AssetReferenceOverride::vexWorldPhase>();
}

// The three override lists hold AssetReferenceOverride, which is why that type has a description
// of its own. A field added to either class must be added to its list too, or the builder is not
// told of it.
void DockData::Describe(TypeBuilder<DockData>& type) {
    type.Base<DataAsset>();
    type.Fields<&DockData::dockNameKey, &DockData::id, &DockData::musicAssetReference, &DockData::musicAssetOverrides,
                &DockData::ambienceDayAssetReference, &DockData::ambienceNightAssetReference,
                &DockData::ambienceDayAssetOverrides, &DockData::ambienceNightAssetOverrides,
                &DockData::dialogueRootNode, &DockData::progressTitleLocalizationKey,
                &DockData::progressValueLocalizationKey, &DockData::dockProgressType, &DockData::speakers,
                &DockData::hasCameraOverride, &DockData::cameraOverrideX, &DockData::cameraOverrideY>();
}

} // namespace murkwell
