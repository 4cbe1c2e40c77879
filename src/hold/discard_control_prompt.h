#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

class ControlPromptIcon;

// The bin beside a grid: bright while the focused item can be thrown away, which it does when its control is held.
class DiscardControlPrompt final : public Component {
public:
    Ref<ControlPromptIcon> controlPromptIcon;
    Ref<Image> image;
    Asset<Sprite> discardIcon;
    Asset<Sprite> releaseIcon; // for a fresh catch

    static void Describe(TypeBuilder<DiscardControlPrompt>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void Refresh();
    void OnDiscardPressComplete();

    Shared<MurkwellPlayerActionHold> discardMurkwellAction;
};

} // namespace murkwell
