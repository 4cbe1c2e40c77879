#pragma once

#include <string>
#include <vector>

#include "authoring/sea_chart.h"

namespace authoring {

// Draws the chart that players look at: lands with their colours and hills, the sea with lines at these depths.
void SaveMapChart(const SeaWorld& world, const Area& area, const std::vector<float>& depthLines,
                  const std::string& address);

} // namespace authoring
