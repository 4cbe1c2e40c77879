#pragma once

#include "engine/objects/component.h"

namespace engine {

// Brings everything below it to the front of its canvas and beyond the masks around it, as lists that open do.
class Overlay final : public Component {
public:
    static void Describe(TypeBuilder<Overlay>& type);

private:
    void OnEnabled() override { Join(true); }
    void OnDisabled() override { Join(false); }
    void Join(bool isOverlay);
};

} // namespace engine
