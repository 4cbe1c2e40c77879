#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/vectors.h"
#include "engine/objects/shared.h"
#include "input/interaction_type_enum.h"
#include "input/murkwell_control_enum.h"
#include "story/story_enums.h"
#include "story/tutorial/tutorial_enums.h"

namespace murkwell {

class TutorialStepCondition;

// Something that the game teaches once: what it says, where, when it shows and when it has been learnt.
class TutorialStepData final : public DataAsset {
public:
    TutorialStepEnum stepId = {};
    std::string stepName;
    std::vector<TutorialStepEnum> prerequisiteSteps;
    LocalisedString localizedString;
    bool hasOnScreenControlVersion = false; // fingers read another text
    TutorialPromptBlockArea blockArea = TutorialPromptBlockArea::NONE;
    LocalisedString onScreenControlString;
    TutorialStepViewEnum viewModes = TutorialStepViewEnum::NONE;
    InteractionTypeEnum tutorialAbilityType = InteractionTypeEnum::NONE; // whose on-screen button the text shows
    std::vector<MurkwellControlEnum> stringArgumentControls;
    std::vector<MurkwellControlEnum> onScreenControlStringArgumentControls;
    std::vector<Shared<TutorialStepCondition>> showConditions; // all must hold
    std::vector<Shared<TutorialStepCondition>> hideConditions;
    Vector2 position{0, 0};
    Vector2 anchorMin{0.5f, 0.5f};
    Vector2 anchorMax{0.5f, 0.5f};
    Vector2 pivot{0.5f, 0.5f};

    float GetProgress() const; // from 0 to 1, of what reports it

    static void Describe(TypeBuilder<TutorialStepData>& type);
};

// All that is taught, in its order.
class TutorialData final : public DataAsset {
public:
    std::vector<Asset<TutorialStepData>> tutorialSteps;

    static void Describe(TypeBuilder<TutorialData>& type);
};

} // namespace murkwell
