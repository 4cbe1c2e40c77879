#pragma once

#include <vector>

#include "boat/zone.h"
#include "engine/assets/asset.h"

namespace murkwell {

class HarvestableItemData;

// A part of the sea, and what lives there by day or by night.
class HarvestZone final : public Zone {
public:
    static inline std::vector<Ref<HarvestZone>> allZones; // the enabled ones

    std::vector<Asset<HarvestableItemData>> harvestableItems;
    bool day = false;
    bool night = false;

    void Rename(); // after its items

    static void Describe(TypeBuilder<HarvestZone>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

// Keeps the zones of the world together. The first one counts.
class HarvestZoneContainer final : public Component {
public:
    static inline Ref<HarvestZoneContainer> s_Instance;

    static const std::vector<Ref<HarvestZone>>& HarvestZones() { return s_Instance->_zones; }

    static void Describe(TypeBuilder<HarvestZoneContainer>& type);

private:
    void OnCreated() override;

    std::vector<Ref<HarvestZone>> _zones;
};

} // namespace murkwell
