#pragma once

namespace engine {

void AddInputTypes();

} // namespace engine
