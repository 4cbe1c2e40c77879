/*
 * Puts the content's layer names to use and lets the layers listed as apart pass through each
 * other. The names are set first, because the masks after them are made from layer names.
 */
#include "engine/assets/layer_names.h"

#include "engine/console/log.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

LayerMask MaskOf(const std::string& names) {
    const auto mask = LayerMask::Parse(names);
    if (!mask) Log::Error("There are no layers \"" + names + "\"");
    // Unknown names give a default mask after the error, so the remaining pairs are still handled.
    return mask.value_or(LayerMask());
}

} // namespace

void LayerNames::OnRead() {
    Layers::SetNames(names);
    for (const auto& [some, others] : apart) Physics::SetMeeting(MaskOf(some), MaskOf(others), false);
}

void LayerNames::Describe(TypeBuilder<LayerNames>& type) {
    type.Base<DataAsset>();
    type.Name("Layers");
    type.Fields<&LayerNames::names, &LayerNames::apart>();
}

} // namespace engine
