#pragma once

#include "engine/objects/component.h"

namespace engine {

// Sorts what its object shows among transparent things, in place of the renderer's own values.
class SortingGroup final : public Component {
public:
    int sortingLayer = 0;
    int sortingOrder = 0;

    static void Describe(TypeBuilder<SortingGroup>& type);
};

} // namespace engine
