#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "docks/dock_enums.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/localisation/localised_string.h"

namespace murkwell {

class SpeakerData;

// Takes the place of another sound once all of this holds.
struct AssetReferenceOverride {
    AssetReference<AudioClip> assetReference;
    std::vector<std::string> nodesVisited;
    std::vector<std::string> boolValues; // kept in the save
    int vexWorldPhase = 0;               // at least

    static void Describe(TypeBuilder<AssetReferenceOverride>& type);
};

class DockData final : public DataAsset {
public:
    LocalisedString dockNameKey;
    std::string id;
    AssetReference<AudioClip> musicAssetReference;
    std::vector<AssetReferenceOverride> musicAssetOverrides;
    AssetReference<AudioClip> ambienceDayAssetReference;
    AssetReference<AudioClip> ambienceNightAssetReference;
    std::vector<AssetReferenceOverride> ambienceDayAssetOverrides;
    std::vector<AssetReferenceOverride> ambienceNightAssetOverrides;
    std::string dialogueRootNode; // played on arrival
    std::string progressTitleLocalizationKey;
    std::string progressValueLocalizationKey;
    DockProgressType dockProgressType = DockProgressType::NONE;
    std::vector<Asset<SpeakerData>> speakers;
    bool hasCameraOverride = false;
    float cameraOverrideX = 0.5f; // the boat's camera after undocking: degrees from astern
    float cameraOverrideY = 0.5f;

    static void Describe(TypeBuilder<DockData>& type);
};

} // namespace murkwell
