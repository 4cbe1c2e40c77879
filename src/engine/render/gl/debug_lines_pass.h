#pragma once

namespace engine {

// After the view's scene, into the same target.
void DrawDebugLines();

} // namespace engine
