#pragma once

namespace engine {

void AddAssetTypes();

} // namespace engine
