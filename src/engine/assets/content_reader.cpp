/*
 * Turns a content folder into assets in several passes. Importers first make assets from the files
 * with their endings; then each .json file makes an asset or joins the imported one at its
 * address. Fields are read after that, when links can find assets from anywhere in the folder. An
 * entry goes from MADE through BEING_READ to READ, which lets a template be completed early on
 * request and shows when it is asked for during its own reading.
 */
#include "engine/assets/content_reader.h"

#include <algorithm>
#include <filesystem>

#include "engine/assets/layer_names.h"
#include "engine/assets/link_reader.h"
#include "engine/assets/object_reader.h"
#include "engine/assets/object_template.h"
#include "engine/assets/scene_content.h"
#include "engine/console/log.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/files.h"

namespace engine {
namespace {

struct ContentFile {
    std::string address;
    std::string path;
    std::string ending;
    // Compares the address first, then path and ending, so that sorted files stand by address.
    auto operator<=>(const ContentFile&) const = default;
};

std::vector<ContentFile> FilesBelow(const std::filesystem::path& folder) {
    std::vector<ContentFile> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        // "items/sword.json" below the folder becomes "items/sword", with forward slashes on all
        // platforms. Just the last ending goes: "a.b.png" becomes "a.b".
        auto address = entry.path().lexically_relative(folder).replace_extension();
        files.push_back({address.generic_string(), entry.path().generic_string(), entry.path().extension().string()});
    }
    // The directory iterator promises no order; sorting makes the order of reading the same
    // everywhere.
    std::sort(files.begin(), files.end());
    return files;
}

} // namespace

void ContentReader::Read(const std::string& folder) {
    if (!std::filesystem::is_directory(folder)) return Log::Error("There is no content folder " + folder);
    const auto files = FilesBelow(folder);
    // Has to come before the .json files, because MakeOrFind looks for the imported asset whose
    // fields such a file sets.
    for (const ContentFile& file : files) {
        const auto importer = importers.find(file.ending);
        if (importer == importers.end()) continue;
        Guarded("Content is left out", [&] { Import(file.path, file.address, importer->second); });
    }
    for (const ContentFile& file : files) {
        if (file.ending != ".json") continue;
        Guarded("Content is left out", [&] { Make(file.path, file.address); });
    }
    for (Entry& entry : entries) {
        if (dynamic_cast<LayerNames*>(entry.asset)) Complete(entry); // objects and masks name layers
    }
    // Entries that were completed before, as layer names or on request, return at once.
    for (Entry& entry : entries) Complete(entry);
}

void ContentReader::Import(const std::string& file, const std::string& address, Assets::Importer importer) {
    // The ending is not part of the address, so two imported files "hero.jpg" and "hero.png"
    // collide; the first in order stays.
    if (Assets::Find(address)) return Log::Error(file + ": another file has this address too");
    std::unique_ptr<DataAsset> asset(importer(address, FileContent(file).Bytes()));
    if (asset) Assets::Add(address, std::move(asset));
}

void ContentReader::Make(const std::string& file, const std::string& address) {
    LinkReader reader(file);
    try {
        JsonValue json = ParseJson(FileContent(file).Text());
        if (!reader.Expect(JsonValue::RECORD, json)) return;
        DataAsset* asset = MakeOrFind(address, json, reader);
        if (!asset) return;
        entries.push_back({.file = file, .json = std::move(json), .asset = asset});
        // Reads from the entry, since json has been moved into it.
        ReadLabels(entries.back());
    } catch (const UnreadableJson& error) {
        // Complain takes the line from a JSON value; parsing gave none, so an empty one carries
        // the error's line.
        JsonValue place;
        place.line = error.line;
        reader.Complain(place, error.what());
    }
}

DataAsset* ContentReader::MakeOrFind(const std::string& address, const JsonValue& json, JsonReader& reader) {
    const TypeInfo* type = reader.ReadClass(json, TypeInfoOf<DataAsset>());
    if (!type) return nullptr;
    if (DataAsset* imported = Assets::Find(address)) {
        // The class must be exactly the same; a derived or base class is refused.
        if (typeid(*imported) == type->id) return imported;
        reader.Complain(json, "another asset has this address too, and is no " + type->name);
        return nullptr;
    }
    std::unique_ptr<DataAsset> made(dynamic_cast<DataAsset*>(type->makeTrackable()));
    // Stays valid after the move, because the registry keeps the same object.
    DataAsset* asset = made.get();
    Assets::Add(address, std::move(made));
    return asset;
}

// Labels belong to the registry and not to the asset's fields, which is why Complete passes over
// them.
void ContentReader::ReadLabels(const Entry& entry) {
    const JsonValue* json = entry.json.Find("labels");
    std::vector<std::string> labels;
    if (json) LinkReader(entry.file).Read(ValueTypeOf<std::vector<std::string>>(), &labels, *json);
    for (const std::string& label : labels) Assets::AddLabel(label, *entry.asset);
}

bool ContentReader::Complete(const ObjectTemplate& source) {
    const auto entry =
        std::find_if(entries.begin(), entries.end(), [&](const Entry& one) { return one.asset == &source; });
    // Without an entry there is no JSON waiting for this template, so it counts as complete.
    if (entry == entries.end()) return true;
    if (entry->state == MADE) Complete(*entry);
    // If A holds B and B holds A, completing A leads to B and back to A, which is still
    // BEING_READ: the answer is false.
    return entry->state == READ;
}

// Can be entered again for other entries while one is being read. The list must not grow
// meanwhile, as references to its elements are in use.
void ContentReader::Complete(Entry& entry) {
    if (entry.state != MADE) return;
    // Set before anything is read, so that a request from within finds it and does not start over.
    entry.state = BEING_READ;
    LinkReader reader(entry.file);
    if (auto* source = dynamic_cast<ObjectTemplate*>(entry.asset)) {
        source->SetPrototype(ObjectReader(reader, *this).ReadTemplate(entry.json));
    } else if (auto* scene = dynamic_cast<SceneContent*>(entry.asset)) {
        scene->objects = ObjectReader(reader, *this).ReadScene(entry.json);
    } else {
        const TypeInfo& type = Types::Get(typeid(*entry.asset));
        reader.ReadFields(type, type.fromTrackable(entry.asset), entry.json, {"type", "labels"});
    }
    entry.json = {};
    // Called once the fields are there, as classes such as LayerNames put them to use in it.
    entry.asset->OnRead();
    entry.state = READ;
}

} // namespace engine
