#include "engine/services/gallery.h"

#include "engine/async/task.h"
#include "engine/console/log.h"
#include "engine/services/application.h"
#include "engine/services/files.h"
#include "engine/services/service_call.h"

namespace engine {
namespace {

std::filesystem::path FreePath(const std::filesystem::path& wanted) {
    std::filesystem::path path = wanted;
    for (int number = 2; FileExists(path); ++number) {
        path.replace_filename(wanted.stem().string() + "-" + std::to_string(number) + wanted.extension().string());
    }
    return path;
}

// Empty when it can't be saved.
std::string Save(const Texture& picture, const std::string& album, const std::string& fileName) {
    const auto folder = std::filesystem::path(Application::DataFolder()) / "gallery" / album;
    try {
        std::filesystem::create_directories(folder);
        const auto path = FreePath(folder / std::filesystem::path(fileName).filename());
        const auto bytes = EncodePng(picture);
        ReplaceFile(path, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        return path.string();
    } catch (const std::exception& error) {
        Log::Error(std::string("A picture can't be saved: ") + error.what());
        return "";
    }
}

Task<void> Tell(Gallery::Saved saved, std::string path) {
    co_await LaterFrame();
    saved(!path.empty(), path);
}

} // namespace

GalleryPermission Gallery::SavePicture(const Texture& picture, const std::string& album, const std::string& fileName,
                                       Saved saved) {
    const bool isGranted = permission == GalleryPermission::GRANTED;
    Tell(std::move(saved), isGranted ? Save(picture, album, fileName) : "");
    return permission;
}

} // namespace engine
