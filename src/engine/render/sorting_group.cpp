/*
 * Registers the two sorting values as fields, on top of what Component describes.
 */
#include "engine/render/sorting_group.h"

#include "engine/reflection/type_builder.h"

namespace engine {

void SortingGroup::Describe(TypeBuilder<SortingGroup>& type) {
    type.Base<Component>();
    type.Fields<&SortingGroup::sortingLayer, &SortingGroup::sortingOrder>();
}

} // namespace engine
