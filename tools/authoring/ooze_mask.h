#pragma once

#include "authoring/sea_chart.h"

namespace murkwell {
class OozePatch;
}

namespace authoring {

// Draws the shape of a patch of ooze, which keeps clear of all that stands in the sea there and is brightest where ooze
// goes last. It is named like the patch and lies beside the picture that the patch has.
void DrawOozeMask(const SeaWorld& world, const murkwell::OozePatch& patch);

} // namespace authoring
