#pragma once

#include <memory>
#include <vector>

#include "engine/objects/scene_object.h"
#include "engine/reflection/json_reader.h"

namespace engine {

// Reads fields that refer to assets by address and, in scenes and templates, to other objects by path. As in folders,
// "/Harbour/Lamp" starts at the top of the scene or template, "Lamp" and "./Lamp" are below the object that the field
// belongs to, ".." is the object above it, "." itself. A field takes the first component there that is of its class.
class LinkReader final : public JsonReader {
public:
    using JsonReader::JsonReader;

    using Roots = std::vector<std::unique_ptr<SceneObject>>;
    // The objects that the file may refer to, and the one whose fields are read next.
    const Roots* roots = nullptr;
    SceneObject* place = nullptr;

private:
    bool ReadLink(const ValueType& type, void* value, const JsonValue& json) override;
    bool ReadAsset(const ValueType& type, void* value, const JsonValue& json);
    bool ReadReference(const ValueType& type, void* value, const JsonValue& json);
    bool ReadCalls(const ValueType& type, void* event, const JsonValue& json);
    void ReadCall(const ValueType& type, AnyEvent& event, const JsonValue& json);
    SceneObject* FindObject(const JsonValue& path);
};

} // namespace engine
