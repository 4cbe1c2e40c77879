#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/localisation/localised_string.h"
#include "engine/render/texture.h"
#include "input/action_layer.h"
#include "items/item_enums.h"

namespace murkwell {

class ItemData;
class VibrationData;

// An ability of the boat, or its advanced version. Its asset is named like its key.
class AbilityData final : public DataAsset {
public:
    static constexpr const char* ADVANCED_LIGHTS = "lights-advanced"; // the name of the lights' advanced version

    LocalisedString nameKey;
    LocalisedString descriptionKey;
    LocalisedString shortDescriptionKey;
    std::string abilityKey;
    Asset<AbilityData> linkedAdvancedVersion;
    Asset<VibrationData> primaryVibration;
    Asset<VibrationData> secondaryVibration;
    AssetReference<AudioClip> castSFX;
    AssetReference<AudioClip> deactivateSFX;
    bool showUnseenNotification = false;
    Asset<Sprite> icon;
    std::vector<Asset<ItemData>> linkedItems;          // one of them must be on board
    ItemSubtype linkedItemSubtype = ItemSubtype::NONE; // or else an item of this kind
    bool allowDamagedItems = false;
    bool allowExhaustedItems = false;
    float duration = 0; // seconds
    float cooldown = 0; // game days
    float castTime = 0; // seconds to hold, 0 for a press
    bool isContinuous = false;
    bool deactivateOnInputLayerChanged = false;
    bool requiresAbilityFocus = false;
    bool persistAbilityToggle = false;
    bool canFailCast = false;
    bool showsCounter = false;
    bool allowExitAction = false;
    bool allowItemCycling = false;
    ActionLayer exitActionLayer = ActionLayer::NONE;
    float sfxRepeatThreshold = 0; // seconds

    static void Describe(TypeBuilder<AbilityData>& type);
};

} // namespace murkwell
