/*
 * Draws the line and float of a running rod game. Each frame looks up the game, and Follow moves
 * the hit listener and shows or hides the parts when it has changed. The float then flies from the
 * rod's tip to this object's place and rides the waves there. A hit only sets depth, which the
 * following frames ease back to zero.
 */
#include "fishing/fishing_line.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "core/game_manager.h"
#include "engine/math/approach.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/line_renderer.h"
#include "engine/render/particle_system.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/minigames/harvest_minigame.h"
#include "sea/wave_controller.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// The crane's game has no line.
Ref<RodMinigame> RunningGame() {
    const auto& screens = Game().UI;
    const auto& view = screens ? screens->harvestMinigameView : nullptr;
    const auto game = view ? view->ShownMinigame() : nullptr;
    return game && game->IsGameRunning ? game.As<RodMinigame>() : nullptr;
}

} // namespace

void FishingLine::OnFrame() {
    Follow(RunningGame());
    if (!game) return;
    // The flight takes castSeconds: at 0.6 and frames of 0.06 seconds, each adds a tenth.
    way = MoveTowards(way, 1, Time::delta / castSeconds);
    depth = Approach(depth, 0.0f, 3 * Time::delta);
    constexpr float rise = 1.5f; // metres
    const Vector3 from = RodTip();
    Vector3 aim = Position();
    aim.y = Game().WaveController->HeightAt(aim) - depth;
    // The sine is 0 at both ends and 1 halfway, so the float peaks 1.5 metres above the straight
    // path and still lands right on its aim.
    const Vector3 place = from + (aim - from) * way + up * (rise * std::sin(way * glm::pi<float>()));
    bobber->SetPosition(place);
    Hang(from, place);
}

// Takes the listener off the game and hides the line along with the float.
void FishingLine::OnDisabled() { Follow(nullptr); }

void FishingLine::Follow(Ref<RodMinigame> newGame) {
    // This is called every frame, and without the return the cast would start over each time.
    if (newGame == game) return;
    // Has to happen while game still names the old one.
    if (game) game->OnTargetHit.Remove(this, &FishingLine::OnTargetHit);
    game = newGame;
    if (game) game->OnTargetHit.Add(this, &FishingLine::OnTargetHit);
    way = depth = 0;
    line->object->SetActive(bool(game));
    bobber->object->SetActive(bool(game));
}

void FishingLine::OnTargetHit() {
    depth = 0.3f;
    rings->Emit(1);
}

Vector3 FishingLine::RodTip() const {
    const auto onBoard = std::ranges::find_if(rods, [](const auto& rod) { return rod->object->IsActive(); });
    // Without an active rod the line begins at this object's own place.
    return onBoard == rods.end() ? Position() : (*onBoard)->ToWorld(tip);
}

void FishingLine::Hang(const Vector3& from, const Vector3& to) const {
    constexpr float sag = 0.35f; // metres in the middle
    // The line needs at least two points, since last is the divisor below.
    const std::size_t last = line->PointCount() - 1;
    for (std::size_t index = 0; index <= last; ++index) {
        const float along = static_cast<float>(index) / static_cast<float>(last);
        // The factor 4 * along * (1 - along) is 0 at the ends and 1 in the middle: the line hangs
        // 0.35 metres at 0.5 and about 0.26 at 0.25.
        line->SetPoint(index, from + (to - from) * along - up * (4 * sag * along * (1 - along)));
    }
}

void FishingLine::Describe(TypeBuilder<FishingLine>& type) {
    type.Base<Component>();
    type.Fields<&FishingLine::rods, &FishingLine::tip, &FishingLine::line, &FishingLine::bobber, &FishingLine::rings,
                &FishingLine::castSeconds>();
}

} // namespace murkwell
