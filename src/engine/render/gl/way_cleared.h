#pragma once

#include <vector>

namespace engine {

class Renderer;
struct View;

// What stands between a camera and the place that it keeps clear, and has to make room.
class WayCleared {
public:
    explicit WayCleared(const View& view);

    // With the whole that it belongs to: trees, boats and the like.
    bool IsLeftOut(const Renderer& renderer) const;
    // It is too large to be left out, or right at the camera, so that its shader has to open it.
    bool IsOpened(const Renderer& renderer) const;

private:
    std::vector<const Renderer*> leftOut;
    std::vector<const Renderer*> opened;
};

} // namespace engine
