/*
 * Turns picture files into textures and textures into PNG, in memory through the stb libraries.
 * ReadPicture takes just the size from the header and keeps the packed bytes; Unpack later decodes
 * these into RGBA pixels of that size. EncodePng goes the other way, and WritePng puts its bytes
 * into a file.
 */
#include <algorithm>
#include <fstream>
#include <utility>

#include "engine/console/log.h"
#include "engine/render/texture.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_NO_STDIO
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_ONLY_TGA
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBI_WRITE_NO_STDIO
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace engine {

bool ReadPicture(std::vector<std::uint8_t> bytes, Texture& into) {
    const int size = static_cast<int>(bytes.size());
    if (!stbi_info_from_memory(bytes.data(), size, &into.width, &into.height, nullptr)) return false;
    // What was unpacked from an earlier file no longer fits the new bytes.
    into.pixels.clear();
    into.file = std::move(bytes);
    ++into.version;
    return true;
}

void Texture::Unpack() const {
    const int size = static_cast<int>(file.size());
    int readWidth = 0, readHeight = 0;
    stbi_uc* read = stbi_load_from_memory(file.data(), size, &readWidth, &readHeight, nullptr, STBI_rgb_alpha);
    // Comes before the check, so that a damaged file still leaves pixels of the announced size,
    // all zero: 2 by 3 gives 24 bytes.
    pixels.assign(static_cast<std::size_t>(width) * height * 4, 0);
    if (!read) return Log::Error(address + " is damaged");
    std::copy_n(read, pixels.size(), pixels.begin());
    stbi_image_free(read);
}

DataAsset* ReadSprite(const std::string& address, std::span<const std::uint8_t> bytes) {
    auto sprite = std::make_unique<Sprite>();
    if (ReadPicture({bytes.begin(), bytes.end()}, *sprite)) return sprite.release();
    Log::Error(address + " is no picture that can be read");
    return nullptr;
}

std::vector<std::uint8_t> EncodePng(const Texture& picture) {
    std::vector<std::uint8_t> bytes;
    // Captures nothing, since stb takes a plain function pointer; the vector travels as the
    // context and grows with each call.
    const auto append = [](void* context, void* data, int size) {
        const auto* start = static_cast<const std::uint8_t*>(data);
        auto& all = *static_cast<std::vector<std::uint8_t>*>(context);
        all.insert(all.end(), start, start + size);
    };
    if (picture.Pixels().empty()) return bytes;
    stbi_write_png_to_func(append, &bytes, picture.width, picture.height, 4, picture.Pixels().data(),
                           picture.width * 4);
    return bytes;
}

bool WritePng(const Texture& picture, const std::string& file) {
    const auto bytes = EncodePng(picture);
    std::ofstream out(file, std::ios::binary);
    out.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    // Flushing here brings a failed write into the result; the destructor would swallow it.
    return !bytes.empty() && out.flush().good();
}

} // namespace engine
