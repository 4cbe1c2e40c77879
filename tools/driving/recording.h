#pragma once

#include <AL/alc.h>

#include <cstdint>
#include <fstream>
#include <string>

namespace driving {

// A WAV file of what would leave the speakers, from now until the game ends.
class Recording {
public:
    explicit Recording(const std::string& path);
    Recording(const Recording&) = delete;
    ~Recording();

    void Add(double seconds);

private:
    void WriteHead();

    std::ofstream file;
    std::uint32_t size = 0;
    ALCdevice* device = nullptr;
};

} // namespace driving
