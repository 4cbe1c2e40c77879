/*
 * Finds a text sprite by name in the labelled tables; the first table that has it wins, and an
 * unknown name gives an empty asset.
 */
#include "engine/text/sprite_table.h"

#include "engine/reflection/type_builder.h"

namespace engine {

Asset<Sprite> SpriteTable::Find(std::string_view name) {
    for (const auto& table : Assets::GetLabelled<SpriteTable>("text-sprites")) {
        if (const Asset<Sprite>* sprite = table->sprites.Find(name)) return *sprite;
    }
    return {};
}

void SpriteTable::Describe(TypeBuilder<SpriteTable>& type) {
    type.Base<DataAsset>();
    type.Fields<&SpriteTable::sprites>();
}

} // namespace engine
