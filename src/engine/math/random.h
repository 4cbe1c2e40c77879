#pragma once

#include <cstdint>
#include <iterator>
#include <span>
#include <utility>
#include <vector>

#include "engine/math/vectors.h"

namespace engine {

// The game's one source of chance. Every run differs, until somebody seeds it.
class Random {
public:
    static void Seed(std::uint64_t seed);
    // Tests say what comes next: each draw takes one of these, from 0 to 1, before chance goes on. A draw of one out of
    // several takes the one that lies at this fraction of the way.
    static void Script(std::vector<float> values);

    static float Value(); // from 0 to 1, both included
    static float Range(float lowest, float highest) { return lowest + (highest - lowest) * Value(); } // both included
    // Without the top; the lowest when there is nothing in between.
    static int Range(int lowest, int top);

    // Not from an empty list.
    template <class List>
    static auto& Pick(List& list) {
        return *std::next(std::begin(list), Range(0, static_cast<int>(std::size(list))));
    }
    template <class List>
    static void Shuffle(List& list) {
        for (int last = static_cast<int>(std::size(list)) - 1; last > 0; --last) {
            using std::swap;
            swap(list[static_cast<std::size_t>(last)], list[static_cast<std::size_t>(Range(0, last + 1))]);
        }
    }
    // An index by weight. An infinite weight wins without a draw, those up to 0 never do; -1 when nothing can win.
    static int WeightedIndex(std::span<const float> weights);

    static Vector2 OnCircle(); // of radius 1
    static Vector2 InDisc();
    static Vector3 OnSphere();
};

} // namespace engine
