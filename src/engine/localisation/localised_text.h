#pragma once

#include "engine/localisation/localised_string.h"
#include "engine/text/text.h"

namespace engine {

// Writes a text of the string tables into a text component: when it is switched on, when it is told to, and when the
// player chooses another language. While it is switched off the text belongs to others.
class LocalisedText final : public Component {
public:
    Ref<engine::Text> text; // none takes the one on its own object
    Event<std::string> onTextArrived;

    const LocalisedString& Reference() const { return reference; }
    void SetReference(LocalisedString newReference);
    void SetReference(std::string table, std::string key); // the arguments stay
    void SetArguments(std::vector<TextArgument> arguments) { reference.arguments = std::move(arguments); }
    void Refresh(); // after new arguments, or when what its named properties say has changed

    static void Describe(TypeBuilder<LocalisedText>& type);

private:
    void OnEnabled() override;

    LocalisedString reference;
};

} // namespace engine
