#pragma once

#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/viewing.h"

namespace engine {

class Target;

// Draws what a view sees, step by step: what hides others first, then what shines through, from the back.
class ScenePass {
public:
    // behind is for looking up how far away is what the transparent parts are drawn over.
    ScenePass(const View& view, const Target& target, const Target& behind, const Target& coarse);

    void DrawShadows();
    void DrawSolid();
    void DrawWater();
    void DrawSky();
    void DrawTransparent();

    // As its camera wants it.
    void DrawAll();
    // Only the things themselves, without air and shadows, on a clear ground.
    void DrawThings();

private:
    void LeaveOutHidden();
    void FindMirrored();
    float Horizon() const;
    void FillCoarse(const char* shader, float low, float high);
    std::vector<DrawnPart>::const_iterator FirstSorted() const;

    View view;
    const Target& target;
    const Target& behind;
    const Target& coarse;
    FrameBlock block;
    std::vector<DrawnPart>& solid;
    std::vector<DrawnPart>& transparent;
};

} // namespace engine
