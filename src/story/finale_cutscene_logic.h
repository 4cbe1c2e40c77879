#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Gives talks the words for the end of the story, and for currents that let the boat go again.
class FinaleCutsceneLogic final : public Component {
public:
    static void Describe(TypeBuilder<FinaleCutsceneLogic>& type);

private:
    void OnCreated() override;
    void UnlockPlayerMovement();
};

} // namespace murkwell
