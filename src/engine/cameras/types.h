#pragma once

namespace engine {

void AddCameraTypes();

} // namespace engine
