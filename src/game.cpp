/*
 * Brings the game up step by step: the classes, the engine, then the start asset, which names the
 * icon and the first scene.
 */
#include "game.h"

#include "engine/objects/scene.h"
#include "engine/render/window.h"
#include "engine/services/adaptive_performance.h"
#include "start/game_start.h"
#include "types.h"

namespace murkwell {

void StartGame(const engine::EngineOptions& options) {
    AddGameTypes();
    engine::Start(options);
    // Off until the settings want it.
    if (!options.isHeadless) engine::AdaptivePerformance::Provide(false);
    const auto start = engine::Assets::Get<GameStart>("start");
    // Without a start asset the engine keeps running, but with no scene loaded.
    if (!start) return;
    if (start->icon) engine::Window::SetIcon(*start->icon);
    engine::Scenes::Load(start->scene.address);
}

} // namespace murkwell
