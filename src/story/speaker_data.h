#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "docks/highlight_condition.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/dictionary.h"
#include "engine/render/texture.h"
#include "story/story_enums.h"

namespace murkwell {

// The sounds of a voice that has no words.
using ParalinguisticSounds = Dictionary<ParalinguisticType, std::vector<AssetReference<AudioClip>>>;

class SpeakerParalinguisticConfig final : public DataAsset {
public:
    ParalinguisticSounds paralinguistics;

    static void Describe(TypeBuilder<SpeakerParalinguisticConfig>& type);
};

// Each of these holds once all its dialogue nodes were visited.
struct NameKeyOverride {
    std::string speakerNameKey;
    std::vector<std::string> nodesVisited;

    static void Describe(TypeBuilder<NameKeyOverride>& type);
};

struct PortraitOverride {
    Asset<ObjectTemplate> portraitPrefab;
    Asset<Sprite> smallPortraitSprite;
    bool useManualState = false;
    std::string stateName; // a number kept in the save
    int stateValue = 0;
    std::vector<std::string> nodesVisited;

    static void Describe(TypeBuilder<PortraitOverride>& type);
};

struct ParalinguisticOverride {
    Asset<SpeakerParalinguisticConfig> config;
    std::vector<std::string> nodesVisited;

    static void Describe(TypeBuilder<ParalinguisticOverride>& type);
};

// A character who speaks.
class SpeakerData final : public DataAsset {
public:
    std::string speakerNameKey; // in the table "Characters"
    std::vector<NameKeyOverride> speakerNameKeyOverrides;
    std::string scriptRootNode;
    Asset<ObjectTemplate> portraitPrefab;
    std::vector<PortraitOverride> portraitOverrideConditions;
    Asset<Sprite> smallPortraitSprite;
    AssetReference<AudioClip> visitSFX;
    Asset<AudioClip> loopSFX;
    bool isIndoors = false;
    bool alwaysAvailable = false;
    bool hideNameplate = false;
    std::vector<HighlightCondition> highlightConditions;
    ParalinguisticSounds paralinguistics;
    std::vector<ParalinguisticOverride> paralinguisticOverrideConditions;

    // As things stand now in the story. Of several overrides the first one that holds counts.
    const std::string& CurrentNameKey() const;
    Asset<ObjectTemplate> CurrentPortrait() const;
    Asset<Sprite> CurrentSmallPortrait() const;
    // One of the sounds of that kind; not set when there is none.
    AssetReference<AudioClip> GetParalinguisticByType(ParalinguisticType type) const;

    static void Describe(TypeBuilder<SpeakerData>& type);
};

// Finds speakers by the names that scripts give them.
class SpeakerDataLookup final : public DataAsset {
public:
    Dictionary<std::string, Asset<SpeakerData>> lookupTable; // names in capitals

    Asset<SpeakerData> Find(const std::string& name) const; // in any case

    static void Describe(TypeBuilder<SpeakerDataLookup>& type);
};

} // namespace murkwell
