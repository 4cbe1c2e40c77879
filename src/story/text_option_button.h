#pragma once

#include <functional>

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/dialogue/dialogue_line.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace murkwell {

class BasicButtonWrapper;

// An answer that the player can give in a conversation. Its tags say how it looks.
class TextOptionButton final : public Component {
public:
    Ref<murkwell::BasicButtonWrapper> BasicButtonWrapper;
    bool HasQuickExit = false; // presses of "back" choose it

    // index is the option's among all of them, shownIndex counts from 1 those that are on the screen.
    void Init(const DialogueOption& option, int index, int shownIndex, std::function<void(int index)> onClick);
    void DoSelect();

    static void Describe(TypeBuilder<TextOptionButton>& type);

private:
    float perOptionAppearDelaySec = 0;
    Ref<Text> textField;
    Ref<Image> iconImage;
    Asset<Sprite> exitIcon;
    Asset<Sprite> paintIcon;
    Ref<SceneObject> attentionCallout;
    Ref<Image> backgroundImage;
    Asset<Sprite> defaultBackground;
    Asset<Sprite> visitedBackground;

    DialogueOption dialogueOption;
    int cachedIndex = 0;
    std::function<void(int)> onClick;
};

} // namespace murkwell
