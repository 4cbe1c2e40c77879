#pragma once

namespace engine {

void AddCanvasTypes();

} // namespace engine
