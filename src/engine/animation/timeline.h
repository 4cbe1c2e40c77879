#pragma once

#include "engine/animation/clip.h"
#include "engine/assets/asset.h"

namespace engine {

// A scene that plays by itself: values of objects move, and notices start animators and sounds or call the game.
class Timeline final : public DataAsset, public Clip {
public:
    static void Describe(TypeBuilder<Timeline>& type);
};

} // namespace engine
