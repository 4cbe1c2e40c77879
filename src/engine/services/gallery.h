#pragma once

#include <string>

#include "engine/events/callback.h"
#include "engine/reflection/enum_table.h"
#include "engine/render/texture.h"

namespace engine {

enum class GalleryPermission { DENIED, GRANTED, SHOULD_ASK };
inline EnumTable Describe(GalleryPermission) {
    return {"GalleryPermission",
            {{"DENIED", GalleryPermission::DENIED},
             {"GRANTED", GalleryPermission::GRANTED},
             {"SHOULD_ASK", GalleryPermission::SHOULD_ASK}}};
}

// The player's pictures: albums are folders below "gallery" in the data folder.
class Gallery {
public:
    using Saved = Callback<bool, const std::string&>; // whether it worked, and the file's path

    // The picture is needed during the call only; saved comes in a later frame. A name that is taken gets a number.
    static GalleryPermission SavePicture(const Texture& picture, const std::string& album, const std::string& fileName,
                                         Saved saved);
    static inline GalleryPermission permission = GalleryPermission::GRANTED;
};

} // namespace engine
