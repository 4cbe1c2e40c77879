#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/reflection/json.h"

namespace engine {

class JsonReader;
class ObjectTemplate;

// Makes the assets of a content folder. First all are made, then their fields are read, so that they can refer to each
// other in circles.
class ContentReader {
public:
    static inline std::map<std::string, Assets::Importer> importers; // by the file's ending

    void Read(const std::string& folder);
    // Reads the template's objects now if that has not been done yet. False when they are just being read: then the
    // template lies within itself.
    bool Complete(const ObjectTemplate& source);

private:
    enum State { MADE, BEING_READ, READ };
    struct Entry {
        std::string file;
        JsonValue json;
        DataAsset* asset;
        State state = MADE;
    };

    void Import(const std::string& file, const std::string& address, Assets::Importer importer);
    void Make(const std::string& file, const std::string& address);
    DataAsset* MakeOrFind(const std::string& address, const JsonValue& json, JsonReader& reader);
    void ReadLabels(const Entry& entry);
    void Complete(Entry& entry);

    std::vector<Entry> entries; // by address
};

} // namespace engine
