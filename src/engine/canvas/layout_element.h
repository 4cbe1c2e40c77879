#pragma once

#include "engine/canvas/layout_group.h"

namespace engine {

// Says how long a rectangle wants to be, over what its content says. Values below 0 say nothing.
class LayoutElement final : public Component {
public:
    bool IgnoresLayout() const { return ignoresLayout; }
    void SetIgnoresLayout(bool ignores);
    void SetPreferredSize(const Vector2& size);
    void SetFlexibleSize(const Vector2& size);

    void Override(LayoutWish& wish, Axis axis) const;

    static void Describe(TypeBuilder<LayoutElement>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void MarkChanged();

    bool ignoresLayout = false;
    Vector2 minSize{-1, -1};
    Vector2 preferredSize{-1, -1};
    Vector2 flexibleSize{-1, -1};
};

} // namespace engine
