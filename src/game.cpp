#include "game.h"

namespace murkwell {

void StartGame(const engine::EngineOptions& options) { engine::Start(options); }

} // namespace murkwell
