#pragma once

#include <span>

#include "engine/math/vectors.h"

namespace engine {

struct Cloud {
    Vector3 place{0, 0, 0}; // of the middle of its lower side, as the eye sees it
    float width = 0;
    float tallness = 1; // compared with others of that width
    float opacity = 0;
    int form = 0;
    bool isMirrored = false;
    bool needsLowLight = false; // of the sun or the moon, else it doesn't show
};

// Clouds of fine weather, so far away that no boat gets nearer. They gather in banks, from which smaller ones trail off
// along the wind; beyond these the sky is open.
class CloudField {
public:
    static constexpr int banks = 2, smallForms = 4; // whose pictures follow those of banks

    // The farthest first. As cloudiness grows from 0 to 1, more and more of them fade in. From 0 to 1 the wind drives
    // them faster.
    static std::span<const Cloud> Around(float cloudiness, float wind = 0);
    // Which then give way to one dark cover: how much of the sky that hides, to 1.
    static float Cover(float cloudiness);
    // How far they have sailed around the eye, in radians. Another wind changes only how they go on.
    static float Drift(float wind);
};

} // namespace engine
