#pragma once

namespace engine {

void AddDialogueTypes();

} // namespace engine
