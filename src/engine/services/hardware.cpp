/*
 * Builds one description of the machine from Linux's /proc and /sys the first time
 * Hardware::Here() is called, and hands out that same object from then on. Since the reference can
 * be written to, a changed value is seen by later callers too.
 */
#include "engine/services/hardware.h"

#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

namespace engine {
namespace {

// Of the first card that tells.
int GraphicsMegabytes() {
    std::error_code none;
    for (const auto& card : std::filesystem::directory_iterator("/sys/class/drm", none)) {
        std::ifstream file(card.path() / "device/mem_info_vram_total");
        // A missing file or one without a number fails here, and the next card is tried. The shift
        // turns bytes into megabytes: 8589934592 gives 8192.
        if (std::int64_t bytes = 0; file >> bytes) return static_cast<int>(bytes >> 20);
    }
    return 0;
}

Hardware Read() {
    Hardware hardware{.processorCount = static_cast<int>(std::thread::hardware_concurrency()), .processorName = {}};
    std::ifstream processors("/proc/cpuinfo");
    for (std::string line; std::getline(processors, line) && !line.empty();) { // the first one stands for all
        const std::size_t colon = line.find(": ");
        if (colon == line.npos) continue;
        const std::string value = line.substr(colon + 2);
        if (line.starts_with("model name")) hardware.processorName = value;
        // atoi stops at the point: "2400.512" gives 2400.
        if (line.starts_with("cpu MHz")) hardware.processorMegahertz = std::atoi(value.c_str());
    }
    hardware.graphicsMegabytes = GraphicsMegabytes();
    return hardware;
}

} // namespace

Hardware& Hardware::Here() {
    static Hardware hardware = Read();
    return hardware;
}

} // namespace engine
