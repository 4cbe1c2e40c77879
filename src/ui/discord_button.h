#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class BasicButtonWrapper;

// Stands for a page outside the game. It opens none.
class DiscordButton final : public Component {
public:
    Ref<BasicButtonWrapper> discordButton;

    static void Describe(TypeBuilder<DiscordButton>& type);

private:
    void OnEnabled() override;
    void OnClicked() {}
};

} // namespace murkwell
