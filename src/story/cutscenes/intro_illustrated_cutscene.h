#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class AudioSource;
}

namespace murkwell {

class MurkwellPlayerActionHold;

// Tells a new game's story in pictures, before the game is loaded. The player can skip it.
class IntroIllustratedCutscene final : public Component {
public:
    Ref<AudioSource> audioSource;
    float audioFadeOutDuration = 0; // seconds

    // From the timeline.
    void OnCutsceneComplete();
    void OnCutsceneStage1Begin();
    void OnCutsceneStage2Begin();
    void OnCutsceneStage3Begin();

    static void Describe(TypeBuilder<IntroIllustratedCutscene>& type);

private:
    void OnFirstFrame() override;
    void OnDisabled() override;
    Routine OfferSkipping();
    void OnCutsceneSkipped();
    void DoCutsceneComplete();

    Shared<MurkwellPlayerActionHold> skipAction;
    bool isComplete = false;
};

} // namespace murkwell
