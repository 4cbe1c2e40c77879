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
};

// Single clouds that sail with the wind high above the sea, around whoever looks.
class CloudField {
public:
    static constexpr int forms = 8, largeForms = 4; // which come first

    // The farthest first. As cloudiness grows from 0 to 1, more and more of them fade in. From 0 to 1 the wind drives
    // them faster.
    static std::span<const Cloud> Around(const Vector3& eye, float cloudiness, float wind = 0);
    // Which then give way to one dark cover: how much of the sky that hides, to 1.
    static float Cover(float cloudiness);
    // How far they have sailed. Another wind changes only how they go on.
    static Vector2 Drift(float wind);
};

} // namespace engine
