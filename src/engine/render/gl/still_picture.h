#pragma once

#include <memory>
#include <vector>

#include "engine/render/cells.h"
#include "engine/render/gl/drawn_parts.h"
#include "engine/render/gl/frame_block.h"
#include "engine/render/gl/target.h"

namespace engine {

// All that stands still before a camera that does so, too, drawn once and kept. From then on a frame begins with it,
// and draws only what moves.
class StillPicture {
public:
    // Takes out of the parts what it shows, once that has stood still for a while.
    void Find(const View& view, const FrameBlock& light, std::vector<DrawnPart>& parts);
    bool IsUsed() const { return rests >= patience; }
    // Whether the water's images are still there from the frame before, and where they change.
    bool HasImages() const { return hasImages; }
    std::vector<Vector4> ChangingImages() const { return changingImages.Areas(); }
    void TellImages(bool belongToIt) { drewImages = belongToIt; } // and not to another camera's picture
    // Begins a picture with it.
    void Show(const Target& picture);

private:
    static constexpr int patience = 10;
    struct Caster {
        DrawnPart part; // whose mesh may be gone by now
        Bounds bounds;
    };

    void Forget();
    void FindImages(const View& view, std::span<const DrawnPart> moving);
    void FindChanges(const View& view);
    void MarkMovedShadows(const View& view);
    static std::vector<Caster> CastersNow();
    void DrawChanges() const;

    std::unique_ptr<Target> kept;
    bool isDrawn = false;
    int rests = 0; // frames in which the light has been the same
    FrameBlock light;
    std::uint32_t shadowVersion = 0;
    std::vector<DrawnPart> standing;
    std::vector<Caster> casters; // that move, as they were when their shadows were drawn
    Cells changes;               // in which it is drawn anew
    std::vector<DrawnPart> changing;
    bool hasImages = false, drewImages = false;
    Cells images, changingImages; // of what moves
};

} // namespace engine
