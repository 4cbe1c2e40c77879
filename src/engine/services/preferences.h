#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// Small values that the game remembers between runs, beside its saves. Changes reach the disk when the frame ends.
class Preferences {
public:
    // fallback when there is none, or one of the other kind.
    static std::int32_t GetInt(std::string_view key, std::int32_t fallback = 0);
    static void SetInt(std::string_view key, std::int32_t value);
    static std::string GetText(std::string_view key, std::string_view fallback = "");
    static void SetText(std::string_view key, std::string_view value);

    static bool Has(std::string_view key);
    static void Remove(std::string_view key);
    // Writes the changes now.
    static void Save();

    // Reads them from the application's data folder.
    static void Start();
    static void RunFrame(); // the frame's step; what can't be saved is tried again a little later
};

} // namespace engine
