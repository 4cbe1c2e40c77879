#pragma once

#include "engine/canvas/layout_group.h"

namespace engine {

// Makes its rectangle as long as its content wants.
class SizeFitter final : public Component {
public:
    enum Fit { KEEP, MIN, PREFERRED };
    void SetFit(Fit newWidth, Fit newHeight);

    void Apply(RectTransform& rectangle, Axis axis) const;

    static void Describe(TypeBuilder<SizeFitter>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;

    Fit width = KEEP;
    Fit height = PREFERRED;
};
EnumTable Describe(SizeFitter::Fit);

// Keeps the proportions of its rectangle.
class AspectFitter final : public Component {
public:
    enum Mode { WIDTH_GIVES_HEIGHT, HEIGHT_GIVES_WIDTH, FIT_IN_PARENT, COVER_PARENT };
    void Set(Mode newMode, float widthByHeight);

    void Apply(RectTransform& rectangle) const;

    static void Describe(TypeBuilder<AspectFitter>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;

    Mode mode = WIDTH_GIVES_HEIGHT;
    float proportion = 1;
};
EnumTable Describe(AspectFitter::Mode);

} // namespace engine
