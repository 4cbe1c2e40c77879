#pragma once

#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/surfaces.h"
#include "engine/render/viewing.h"

namespace engine {

class Sea;

// Draws what a view sees, step by step: what hides others first, then what shines through, from the back.
class ScenePass {
public:
    ScenePass(const View& view, const SceneTargets& targets);

    void FindParts(); // that will be drawn
    void DrawShadows();
    void DrawSolid(); // and the clear sky before it, where there is nothing yet
    void FindBehindWater();
    void DrawSky();
    void DrawWater();
    void DrawTransparent();

    // As its camera wants it, in three goes: what will be drawn and its shadows, what hides others, and the rest.
    void Prepare();
    void Begin();
    void End();

    // For who wants to draw with every shader: what they look up, and samples of what pictures may have.
    void BindAll() const;
    void DrawSampleImages();
    void DrawSampleSky(float cloudiness, bool hasStars, bool hasAurora);

private:
    void LeaveOutHidden();
    bool CanKeep() const;
    void FindBusyWater(const Sea& sea);
    void UsePicture() const;
    void DrawAurora();
    void DrawClearSky();
    bool HasWater() const;
    bool HasSky() const;
    void FindImages();
    float BelowHorizon() const;
    std::vector<DrawnPart>::const_iterator FirstSorted() const;

    View view;
    SceneTargets targets;
    FrameBlock block;
    bool usesStill = false, keepsImages = false;
    std::vector<Vector4> mirroredAreas; // of the picture
    std::vector<DrawnPart>& solid;
    std::vector<DrawnPart>& transparent;
};

} // namespace engine
