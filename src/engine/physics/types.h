#pragma once

namespace engine {

void AddPhysicsTypes();

} // namespace engine
