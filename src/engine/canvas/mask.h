#pragma once

#include "engine/objects/component.h"

namespace engine {

// Cuts everything below it off at the edges of its rectangle, for pointers too.
class Mask final : public Component {
public:
    // Also cut by the opacity of the picture beside it, stretched over the rectangle.
    bool IsShaped() const { return isShaped; }

    static void Describe(TypeBuilder<Mask>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void Join(Mask* mask);

    bool isShaped = false;
};

} // namespace engine
