#pragma once

#include <vector>

#include "boat/zone_enum.h"
#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/math/dictionary.h"
#include "engine/objects/shared.h"
#include "items/item_enums.h"
#include "settings/settings_enums.h"

namespace murkwell {

enum class WorldEventType { SPAWN_PREFAB, EYE_PARTICLES, FOG_GHOST, PLAYER_CHILD, NONE };
inline EnumTable Describe(WorldEventType) {
    using enum WorldEventType;
    return EnumTable::Of<SPAWN_PREFAB, EYE_PARTICLES, FOG_GHOST, PLAYER_CHILD, NONE>();
}

// What the hold must contain for an event to come.
class InventoryCondition {
public:
    virtual ~InventoryCondition() = default;
    virtual bool Evaluate() const = 0;

    static void Describe(TypeBuilder<InventoryCondition>& type);
};

class NumItemsOfTypeCondition final : public InventoryCondition {
public:
    int minNumber = 0;
    ItemType itemType = ItemType::NONE;
    ItemSubtype itemSubtype = ItemSubtype::NONE;

    bool Evaluate() const override;

    static void Describe(TypeBuilder<NumItemsOfTypeCondition>& type);
};

// Counts only items that are large or small enough.
class NumItemsOfSizeAndTypeCondition final : public InventoryCondition {
public:
    int minNumber = 0;
    int size = 0;     // cells
    bool max = false; // items up to that size count
    bool min = false; // items from that size on count
    ItemType itemType = ItemType::NONE;
    ItemSubtype itemSubtype = ItemSubtype::NONE;

    bool Evaluate() const override;

    static void Describe(TypeBuilder<NumItemsOfSizeAndTypeCondition>& type);
};

// A kind of event, and when and where it may come. Points are metres in the boat's frame: to the right, up, ahead.
class WorldEventData final : public DataAsset {
public:
    WorldEventType eventType = WorldEventType::SPAWN_PREFAB;
    Asset<ObjectTemplate> prefab;

    bool dispelByBanish = false;
    bool dispelByFoghorn = false;
    float foghornDispelTime = 0; // seconds of its sound
    float foghornDispelCount = 0;

    int minWorldPhase = 0;
    float minSanity = 0;
    float maxSanity = 0;
    Dictionary<GameMode, float> repeatDelay; // in days
    float weight = 0;
    float spawnStartTime = 0; // of the day. If it is later than the end, the event comes by night.
    float spawnEndTime = 0;
    bool hasDuration = false;
    float durationSec = 0;

    bool hasMinDepth = false;
    float minDepth = 0; // from 0 to 1
    std::vector<Vector3> depthTestPath;
    bool isPath = false;          // also what lies between the points counts
    float depthPathNumChecks = 5; // from one point to the next
    bool forbidOoze = true;       // where the depth is tested

    Vector3 playerSpawnOffset{0, 0, 0}; // from the boat; y is the height above the sea
    Vector3 zoneTestOffset{0, 0, 0};
    bool doSafeZoneHitCheck = false;
    Vector3 safeZoneHitCheckOffset{0, 0, 0};
    ZoneEnum forbiddenZones = ZoneEnum::NONE;
    std::vector<Shared<InventoryCondition>> itemInventoryConditions; // all must hold
    bool allowInPassiveMode = false;

    static void Describe(TypeBuilder<WorldEventData>& type);
};

} // namespace murkwell
