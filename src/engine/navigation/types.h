#pragma once

namespace engine {

void AddNavigationTypes();

} // namespace engine
