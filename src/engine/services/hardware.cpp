#include "engine/services/hardware.h"

#include <cstdlib>
#include <fstream>
#include <thread>

namespace engine {
namespace {

Hardware Read() {
    Hardware hardware{.processorCount = static_cast<int>(std::thread::hardware_concurrency()), .processorName = {}};
    std::ifstream processors("/proc/cpuinfo");
    for (std::string line; std::getline(processors, line) && !line.empty();) { // the first one stands for all
        const std::size_t colon = line.find(": ");
        if (colon == line.npos) continue;
        const std::string value = line.substr(colon + 2);
        if (line.starts_with("model name")) hardware.processorName = value;
        if (line.starts_with("cpu MHz")) hardware.processorMegahertz = std::atoi(value.c_str());
    }
    return hardware;
}

} // namespace

Hardware& Hardware::Here() {
    static Hardware hardware = Read();
    return hardware;
}

} // namespace engine
