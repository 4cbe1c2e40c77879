#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

enum class MurkwellChromaAnimation {
    DEFAULT,
    INTRO_1,
    INTRO_2,
    INTRO_3,
    FISHING,
    SAILING,
    ABILITY_SELECT,
    SPYGLASS,
    POPUP_WINDOW,
};

// Where the game asks for light shows on keyboards and other devices. None of them is spoken to here.
class ChromaManager final : public Component {
public:
    void PlayAnimation(MurkwellChromaAnimation /*animation*/) {}
    void StopAllAnimations();

    static void Describe(TypeBuilder<ChromaManager>& type);

private:
    void OnCreated() override;
};

// Where there is such a manager.
void ShowLights(MurkwellChromaAnimation animation);

} // namespace murkwell
