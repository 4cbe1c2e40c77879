#pragma once

#include <vector>

#include "engine/math/vectors.h"

namespace engine {

template <class T>
class TypeBuilder;

// Colours that blend into each other from key to key. Before the first and after the last they stay.
class Gradient {
public:
    struct Key {
        float time = 0;
        Colour colour;

        static void Describe(TypeBuilder<Key>& type);
    };

    Gradient() = default;
    explicit Gradient(std::vector<Key> keys); // in any order

    // White without keys.
    Colour Evaluate(float time) const;
    const std::vector<Key>& Keys() const { return keys; }

    static void Describe(TypeBuilder<Gradient>& type);

private:
    void Sort();

    std::vector<Key> keys; // by time
};

} // namespace engine
