/*
 * Turns the events of items in the hold into interface sounds. Each pickup, placement or
 * destruction first looks for an override of that item, and then falls back to a clip chosen by
 * the item's kind. A quick move takes the path of a successful placement, and a rotation has one
 * sound for all items. Whatever is chosen ends in Play, which fixes the audio layer.
 */
#include "sound/grid_object_audio.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_object.h"
#include "items/item_data.h"
#include "sound/audio_player.h"

namespace murkwell {
namespace {

// Both conditions count: equipment with another move mode is treated as an ordinary item.
bool IsEquipment(const SpatialItemData& item) {
    return item.itemType == ItemType::EQUIPMENT && item.moveMode == MoveMode::INSTALL;
}

// Equipment gets the install and uninstall sounds only while its state is IN_INVENTORY. In another
// state it sounds like a trinket or like any other item, by its subtype.
bool IsInstalled(const GridObject& gridObject) {
    return IsEquipment(*gridObject.ItemData()) && gridObject.state == GridObjectState::IN_INVENTORY;
}

bool IsAberration(const SpatialItemData& item) {
    // The cast gives nullptr for an item that is not fish data, so the flag is read only where it
    // exists.
    const auto* fish = dynamic_cast<const FishItemData*>(&item);
    return fish && fish->isAberration;
}

// Holds references to the component's own clips, so it must not outlive the call that builds it.
// The initialisers go by position: fish, equipment, trinket, other. A swap would compile and play
// the wrong sound.
struct SoundsByKind {
    const AssetReference<AudioClip>&fish, &equipment, &trinket, &other;

    const AssetReference<AudioClip>& Of(const SpatialItemData& item, bool isEquipment) const {
        // Fish comes first, so a fish keeps the organic sound whatever isEquipment says.
        if (item.itemSubtype == ItemSubtype::FISH) return fish;
        if (isEquipment) return equipment;
        return item.itemSubtype == ItemSubtype::TRINKET ? trinket : other;
    }
};

} // namespace

void GridObjectAudio::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnItemPickedUp, &GridObjectAudio::OnItemPickedUp);
    Listen(events.OnItemPlaceComplete, &GridObjectAudio::OnItemPlaceComplete);
    Listen(events.OnItemQuickMoved, &GridObjectAudio::OnItemQuickMoved);
    Listen(events.OnItemDestroyed, &GridObjectAudio::OnItemDestroyed);
    Listen(events.OnItemRotated, &GridObjectAudio::OnItemRotated);
}

void GridObjectAudio::OnItemPickedUp(Ref<GridObject> gridObject) {
    const auto item = gridObject->ItemData();
    const auto* own = OverrideOf(*item);
    // The flag decides, not the list: a set flag with an empty list makes the item silent instead
    // of falling back to its kind.
    if (own && own->hasPickupOverride) return PlayOneOf(own->pickUpAssetReferences);
    // This comes after the override, so an aberration with a pickup override of its own plays that
    // one.
    if (IsAberration(*item)) return Play(aberrationPickupSFX);
    const SoundsByKind sounds{organicPickupSFX, equipmentUninstallSFX, trinketPickupSFX, inorganicPickupSFX};
    Play(sounds.Of(*item, IsInstalled(*gridObject)));
}

void GridObjectAudio::OnItemPlaceComplete(Ref<GridObject> gridObject, bool success) {
    // A failed placement has the same sound for every item, so overrides are not even looked up.
    if (!success) return Play(placeErrorSFX);
    const auto item = gridObject->ItemData();
    const auto* own = OverrideOf(*item);
    if (own && own->hasPlaceOverride) return PlayOneOf(own->placeAssetReferences);
    const SoundsByKind sounds{organicPlaceSFX, equipmentInstallSFX, trinketPlaceSFX, inorganicPlaceSFX};
    Play(sounds.Of(*item, IsInstalled(*gridObject)));
}

void GridObjectAudio::OnItemDestroyed(Asset<SpatialItemData> item, bool playerDestroyed) {
    // Items lost in other ways than by the player's hand make no sound here.
    if (!playerDestroyed) return;
    const auto* own = OverrideOf(*item);
    if (own && own->hasDestroyOverride) return PlayOneOf(own->destroyAssetReferences);
    const SoundsByKind sounds{organicDropSFX, equipmentUninstallSFX, trinketDropSFX, inorganicDropSFX};
    // Only the item's data arrives here, without a grid object whose state could be asked, so
    // equipment counts as such wherever it was. It borrows the uninstall sound.
    Play(sounds.Of(*item, IsEquipment(*item)));
}

const GridObjectAudioOverride* GridObjectAudio::OverrideOf(const SpatialItemData& item) const {
    // Items are matched by id, not by address. Entries without an item are skipped, and of two
    // entries for one id the first wins.
    const auto found = std::ranges::find_if(
        objectAudioOverrides, [&](const auto& entry) { return entry.itemData && entry.itemData->id == item.id; });
    return found == objectAudioOverrides.end() ? nullptr : &*found;
}

void GridObjectAudio::Play(const AssetReference<AudioClip>& sound) const {
    Game().AudioPlayer->PlaySFX(sound, AudioLayer::SFX_UI);
}

void GridObjectAudio::PlayOneOf(const GridObjectAudioOverride::Sounds& sounds) const {
    if (!sounds.empty()) Play(Random::Pick(sounds));
}

void GridObjectAudioOverride::Describe(TypeBuilder<GridObjectAudioOverride>& type) {
    using Override = GridObjectAudioOverride;
    type.Fields<&Override::itemData, &Override::hasPickupOverride, &Override::pickUpAssetReferences,
                &Override::hasPlaceOverride, &Override::placeAssetReferences, &Override::hasDestroyOverride,
                &Override::destroyAssetReferences>();
}

void GridObjectAudio::Describe(TypeBuilder<GridObjectAudio>& type) {
    using Audio = GridObjectAudio;
    type.Base<Component>();
    type.Fields<&Audio::rotateSFX, &Audio::organicPickupSFX, &Audio::organicPlaceSFX, &Audio::organicDropSFX,
                &Audio::inorganicPickupSFX, &Audio::inorganicPlaceSFX, &Audio::inorganicDropSFX,
                &Audio::trinketPickupSFX, &Audio::trinketPlaceSFX, &Audio::trinketDropSFX, &Audio::equipmentInstallSFX,
                &Audio::equipmentUninstallSFX, &Audio::aberrationPickupSFX, &Audio::placeErrorSFX,
                &Audio::objectAudioOverrides>();
}

} // namespace murkwell
