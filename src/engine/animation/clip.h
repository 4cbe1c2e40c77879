#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/curve.h"

namespace engine {

class SceneObject;
struct WiredCall;
template <class T>
class TypeBuilder;

// The argument of a call as content writes it: a truth value, a number, a text, or the address of an asset.
struct CallArgument {
    std::string text;

    static std::optional<CallArgument> Parse(std::string_view text) { return CallArgument{std::string(text)}; }
    const std::string& ToText() const { return text; }
};

// Calls an operation at a moment of a clip. In all paths an empty one means the object that the clip plays on.
struct Notice {
    float time = 0; // seconds; after the clip's end means at its end
    std::string object;
    std::string method;    // of one of the object's components; "Door.Open" names its class too
    CallArgument argument; // if it takes one

    // Throws when the object has no such operation or the argument does not fit.
    WiredCall For(const SceneObject& target) const;

    static void Describe(TypeBuilder<Notice>& type);
};

// Moves a value along curves.
struct ValueTrack {
    std::string object;
    // A described field, as in "Light.intensity" or "Transform.localPosition.y", a value of the renderer's material, as
    // in "MeshRenderer._Alpha", "Light.enabled", or "active" for the object itself.
    std::string value;
    // One for each number of the value, or one for all. Turns are given in degrees about x, y and z.
    std::vector<Curve> curves;
    std::string parameter; // of an animator, from which the curves are read in place of the time

    static void Describe(TypeBuilder<ValueTrack>& type);
};

// What happens within some time on an object and those below it.
struct Clip {
    float length = 1; // seconds
    bool isLooping = false;
    std::vector<ValueTrack> values;
    std::vector<Notice> notices;

    // The notices after one moment and up to another, in their order. A looping clip's time goes on growing.
    std::vector<const Notice*> NoticesBetween(double after, double upTo) const;

    static void Describe(TypeBuilder<Clip>& type);
};

} // namespace engine
