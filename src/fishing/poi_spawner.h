#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class UniqueId;

// Marks a place where tools may set a spot.
class POISpawner final : public Component {
public:
    Ref<UniqueId> uniqueId;
    float startStock = 0;

    const std::string& Id() const;

    static void Describe(TypeBuilder<POISpawner>& type);
};

} // namespace murkwell
