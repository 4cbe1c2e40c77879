/*
 * Decides when a roll for an event is due, whether it goes ahead, and which event may come at the
 * boat's present place and time. RollNowAndThen paces the rolls, RollForEvent refuses or draws,
 * and SelectInsanityEvent puts each known event through TestWorldEvent and makes a weighted choice
 * among those that pass. Place tests take offsets in the boat's frame and turn them into world
 * points with PlaceFrom. The console test uses the same TestWorldEvent but wants every failure
 * logged, hence its exitEarly switch.
 */
#include <algorithm>
#include <functional>

#include "abilities/player_ability_manager.h"
#include "boat/player.h"
#include "boat/player_zone_detector.h"
#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/enum_helper.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "dangers/peaceful_game.h"
#include "dangers/player_sanity.h"
#include "dangers/world_event_manager.h"
#include "engine/math/random.h"
#include "engine/physics/physics.h"
#include "ooze/ooze_patch_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sea/wave_controller.h"
#include "settings/settings_save_data.h"
#include "texts/number_text.h"

// When something happens at sea, and what may come here and now.
namespace murkwell {
namespace {

std::string TextOf(const Vector3& point) {
    return "(" + NumberText(point.x, "n2") + ", " + NumberText(point.y, "n2") + ", " + NumberText(point.z, "n2") + ")";
}

// Follows the boat's own axes, so its heading and tilt both move the point. An offset of (2, 0,
// 10) lies 2 to the right and 10 ahead of the boat, wherever it points.
Vector3 PlaceFrom(const Transform& boat, const Vector3& offset) {
    return boat.Position() + boat.Right() * offset.x + boat.Up() * offset.y + boat.Forward() * offset.z;
}

bool IsWithinHours(const WorldEventData& data, float time) {
    const bool hasBegun = time >= data.spawnStartTime, isBeforeEnd = time <= data.spawnEndTime;
    // A start before the end is a plain span. Otherwise the span runs over midnight and one half
    // is enough: from 0.8 to 0.2, a time of 0.9 passes as begun, 0.1 as before the end, and 0.5
    // fails both. Equal start and end also land here and let every time through.
    return data.spawnStartTime < data.spawnEndTime ? hasBegun && isBeforeEnd : hasBegun || isBeforeEnd;
}

bool DoItemsAllow(const WorldEventData& data) {
    // An event without conditions passes, since all_of is true for an empty list.
    return std::ranges::all_of(data.itemInventoryConditions, [](const auto& one) { return one->Evaluate(); });
}

} // namespace

void WorldEventManager::RollNowAndThen() {
    const float now = Clock().TimeAndDay();
    const float daysBetweenRolls = Config().worldEventRollFrequency.GetOr(Settings().CurrentGameMode(), 0);
    // Counted in days: after a roll at 3.25 with 0.5 between rolls, the next comes once the clock
    // is past 3.75. A mode without an entry gets 0, so a roll comes as soon as the clock has moved
    // on.
    if (now <= timeOfLastRoll + daysBetweenRolls) return;
    // Set before the roll, so a refused or unlucky roll uses up the interval too. DoEvent also
    // writes this time into the event history.
    timeOfLastRoll = now;
    RollForEvent();
}

void WorldEventManager::RollForEvent() {
    Log("RollForEvent()");
    const bool isDocked = Game().Player->IsDocked, isFishing = Game().Player->IsFishing;
    const bool isTimeForced = Clock().IsTimePassingForcefully();
    if (isDocked) Log("RollForEvent() not allowed to roll: docked");
    if (isFishing) Log("RollForEvent() not allowed to roll: fishing");
    if (isTimeForced) Log("RollForEvent() not allowed to roll: time passing forcefully");
    if (isDocked || isFishing || isTimeForced) return;
    // The draw has to fall below the chance, so a greater worldEventChance lets more rolls
    // through.
    if (Random::Value() >= Config().worldEventChance) return;
    if (const auto selected = SelectInsanityEvent()) DoEvent(selected);
}

Asset<WorldEventData> WorldEventManager::SelectInsanityEvent() {
    // Both lists grow together, so the index drawn from the weights also fits the candidates.
    std::vector<Asset<WorldEventData>> candidates;
    std::vector<float> weights;
    for (const auto& worldEvent : Game().DataLoader->allWorldEvents) {
        if (!TestWorldEvent(worldEvent, true)) continue;
        candidates.push_back(worldEvent);
        weights.push_back(worldEvent->weight);
    }
    if (candidates.empty()) {
        CustomDebug::LogWarning("[WorldEventManager] SelectInsanityEvent() no candidate events found.");
        return nullptr;
    }
    const int index = Random::WeightedIndex(weights);
    // A negative index means nothing was drawn; the caller takes null as no event.
    if (index < 0) return nullptr;
    Log("SelectInsanityEvent() selected: " + candidates[index]->name);
    return candidates[index];
}

bool WorldEventManager::TestWorldEvent(const Asset<WorldEventData>& worldEvent, bool exitEarly) {
    const WorldEventData& data = *worldEvent;
    const Transform& boat = *Game().Player->transform;
    const float sanity = Game().Player->Sanity->CurrentSanity();
    // Clears the markers of the previous test, so those on show belong to the event tested last.
    if (showWorldEventTestMarkers) DestroyChildren(*testPointContainer);

    struct Check {
        const char* failure;
        std::function<bool()> passes;
    };
    // Run in this order, and with exitEarly the first failure ends the test. The depth check
    // stands last because it may sample many points along a path.
    const Check checks[] = {
        {"passive mode threshold check", [&] { return !IsSparedFrom(data); }},
        {"world phase threshold check", [&] { return Record().WorldPhase() >= data.minWorldPhase; }},
        {"sanity threshold check", [&] { return sanity >= data.minSanity && sanity <= data.maxSanity; }},
        {"banish check", [&] { return !data.dispelByBanish || !Abilities().GetIsAbilityActive(banishAbilityData); }},
        {"time threshold check", [&] { return IsWithinHours(data, Clock().Time()); }},
        {"repeat delay check", [&] { return PassesRepeatDelayForWorldEvent(worldEvent, Clock().TimeAndDay()); }},
        {"safe zone check on player position",
         [&] { return !data.doSafeZoneHitCheck || !DoesHitSafeZone(boat.Position()); }},
        {"safe zone check",
         [&] { return !data.doSafeZoneHitCheck || !DoesHitSafeZone(PlaceFrom(boat, data.safeZoneHitCheckOffset)); }},
        {"item inventory check", [&] { return DoItemsAllow(data); }},
        {"depth check", [&] { return PassesDepthTest(data); }},
    };
    bool passesAll = true;
    for (const auto& [failure, passes] : checks) {
        if (passes()) continue;
        Log("SelectInsanityEvent() " + data.name + " failed " + failure);
        if (exitEarly) return false;
        passesAll = false;
    }
    // The zone test is called first so that it still runs and logs its result when an earlier
    // check has failed without exitEarly.
    return PassesZoneTest(data) && passesAll;
}

bool WorldEventManager::PassesRepeatDelayForWorldEvent(const Asset<WorldEventData>& worldEvent, float time) const {
    const float* last = Record().eventHistory.Find(worldEvent->name);
    // An event without a history entry passes. With a last time of 4.5 and a delay of 2 days, it
    // passes once the time is beyond 6.5, not at 6.5 itself.
    return !last || *last + worldEvent->repeatDelay.GetOr(Settings().CurrentGameMode(), 0) < time;
}

bool WorldEventManager::PassesZoneTest(const WorldEventData& data) const {
    // Without forbidden zones the detector isn't asked at all.
    if (data.forbiddenZones == ZoneEnum::NONE) return true;
    const Player& player = *Game().Player;
    const ZoneEnum zone = player.PlayerZoneDetector->GetZoneForPoint(PlaceFrom(*player.transform, data.zoneTestOffset));
    const std::string name = NameOf(zone);
    Log("PlayerZoneDetector.GetZoneForPoint() result: " + name);
    if (!EnumHelper::Overlaps(data.forbiddenZones, zone)) return true;
    Log("SelectInsanityEvent() " + data.name + " failed zone check - " + name + " is forbidden.");
    return false;
}

bool WorldEventManager::DoesHitSafeZone(const Vector3& point) const {
    // Starts high above the point and reaches down to -90000, so the point's own height plays no
    // part. The layer mask limits what the ray can hit to the safe zone layers.
    const Ray down{
        .origin = {point.x, 9999, point.z}, .direction = -up, .length = 99999, .layers = safeZoneHitCheckLayerMask};
    return Physics::Cast(down).has_value();
}

bool WorldEventManager::PassesDepthTest(const WorldEventData& data) const {
    // Without a minimum depth the points aren't visited, so ooze and safe zones along them aren't
    // tested either.
    if (!data.hasMinDepth) return true;
    if (data.isPath) return CheckDepthPath(data.depthTestPath, data.depthPathNumChecks, data.minDepth, data.forbidOoze);
    const Transform& boat = *Game().Player->transform;
    return std::ranges::all_of(data.depthTestPath, [&](const Vector3& point) {
        return CheckDepthRelativePoint(point, boat, data.minDepth, data.forbidOoze);
    });
}

bool WorldEventManager::CheckDepthPath(const std::vector<Vector3>& points, float numChecks, float minDepth,
                                       bool forbidOoze) const {
    const Transform& boat = *Game().Player->transform;
    // A lone point forms no leg, and the loop below would pass it untested.
    if (points.size() == 1) return CheckDepthRelativePoint(points.front(), boat, minDepth, forbidOoze);
    for (std::size_t at = 1; at < points.size(); ++at) {
        const Vector3 along = points[at] - points[at - 1];
        // Both ends of a leg are included: 5 checks give six samples, at shares 0, 0.2, 0.4, 0.6,
        // 0.8 and 1. A point between two legs is therefore sampled twice.
        for (float check = 0; check <= numChecks; ++check) {
            // With 0 checks the loop still runs once, and this keeps it from dividing by zero.
            const float share = numChecks > 0 ? check / numChecks : 0;
            if (!CheckDepthRelativePoint(points[at - 1] + along * share, boat, minDepth, forbidOoze)) return false;
        }
    }
    return true;
}

bool WorldEventManager::CheckDepthRelativePoint(const Vector3& testPos, const Transform& boat, float minDepth,
                                                bool forbidOoze) const {
    Log("CheckDepthRelativePoint(" + TextOf(testPos) + ", " + TextOf(boat.Position()) + ", " +
        NumberText(minDepth, "n2") + ", " + Written(forbidOoze) + ")");
    const GameManager& game = Game();
    Vector3 place = PlaceFrom(boat, testPos);
    // Drops the height that the offset or the boat's tilt gave the point, so sampling and marker
    // are at height 0.
    place.y = 0;
    // The depth must be greater than the minimum; an equal one fails.
    const bool isDeep = game.WaveController->SampleWaterDepthAtPosition(place) > minDepth;
    bool hasOoze = false;
    // Without an ooze manager the point counts as free of ooze.
    if (forbidOoze && game.OozePatchManager) {
        hasOoze = game.OozePatchManager->SampleOozeAtPosition(place) > 0;
        Log("CheckDepthRelativePoint() isOozePresentAtPoint: " + Written(hasOoze));
    }
    // Applies to each depth point, whatever doSafeZoneHitCheck says; that flag governs just the
    // two separate checks in TestWorldEvent.
    const bool isSafeZone = DoesHitSafeZone(place);
    if (isSafeZone) Log("CheckDepthRelativePoint() DoesHitSafeZone: True");
    const bool passes = isDeep && !hasOoze && !isSafeZone;
    ShowTestPoint(place, passes);
    return passes;
}

void WorldEventManager::ShowTestPoint(const Vector3& place, bool passes) const {
    if (!showWorldEventTestMarkers) return;
    // Placed under the container that TestWorldEvent empties at its next run with markers on.
    Instantiate(passes ? testPointPrefab : testPointFailedPrefab, place, {1, 0, 0, 0}, testPointContainer);
}

} // namespace murkwell
