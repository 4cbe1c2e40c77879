/*
 * Declares the component that gives sounds to items in the hold, together with the entries by
 * which single items depart from the sounds of their kind. Event handlers pick a clip, from an
 * entry if one applies, and pass it to the shared play methods.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"

namespace murkwell {

// Names are enough here, as the header only uses these types in handles, references and
// parameters.
class GridObject;
class ItemData;
class SpatialItemData;

// An item that sounds unlike others of its kind.
struct GridObjectAudioOverride {
    using Sounds = std::vector<AssetReference<AudioClip>>; // one of them is played

    Asset<ItemData> itemData;
    // Each flag covers one event only. With just this one set, placing and destroying still use
    // the sounds of the kind.
    bool hasPickupOverride = false;
    Sounds pickUpAssetReferences;
    bool hasPlaceOverride = false;
    Sounds placeAssetReferences;
    bool hasDestroyOverride = false;
    Sounds destroyAssetReferences;

    static void Describe(TypeBuilder<GridObjectAudioOverride>& type);
};

// Lets the player hear what the items are made of that are moved about in the hold.
class GridObjectAudio final : public Component {
public:
    AssetReference<AudioClip> rotateSFX;
    AssetReference<AudioClip> organicPickupSFX, organicPlaceSFX, organicDropSFX;
    AssetReference<AudioClip> inorganicPickupSFX, inorganicPlaceSFX, inorganicDropSFX;
    AssetReference<AudioClip> trinketPickupSFX, trinketPlaceSFX, trinketDropSFX;
    // The second is also played when the player destroys equipment.
    AssetReference<AudioClip> equipmentInstallSFX, equipmentUninstallSFX;
    // Only for pickups: placed or destroyed, an aberration sounds like its kind.
    AssetReference<AudioClip> aberrationPickupSFX;
    AssetReference<AudioClip> placeErrorSFX;
    std::vector<GridObjectAudioOverride> objectAudioOverrides;

    static void Describe(TypeBuilder<GridObjectAudio>& type);

private:
    void OnEnabled() override;
    void OnItemPickedUp(Ref<GridObject> gridObject);
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool success);
    void OnItemQuickMoved(Ref<GridObject> gridObject) { OnItemPlaceComplete(gridObject, true); }
    void OnItemDestroyed(Asset<SpatialItemData> item, bool playerDestroyed);
    void OnItemRotated() { Play(rotateSFX); }

    // The result points into objectAudioOverrides, so it holds only until that list changes.
    const GridObjectAudioOverride* OverrideOf(const SpatialItemData& item) const; // nullptr without one
    void Play(const AssetReference<AudioClip>& sound) const;
    void PlayOneOf(const GridObjectAudioOverride::Sounds& sounds) const;
};

} // namespace murkwell
