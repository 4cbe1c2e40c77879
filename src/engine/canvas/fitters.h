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

} // namespace engine
