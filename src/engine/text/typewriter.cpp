/*
 * Reveals a text by raising its count of visible characters frame by frame. Show hides the text
 * and sets it waiting, the next OnFrame turns waiting into typing, and Finish ends either state,
 * both for Skip and after the last letter.
 */
#include "engine/text/typewriter.h"

#include <limits>

#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace engine {

Text& Typewriter::Target() {
    if (!text) text = object->Get<engine::Text>();
    return *text;
}

void Typewriter::Show(std::string newText) {
    Target().SetText(std::move(newText));
    Target().SetVisibleCharacters(0);
    isWaiting = true;
    isTyping = false;
    typed = 0;
}

void Typewriter::OnFrame() {
    if (std::exchange(isWaiting, false)) {
        isTyping = true;
        onTypingStarted.Raise(); // a handler may skip, or show another text
    }
    if (!isTyping) return;
    // The fraction is kept between frames: at 40 a second, frames of 0.02 seconds add 0.8 each and
    // show 0, 1, then 2 characters.
    typed += Time::delta * charactersPerSecond;
    if (typed >= Target().CharacterCount()) return Finish();
    Target().SetVisibleCharacters(static_cast<int>(typed));
}

void Typewriter::Skip() {
    if (isWaiting || isTyping) Finish();
}

void Typewriter::Finish() {
    // Cleared before the event, so that a handler can call Show and its waiting flag stays set.
    isWaiting = isTyping = false;
    Target().SetVisibleCharacters(std::numeric_limits<int>::max());
    onFullyShown.Raise();
}

void Typewriter::Describe(TypeBuilder<Typewriter>& type) {
    type.Base<Component>();
    type.Fields<&Typewriter::text, &Typewriter::charactersPerSecond, &Typewriter::onTypingStarted,
                &Typewriter::onFullyShown>();
    type.Method<&Typewriter::Skip>("Skip");
    type.Property<&Typewriter::IsTyping>("isTyping");
}

} // namespace engine
