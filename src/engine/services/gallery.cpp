/*
 * Saves pictures as PNG files in album folders and finds the folder that the desktop uses for
 * pictures. SavePicture does its work during the call, but tells the result through a task in a
 * later frame. An empty path stands for failure all the way from Save to the callback.
 */
#include "engine/services/gallery.h"

#include <cstdlib>
#include <filesystem>
#include <sstream>
#include <string_view>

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
        // Built from the wanted name in each round: when "cat.png" is taken, "cat-2.png" and then
        // "cat-3.png" are tried, not "cat-2-3.png".
        path.replace_filename(wanted.stem().string() + "-" + std::to_string(number) + wanted.extension().string());
    }
    return path;
}

std::filesystem::path FolderOf(const std::string& album) {
    const bool isOwn = Gallery::folder.empty();
    return (isOwn ? std::filesystem::path(Application::DataFolder()) / "gallery"
                  : std::filesystem::path(Gallery::folder)) /
           album;
}

// Empty when it can't be saved.
std::string Save(const Texture& picture, const std::string& album, const std::string& fileName) {
    try {
        // filename() drops folders from the name, so that the picture lies directly in its album.
        const auto path = FreePath(FolderOf(album) / std::filesystem::path(fileName).filename());
        const auto bytes = EncodePng(picture);
        // Makes the album's folder if it is missing.
        ReplaceFile(path, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        return path.string();
    } catch (const std::exception& trouble) {
        Log::Error(std::string("A picture can't be saved: ") + trouble.what());
        return "";
    }
}

// Both parameters are taken by value, since the task goes on after SavePicture has returned.
Task<void> Tell(Gallery::Saved saved, std::string path) {
    co_await LaterFrame();
    saved(!path.empty(), path);
}

// The folder that desktops have noted for pictures; empty when they haven't.
std::string NotedPicturesFolder(const std::string& home) {
    const char* settings = std::getenv("XDG_CONFIG_HOME");
    // A variable that is set but empty counts as unset.
    const std::string folder = settings && *settings ? settings : home + "/.config";
    constexpr std::string_view key = "XDG_PICTURES_DIR=\"";
    std::istringstream notes(ReadFile(folder + "/user-dirs.dirs").value_or(""));
    for (std::string line; std::getline(notes, line);) {
        if (!line.starts_with(key)) continue;
        // The value runs to the last quote of the line. With the home "/home/player",
        // "$HOME/Photos" becomes "/home/player/Photos"; 5 is the length of "$HOME".
        std::string noted = line.substr(key.size(), line.rfind('"') - key.size());
        if (noted.starts_with("$HOME")) noted.replace(0, 5, home);
        // The first line with the key decides. A path that isn't absolute counts as none, and
        // PicturesFolder then takes "Pictures" in the home folder.
        return noted.starts_with('/') ? noted : "";
    }
    return "";
}

} // namespace

std::string Gallery::PicturesFolder() {
    const char* home = std::getenv("HOME");
    if (!home || !*home) return "";
    const std::string noted = NotedPicturesFolder(home);
    return noted.empty() ? std::string(home) + "/Pictures" : noted;
}

GalleryPermission Gallery::SavePicture(const Texture& picture, const std::string& album, const std::string& fileName,
                                       Saved saved) {
    const bool isGranted = permission == GalleryPermission::GRANTED;
    // Without permission nothing is written, yet saved still comes, with false and an empty path.
    Tell(std::move(saved), isGranted ? Save(picture, album, fileName) : "");
    return permission;
}

} // namespace engine
