#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/assets/link_reader.h"

namespace engine {

class ContentReader;

// Builds the objects of a scene or template file. They never live themselves but are copied into scenes.
class ObjectReader {
public:
    ObjectReader(LinkReader& reader, ContentReader& content) : reader(reader), content(content) {}

    std::unique_ptr<SceneObject> ReadTemplate(const JsonValue& json);
    LinkReader::Roots ReadScene(const JsonValue& json);

private:
    void Make(const JsonValue& json, SceneObject* parent);
    const SceneObject* ReadSource(const JsonValue& json);
    const TypeInfo& TransformFor(const JsonValue& json, const SceneObject* parent);
    void ReadObject(const JsonValue& json, SceneObject& object);
    void ReadPlace(const JsonValue& json, SceneObject& object);
    void ReadComponents(const JsonValue& json, SceneObject& object);
    void ReadChildren(const JsonValue& json, SceneObject& object);
    void ReadFields();

    LinkReader& reader;
    ContentReader& content;
    LinkReader::Roots roots;
    std::vector<std::pair<Component*, const JsonValue*>> unread; // whose fields wait until all objects are there
};

} // namespace engine
