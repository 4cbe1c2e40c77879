#pragma once

#include <vector>

#include "engine/render/renderer.h"

namespace engine {

struct View;

// One form of an object, shown while the object covers at least this share of the picture's height.
struct DetailLevel {
    float screenHeight = 0;
    std::vector<Ref<Renderer>> renderers;

    static void Describe(TypeBuilder<DetailLevel>& type);
};

// Shows an object in simpler forms the smaller it looks, and not at all below the last level.
class DetailLevels final : public Component {
public:
    float size = 1;                  // metres
    std::vector<DetailLevel> levels; // the finest first

    // Which one a camera sees; the number of levels when it sees none.
    std::size_t LevelFor(const View& view) const;

    // For all of them: hides what the view doesn't need.
    static void Choose(const View& view);

    static void Describe(TypeBuilder<DetailLevels>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void Show(std::size_t shown);
};

} // namespace engine
