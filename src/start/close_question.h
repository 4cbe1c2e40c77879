#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "input/action_layer.h"

namespace murkwell {

struct DialogButtonOptions;

// Asks whoever closes the window at sea, where the game isn't saved. Closing it once more is an answer, too.
class CloseQuestion final : public Component {
public:
    static void Describe(TypeBuilder<CloseQuestion>& type);

private:
    void OnEnabled() override;
    void OnClosing();
    void Ask();
    void OnAnswered(const DialogButtonOptions& answer);
    void Stay();

    // The game stands still while it asks, and goes on like this.
    struct Moment {
        float timeScale = 1;
        bool isSilent = false;
        bool isPaused = false;
        ActionLayer layer = ActionLayer::NONE;
    };
    Moment interrupted;
    bool isAsking = false;
};

} // namespace murkwell
