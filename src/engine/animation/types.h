#pragma once

namespace engine {

void AddAnimationTypes();

} // namespace engine
