#pragma once

#include <vector>

#include "boat/zone.h"
#include "boat/zone_enum.h"

namespace murkwell {

// A region of the world that has a name.
class ZoneCollider final : public Zone {
public:
    ZoneEnum zone = ZoneEnum::NONE;

    static inline std::vector<Ref<ZoneCollider>> allZones; // the enabled ones

    static void Describe(TypeBuilder<ZoneCollider>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace murkwell
