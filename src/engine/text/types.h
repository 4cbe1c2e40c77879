#pragma once

namespace engine {

void AddTextTypes();

} // namespace engine
