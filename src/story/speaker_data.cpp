#include "story/speaker_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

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

} // namespace murkwell
