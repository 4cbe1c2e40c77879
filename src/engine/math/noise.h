#pragma once

namespace engine {

// Smooth hills and valleys from 0 to 1 with a size of about 1, the same in every run.
float Noise(float x, float y);

} // namespace engine
