/*
 * Declares a tutorial step as an asset with an id, a name and a localised text, which
 * TutorialPopup reads through its handle.
 */
#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "story/story_enums.h"

namespace murkwell {

// Something that the game teaches once.
class TutorialStepData final : public DataAsset {
public:
    TutorialStepEnum stepId = {};
    std::string stepName;
    LocalisedString localizedString;

    static void Describe(TypeBuilder<TutorialStepData>& type);
};

} // namespace murkwell
