#pragma once

#include <string>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/render/texture.h"

namespace engine {

// The little pictures that texts show among their letters, by the name in their sprite tags. Content can have many
// tables; the ones with the label "text-sprites" are searched in the order of their addresses.
class SpriteTable final : public DataAsset {
public:
    Dictionary<std::string, Asset<Sprite>> sprites;

    static Asset<Sprite> Find(std::string_view name);

    static void Describe(TypeBuilder<SpriteTable>& type);
};

} // namespace engine
