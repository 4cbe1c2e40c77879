#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace murkwell {

// A picture in an entry of a list, which is highlighted or idle.
class ToggleableImageWithBackplate final : public Component {
public:
    Ref<Image> image;
    Ref<Image> backplate;
    Colour idleImageColor;
    Colour highlightedImageColor;
    Colour idleBackplateColor;
    Colour highlightedBackplateColor;

    void SetHighlighted(bool highlighted);

    static void Describe(TypeBuilder<ToggleableImageWithBackplate>& type);
};

// The same with a text.
class ToggleableTextWithBackplate final : public Component {
public:
    Ref<Text> text;
    Ref<Image> backplate;
    Colour idleTextColor;
    Colour highlightedTextColor;
    Colour idleBackplateColor;
    Colour highlightedBackplateColor;

    void SetHighlighted(bool highlighted);

    static void Describe(TypeBuilder<ToggleableTextWithBackplate>& type);
};

} // namespace murkwell
