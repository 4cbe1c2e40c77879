#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"

namespace engine {
class LocalisedText;
}

namespace murkwell {

// Tells when the game was saved last, or that it just couldn't be.
class LastSavedLabel final : public Component {
public:
    std::string LastSavedTime() const; // "7:05:00", by the player's clock

    static void Describe(TypeBuilder<LastSavedLabel>& type);

private:
    void OnCreated() override;
    void OnEnabled() override { UpdateText(); }
    void UpdateText();

    Ref<LocalisedText> localizedTextField;
    LocalisedString savedString; // with the time
    LocalisedString failedString;
};

// Saves the game when the button beside it is clicked, which only a game at rest allows.
class SaveButton final : public Component {
public:
    void OnClick();

    static void Describe(TypeBuilder<SaveButton>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
