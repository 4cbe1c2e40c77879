#pragma once

#include <vector>

#include "engine/objects/scene_object.h"

namespace wandering {

// What takes clicks or taps on the screen now, or would if nothing lay over it: one list a class, so that a grid of
// many cells weighs no more than a button.
std::vector<std::vector<engine::Ref<engine::SceneObject>>> Clickables();

// Those whose captions promise a way out of here: back, close, continue, cast off and the like, in any language.
std::vector<engine::Ref<engine::SceneObject>> WaysOut();

} // namespace wandering
