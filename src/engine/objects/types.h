#pragma once

namespace engine {

void AddObjectTypes();

} // namespace engine
