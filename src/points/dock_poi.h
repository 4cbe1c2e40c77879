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

    // Nothing may be left in the water where boats come in to moor. None elsewhere.
    static const char* ReasonAgainstDropAt(const Vector3& place);

    static void Describe(TypeBuilder<DockPOI>& type);

private:
    void OnFirstFrame() override;
};

} // namespace murkwell
