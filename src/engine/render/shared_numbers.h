#pragma once

namespace engine {

// The shaders know these by the same names: the build writes each line that begins so into all of them.
constexpr float deepestWater = 100.0f;  // metres, which the sea's charts show as a green of 1
constexpr float wavesByOpacity = 10.0f; // of those charts: from a tenth of it on, waves are whole
constexpr float mostFoam = 1.6f;        // that the colour of a wake can tell
constexpr float firstBreakers = 0.2f;   // the _FoamAmount from which on waves break
constexpr float roughestMirror = 1.2f;  // the _FoamAmount from which on the sea mirrors nothing that stands around it
constexpr float farthestImage = 2.4f;   // from the water on, in shares of the look's way to it

} // namespace engine
