/*
 * Works out how a speaker is named, looks and sounds at this point of the story. Each question
 * goes through a list of overrides, takes the first whose condition holds, and otherwise falls
 * back to the speaker's own value. The condition is a set of visited dialogue nodes or, for the
 * big portrait, possibly a number in the save. Nothing is cached here, so the answers follow the
 * story from one call to the next.
 */
#include "story/speaker_data.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

// Fits the three kinds of overrides, since all have a nodesVisited list.
template <class Override>
bool AreNodesVisited(const Override& change) {
    return Runner().GetHasVisitedAllNodes(change.nodesVisited);
}

bool Holds(const PortraitOverride& change) {
    // The number replaces the nodes instead of adding to them: with useManualState set,
    // nodesVisited isn't looked at. The number falls back to 0, so an override with stateValue 0
    // can hold before a script has set anything.
    if (!change.useManualState) return AreNodesVisited(change);
    return Record().GetIntVariable(change.stateName, 0) == change.stateValue;
}

// nullptr when none holds.
template <class Override>
const Override* FirstThat(bool (*holds)(const Override&), const std::vector<Override>& overrides) {
    // The order in the asset decides, so a narrow condition has to stand before a wider one that
    // would also hold. The result points into the given list and is good only as long as that list
    // is unchanged.
    const auto found = std::ranges::find_if(overrides, holds);
    return found == overrides.end() ? nullptr : &*found;
}

} // namespace

const std::string& SpeakerData::CurrentNameKey() const {
    const auto* change = FirstThat(&AreNodesVisited, speakerNameKeyOverrides);
    // An override that holds but has no key leads back to the speaker's own name, not to the next
    // override.
    return change && !change->speakerNameKey.empty() ? change->speakerNameKey : speakerNameKey;
}

Asset<ObjectTemplate> SpeakerData::CurrentPortrait() const {
    const auto* change = FirstThat(&Holds, portraitOverrideConditions);
    // An override may change just one of the two portraits. The one it leaves unset stays the
    // speaker's own.
    return change && change->portraitPrefab ? change->portraitPrefab : portraitPrefab;
}

// Only visited nodes count here, also where the big portrait follows a number.
Asset<Sprite> SpeakerData::CurrentSmallPortrait() const {
    const auto* change = FirstThat(&AreNodesVisited, portraitOverrideConditions);
    return change && change->smallPortraitSprite ? change->smallPortraitSprite : smallPortraitSprite;
}

AssetReference<AudioClip> SpeakerData::GetParalinguisticByType(ParalinguisticType type) const {
    const auto* change = FirstThat(&AreNodesVisited, paralinguisticOverrideConditions);
    // The override's table replaces the speaker's as a whole. A kind of sound that it lacks is not
    // taken from the speaker, so there is none. An override in this list must have its config set.
    const ParalinguisticSounds& sounds = change ? change->config->paralinguistics : paralinguistics;
    const auto* ofKind = sounds.Find(type);
    // Picks anew at each call. The test for an empty list comes first, since there must be
    // something to pick from.
    return ofKind && !ofKind->empty() ? Random::Pick(*ofKind) : AssetReference<AudioClip>();
}

Asset<SpeakerData> SpeakerDataLookup::Find(const std::string& name) const {
    std::string capitals = name;
    // Takes unsigned char because toupper is undefined for negative values, which a plain char can
    // have. It works byte by byte.
    std::ranges::transform(capitals, capitals.begin(), [](unsigned char letter) { return std::toupper(letter); });
    // "Mayor" is looked up as "MAYOR", so a key in the table that isn't all capitals can't be
    // found. An unknown name gives an unset asset.
    return lookupTable.GetOr(capitals, {});
}

void SpeakerParalinguisticConfig::Describe(TypeBuilder<SpeakerParalinguisticConfig>& type) {
    type.Base<DataAsset>();
    type.Fields<&SpeakerParalinguisticConfig::paralinguistics>();
}

void NameKeyOverride::Describe(TypeBuilder<NameKeyOverride>& type) {
    type.Fields<&NameKeyOverride::speakerNameKey, &NameKeyOverride::nodesVisited>();
}

void PortraitOverride::Describe(TypeBuilder<PortraitOverride>& type) {
    type.Fields<&PortraitOverride::portraitPrefab, &PortraitOverride::smallPortraitSprite,
                &PortraitOverride::useManualState, &PortraitOverride::stateName, &PortraitOverride::stateValue,
                &PortraitOverride::nodesVisited>();
}

void ParalinguisticOverride::Describe(TypeBuilder<ParalinguisticOverride>& type) {
    type.Fields<&ParalinguisticOverride::config, &ParalinguisticOverride::nodesVisited>();
}

void SpeakerData::Describe(TypeBuilder<SpeakerData>& type) {
    type.Base<DataAsset>();
    type.Fields<&SpeakerData::speakerNameKey, &SpeakerData::speakerNameKeyOverrides, &SpeakerData::scriptRootNode,
                &SpeakerData::portraitPrefab, &SpeakerData::portraitOverrideConditions,
                &SpeakerData::smallPortraitSprite, &SpeakerData::visitSFX, &SpeakerData::loopSFX,
                &SpeakerData::isIndoors, &SpeakerData::alwaysAvailable, &SpeakerData::hideNameplate,
                &SpeakerData::highlightConditions, &SpeakerData::paralinguistics,
                &SpeakerData::paralinguisticOverrideConditions>();
}

void SpeakerDataLookup::Describe(TypeBuilder<SpeakerDataLookup>& type) {
    type.Base<DataAsset>();
    type.Fields<&SpeakerDataLookup::lookupTable>();
}

} // namespace murkwell
