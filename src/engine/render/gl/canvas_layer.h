#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/render/cells.h"
#include "engine/render/gl/cover.h"
#include "engine/render/gl/seen_canvas.h"

namespace engine {

class Target;

// Canvases as a picture of their own, which lies over the screen's. Most of what they show stays from frame to frame:
// only what looks different is drawn anew.
class CanvasLayer {
public:
    // Comes before the screen's own draws: turning from one surface to another and back takes its time.
    void Update(const std::vector<const CanvasDrawList*>& lists);
    // On the screen.
    void Show(const std::vector<const CanvasDrawList*>& lists) const;
    // Areas of another picture, as if it were a layer.
    static void ShowSample(const Target& picture, std::span<const Vector4> areas);
    // What it will leave to be seen there.
    const Cover& Leaves() const { return cover; }

private:
    Cells FindChanges(const std::vector<const CanvasDrawList*>& lists);
    void Redraw(const std::vector<const CanvasDrawList*>& lists);
    void ReadCover();
    // Of its areas, some are clear in part.
    static void LayOver(const Target& picture, std::span<const Vector4> clear, std::span<const Vector4> solid);

    std::vector<SeenCanvas> seen;
    std::unique_ptr<Target> picture;
    Cells covered;
    Cells outdated; // parts of the picture
    Cover cover;
    Cells unread;   // whose cover isn't known
    Cells restless; // that have changed since the last reading
    std::uint64_t lastReading = 0;
    bool isOutOfUse = false; // while nearly all changes, which is then drawn as quickly on the screen itself
};

} // namespace engine
