#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <string>

namespace engine {

class SceneObject;

// Up to four numbers of a living object that animations can move: a described field of a component, a value of its
// material, or whether something is switched on.
class AnimatedNumbers {
public:
    using Values = std::array<float, 4>;

    // By the name that value tracks give. Throws when the object has no such numbers.
    static std::unique_ptr<AnimatedNumbers> Find(const std::string& name, SceneObject& object);

    std::size_t count = 1;
    bool isRotation = false;

    virtual ~AnimatedNumbers() = default;
    virtual bool IsAlive() const = 0;
    virtual Values Read() const = 0;
    virtual void Write(const Values& values) = 0;
};

} // namespace engine
