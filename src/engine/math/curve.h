#pragma once

#include <vector>

namespace engine {

template <class T>
class TypeBuilder;

// A value that changes along a smooth line through keys. Before the first key and after the last it stands still.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        // Slopes to the left and to the right. An infinite one makes a step: the value waits until the next key.
        float inTangent = 0;
        float outTangent = 0;

        static void Describe(TypeBuilder<Key>& type);
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys); // in any order
    static Curve Constant(float value);
    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
    // Starts and ends flat.
    static Curve Ease(float fromTime, float fromValue, float toTime, float toValue);

    // 0 without keys.
    float Evaluate(float time) const;
    const std::vector<Key>& Keys() const { return keys; }

    static void Describe(TypeBuilder<Curve>& type);

private:
    void Sort();

    std::vector<Key> keys; // by time
};

} // namespace engine
