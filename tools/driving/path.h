#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/reflection/type_info.h"

namespace engine {
class SceneObject;
}

namespace driving {

// Something in the running game that a path leads to. "Lamp.brightness" begins with the first live component of a
// class, "/Harbour/Lamp.Light.colour.r" with an object, "'Load game'" with the text that the screen shows; from there
// it goes on through described fields, properties, a list's "[2]", which is a child of an object, and a dictionary's
// keys. What lies on a canvas can be asked for "canBeClicked".
class Place {
public:
    // Throws when there is no such place now.
    static Place Find(std::string_view path);

    std::string Json() const;
    // The one that the path leads to, or whose component it is.
    engine::SceneObject& Object() const;

private:
    static Place Begin(std::string_view& path);
    static Place Of(const engine::TypeInfo& record, void* address);
    static Place Of(engine::SceneObject& object);
    static Place Of(engine::Trackable* target);

    Place Next(const std::string& name) const;
    Place Inside() const;
    Place Member(const std::string& name) const;
    Place Element(const std::string& name) const;

    // Either a described record or another value.
    const engine::TypeInfo* record = nullptr;
    const engine::ValueType* type = nullptr;
    void* address = nullptr;
    engine::SceneObject* object = nullptr; // that the record tells of
    engine::SceneObject* owner = nullptr;  // the same, or that of the component
    std::shared_ptr<void> kept;            // a property's value
};

// A path that leads to the object, also when neighbours have the same name.
std::string PathTo(const engine::SceneObject& object);

} // namespace driving
