#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

struct DialogButtonOptions;

// Saves when the window is closed, and asks where that can't be done. Closing it once more is an answer, too.
class CloseQuestion final : public Component {
public:
    static void Describe(TypeBuilder<CloseQuestion>& type);

private:
    void OnEnabled() override;
    void OnClosing();
    void Ask(const std::string& text);
    void OnAnswered(const DialogButtonOptions& answer);
    void Stay();

    // The game stands still while it asks, and goes on like this.
    struct Moment {
        float timeScale = 1;
        bool isSilent = false;
        bool isPaused = false;
    };
    Moment interrupted;
    bool isAsking = false;
};

} // namespace murkwell
