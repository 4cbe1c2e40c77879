#pragma once

#include <string>
#include <vector>

#include "authoring/ground.h"
#include "engine/assets/scene_content.h"

namespace authoring {

// What the objects of a scene say about its sea.
struct SeaWorld {
    struct Floor {
        engine::Vector2 centre;
        float radius, depth, slope;
    };
    std::vector<murkwell::CombineInstance> bodies; // that stand in it
    std::vector<Floor> floors;                     // the largest first

    explicit SeaWorld(const engine::SceneContent& scene);
};

// How deep the sea is in an area, and how far from the next shoal, in metres.
struct SeaChart {
    Ground ground;
    std::vector<float> depths, distances;

    SeaChart(const SeaWorld& world, const Area& area, int pixels);
};

// Draws a mask of waves and depths anew, over the area that it covers. Where only the depth is overwritten, waves keep
// the strength that somebody may have painted.
struct RenderWaveMask {
    int imageDimensions = 1024; // pixels from side to side
    bool onlyOverwriteGreenChannel = false;

    void SaveTexture(const SeaWorld& world, const Area& area, const engine::Texture& waveMask) const;
};

// Of a mask's points, those where the sea is plainly deeper or shallower than the scene says.
float ShareOfWrongDepths(const SeaWorld& world, const Area& area, const engine::Texture& waveMask);

// Into the content folder, and says so.
void SavePicture(const engine::Texture& picture, const std::string& address);

} // namespace authoring
