#pragma once

namespace engine {

void AddServiceTypes();

} // namespace engine
