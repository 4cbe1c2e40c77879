#pragma once

namespace engine {

// Smooth hills and valleys from 0 to 1 with a size of about 1, the same in every run.
float Noise(float x, float y);
// Numbers from 0 to 1 without any order, the same for the same arguments.
float Speckle(int seed, int x, int y = 0);

} // namespace engine
