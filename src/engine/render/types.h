#pragma once

namespace engine {

void AddRenderTypes();

} // namespace engine
