#pragma once

#include "engine/text/text.h"

namespace engine {

// Shows a text letter by letter, in game time. It begins with the next frame in which it is switched on.
class Typewriter final : public Component {
public:
    Ref<engine::Text> text;         // none takes the one on its own object
    float charactersPerSecond = 40; // changes at once

    Event<> onTypingStarted;
    Event<> onFullyShown;

    // Hides it, and begins with its first letter.
    void Show(std::string newText);
    // What is still hidden appears at once, and it is fully shown.
    void Skip();
    bool IsTyping() const { return isTyping; }

    static void Describe(TypeBuilder<Typewriter>& type);

private:
    engine::Text& Target();
    void OnFrame() override;
    void Finish();

    bool isWaiting = false; // to start
    bool isTyping = false;
    double typed = 0; // characters
};

} // namespace engine
