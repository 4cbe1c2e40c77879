#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/events/callback.h"
#include "engine/localisation/localised_string.h"

namespace murkwell {

struct DialogButtonOptions {
    std::string buttonString; // a key of the table "Strings"
    int id = 0;               // of the back option: its place among the buttons
    bool hideOnButtonPress = false;
    bool isBackOption = false;
};

// A question to the player.
struct DialogOptions {
    std::string text; // a key of the table "Strings"
    std::vector<TextArgument> textArguments = {};
    std::vector<DialogButtonOptions> buttonOptions = {};
    bool disableGameCanvas = false;
    bool showScrim = false;
    bool useDeathScreenPopup = false;
};

// The buttons of a question that one can only cancel or confirm, and their ids.
inline constexpr int cancelButton = 0;
inline constexpr int confirmButton = 1;
inline std::vector<DialogButtonOptions> CancelOrConfirm(bool hidesOnConfirm = true) {
    return {{.buttonString = "prompt.cancel", .id = cancelButton, .hideOnButtonPress = true, .isBackOption = true},
            {.buttonString = "prompt.confirm", .id = confirmButton, .hideOnButtonPress = hidesOnConfirm}};
}

using DialogAnswer = Callback<const DialogButtonOptions&>;

} // namespace murkwell
