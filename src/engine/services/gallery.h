#pragma once

#include <string>

#include "engine/events/callback.h"
#include "engine/reflection/enum_table.h"
#include "engine/render/texture.h"

namespace engine {

enum class GalleryPermission { DENIED, GRANTED, SHOULD_ASK };
inline EnumTable Describe(GalleryPermission) {
    return EnumTable::Of<GalleryPermission::DENIED, GalleryPermission::GRANTED, GalleryPermission::SHOULD_ASK>();
}

// The player's pictures, in albums.
class Gallery {
public:
    using Saved = Callback<bool, const std::string&>; // whether it worked, and the file's path

    // Albums are folders in it. Without one they lie in "gallery" in the data folder.
    static inline std::string folder;
    // Where the player keeps pictures on this machine.
    static std::string PicturesFolder();

    // The picture is needed during the call only; saved comes in a later frame. A name that is taken gets a number.
    static GalleryPermission SavePicture(const Texture& picture, const std::string& album, const std::string& fileName,
                                         Saved saved);
    static inline GalleryPermission permission = GalleryPermission::GRANTED;
};

} // namespace engine
