#pragma once

#include "engine/reflection/enum_table.h"

namespace engine {

enum class GraphicsInterface { OPENGL_ES_3, METAL, OTHER };
inline EnumTable Describe(GraphicsInterface) {
    return {"GraphicsInterface",
            {{"OpenGLES3", GraphicsInterface::OPENGL_ES_3},
             {"Metal", GraphicsInterface::METAL},
             {"Other", GraphicsInterface::OTHER}}};
}

// How much work goes into a picture. Tests read here what the settings did.
class Quality {
public:
    static inline GraphicsInterface interface = GraphicsInterface::OPENGL_ES_3; // what the device draws with
    static inline int shadowSize = 2048;    // of the sun's shadows: 1024, 2048 or 4096
    static inline int multisampleCount = 1; // 1, 2, 4 or 8
    static inline float renderScale = 1;    // of the cameras' pictures, along each side
    static inline float detailBias = 1;     // above 1, objects keep their fine forms for longer
    static inline int finestDetail = 0;     // finer levels than this one are not shown
};

} // namespace engine
