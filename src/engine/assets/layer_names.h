#pragma once

#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"

namespace engine {

// The names of the layers, the first for layer 0, and which of them pass through each other. The content has one of
// these.
class LayerNames final : public DataAsset {
public:
    std::vector<std::string> names;
    Dictionary<std::string, std::string> apart;

    void OnRead() override; // from then on they are used

    static void Describe(TypeBuilder<LayerNames>& type);
};

} // namespace engine
