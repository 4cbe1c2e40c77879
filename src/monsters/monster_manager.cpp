/*
 * Decides when and where the monsters of the night appear, and keeps count of those that are out.
 * Each frame the clock and a countdown decide whether to go through the configurations, and one
 * that is below its limit and within its hours gets a new monster on its path. The index of a
 * configuration is also the index of its count, and the despawn event carries it back so that the
 * count goes down. A hit closes spawning through canSpawn until dusk passes again.
 */
#include "monsters/monster_manager.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/assets/object_template.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "monsters/gc_monster_manager.h"
#include "monsters/marrow_monster.h"
#include "monsters/monster_data.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {

void MonsterManager::OnEnabled() {
    Listen(Game().OnGameEnded, &MonsterManager::OnGameEnded);
    Listen(Events().OnPlayerHitByMonster, &MonsterManager::OnPlayerHitByMonster);
    Listen(Events().OnFinaleVoyageStarted, &MonsterManager::OnFinaleVoyageStarted);
}

void MonsterManager::OnFirstFrame() {
    Game().MonsterManager = this;
    // Counts belong to configurations by position, so monsterConfigs must keep its size and order
    // from here on.
    monsterCounts.assign(monsterConfigs.size(), 0);
    canSpawn = true;
}

void MonsterManager::OnFrame() {
    if (SuppressSpawns) return;
    const float time = Clock().Time();
    // Two frames are compared so that dusk counts once, as it passes: with dusk at 0.75, a step
    // from 0.74 to 0.76 opens spawning, and one from 0.76 to 0.78 changes nothing.
    if (prevGameTime <= Clock().duskTime && time > Clock().duskTime) canSpawn = true;
    prevGameTime = time;
    timeUntilNextCheck -= Time::delta;
    // None of these returns resets the countdown, so a check that was held back comes on the first
    // frame that allows it.
    if (timeUntilNextCheck > 0 || !canSpawn || !Game().Player) return;
    if (Abilities().GetIsAbilityActive(banishAbilityData)) return;
    TrySpawnMonsters();
    timeUntilNextCheck = secondsBetweenChecks;
}

void MonsterManager::TrySpawnMonsters() {
    for (int index = 0; index < static_cast<int>(monsterConfigs.size()); ++index) TrySpawnMonster(index);
}

void MonsterManager::TrySpawnMonster(int configIndex) {
    const auto index = static_cast<std::size_t>(configIndex);
    const MonsterConfig& config = monsterConfigs.at(index);
    const MonsterData& kind = *config.monsterData;
    // The hours run over midnight: from 0.8 to 0.2, the times 0.9 and 0.1 pass and 0.5 does not.
    if (monsterCounts[index] >= config.maxSpawned || kind.worldPhaseMin > static_cast<float>(Record().WorldPhase()) ||
        !kind.IsOutAt(Clock().Time()))
        return;
    // FindSpawnPoint picks from the path, so an empty one has to stop here.
    if (config.path.empty()) return CustomDebug::LogError("[MonsterManager] " + kind.name + " has no path");

    const auto monster = Instantiate(kind.prefab, FindSpawnPoint(config), {1, 0, 0, 0})->GetInChildren<MarrowMonster>();
    monster->Init(config.monsterData, Game().Player, config.path);
    marrowMonsters.push_back(monster);
    ++monsterCounts[index];
    monster->OnDespawned.Add(this, [this, configIndex, monster] { OnMonsterDespawned(configIndex, monster); });
}

Vector3 MonsterManager::FindSpawnPoint(const MonsterConfig& config) const {
    constexpr std::size_t firstPlace = 4;
    const Vector3 boat = Game().Player->Position();
    Vector3 place =
        config.path.size() > firstPlace ? config.path[firstPlace]->Position() : Random::Pick(config.path)->Position();
    // Draws again while the place is too near the boat, ten times at most, so the loop ends even
    // on a path that lies wholly within the minimum distance; the last draw then stands.
    for (int draw = 0; draw < 10 && glm::distance(boat, place) < config.monsterData->spawnMinDistance; ++draw) {
        place = Random::Pick(config.path)->Position();
    }
    return place;
}

void MonsterManager::OnMonsterDespawned(int configIndex, const Ref<MarrowMonster>& monster) {
    int& count = monsterCounts.at(static_cast<std::size_t>(configIndex));
    count = std::max(count - 1, 0);
    std::erase(marrowMonsters, monster);
}

void MonsterManager::OnFinaleVoyageStarted() {
    // Set before the monsters are sent away, so that no later frame fills their places.
    SuppressSpawns = true;
    for (const auto& monster : marrowMonsters) {
        if (monster) monster->Despawn();
    }
}

void MonsterConfig::Describe(TypeBuilder<MonsterConfig>& type) {
    type.Fields<&MonsterConfig::monsterData, &MonsterConfig::path, &MonsterConfig::maxSpawned>();
}
void MonsterManager::Describe(TypeBuilder<MonsterManager>& type) {
    type.Base<Component>();
    type.Fields<&MonsterManager::galeCliffsMonsterManager, &MonsterManager::secondsBetweenChecks,
                &MonsterManager::monsterConfigs, &MonsterManager::banishAbilityData>();
    type.Property<&MonsterManager::marrowMonsters>("marrowMonsters");
}

} // namespace murkwell
