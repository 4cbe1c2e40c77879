#pragma once

#include <functional>
#include <vector>

#include "engine/canvas/draw_list.h"
#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/scene_pass.h"
#include "engine/render/gl/surfaces.h"
#include "engine/render/gl/translator.h"

namespace engine {

struct VolumeEffect;

// The device translates a shader when it first draws with it, which takes a while. So each of them draws something
// beforehand that nobody sees.
class WarmUp {
public:
    WarmUp();
    WarmUp(const WarmUp&) = delete;

    // With a few more of them. False once all have drawn.
    bool GoOn();

private:
    void AddParts(const std::function<void(const DrawnPart&)>& draw);
    void AddFinish(const std::vector<VolumeEffect>& effects);
    void AddSky();
    void AddCanvases();
    void AddCanvas(const CanvasBatch& kind, const IntVector2& pictureSize);

    Surfaces surfaces;
    ScenePass pass;
    Translator translator;
    std::vector<std::function<void()>> draws;
    std::size_t next = 0, firstTranslated = 0; // by the translator
};

} // namespace engine
