#pragma once

#include <vector>

#include "points/poi.h"

namespace murkwell {

class Dock;

// Where boats can moor.
class DockPOI final : public POI {
public:
    std::vector<Ref<Transform>> dockSlots; // place and heading of a moored boat
    Ref<Dock> dock;

    static bool IsBerthNear(const Vector3& place); // so near that boats moor there

    static void Describe(TypeBuilder<DockPOI>& type);

private:
    void OnFirstFrame() override;
};

} // namespace murkwell
