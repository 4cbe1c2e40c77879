#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/canvas/button.h"

namespace murkwell {

// A button whose state colours further graphics too.
class BasicButton : public Button {
public:
    // One such graphic and its colours.
    struct GraphicalTransition {
        Ref<Graphic> _graphic;
        ColourBlock _colors;

        void Reset() { _colors = {}; }
        void SetColor(const Colour& color) { _colors.normal = color; }
        std::string ToString() const;
        void Show(SelectionState state, bool instant) const;

        static void Describe(TypeBuilder<GraphicalTransition>& type);
    };

    bool _preventSelectedStateForTouchInput = false; // fingers leave no button highlighted
    std::vector<GraphicalTransition> _additionalGraphics;

    static void Describe(TypeBuilder<BasicButton>& type);

protected:
    void DoStateTransition(SelectionState state, bool instant) override;
};

// Leads the selection to fixed neighbours. Where it has none, the nearest one is taken.
class SelectableWithNavigationPriority final : public BasicButton {
public:
    Ref<Selectable> upSelectable, downSelectable, leftSelectable, rightSelectable;

    Ref<Selectable> FindSelectableOnUp() override;
    Ref<Selectable> FindSelectableOnDown() override;
    Ref<Selectable> FindSelectableOnLeft() override;
    Ref<Selectable> FindSelectableOnRight() override;

    static void Describe(TypeBuilder<SelectableWithNavigationPriority>& type);
};

} // namespace murkwell
