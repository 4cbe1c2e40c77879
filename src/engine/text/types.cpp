/*
 * Registers the font, sprite table, text and typewriter types with the reflection system in one
 * call.
 */
#include "engine/text/types.h"

#include "engine/reflection/type_builder.h"
#include "engine/text/sprite_table.h"
#include "engine/text/typewriter.h"

namespace engine {

void AddTextTypes() {
    Types::Add<Font>();
    Types::Add<SpriteTable>();
    Types::Add<Text>();
    Types::Add<Typewriter>();
}

} // namespace engine
