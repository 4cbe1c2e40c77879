#pragma once

#include <string>

namespace engine {

// What this machine is made of. Tests may claim something else.
struct Hardware {
    int processorCount = 0;
    int processorMegahertz = 0; // 0 when the system doesn't say
    std::string processorName;
    int graphicsMegabytes = 0; // 0 when the system doesn't say
    std::string graphicsInterface = "OpenGL ES 3";

    static Hardware& Here();
};

} // namespace engine
