#include "game.h"

#include "engine/objects/scene.h"
#include "start/game_start.h"
#include "types.h"

namespace murkwell {

void StartGame(const engine::EngineOptions& options) {
    AddGameTypes();
    engine::Start(options);
    if (const auto start = engine::Assets::Get<GameStart>("start")) engine::Scenes::Load(start->scene.address);
}

} // namespace murkwell
