/*
 * Keeps the registry of assets: a map by address that owns them, and lists by label that point
 * into it. ContentReader fills both during ReadAll, and Add also takes assets that have no file. A
 * load on request finds its asset in memory, so Await just queues a task with the first frame in
 * which it may finish, and RunLoads finishes those that are due. Clear leaves the folder and the
 * importers as they are.
 */
#include "engine/assets/asset.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "engine/assets/content_reader.h"
#include "engine/console/log.h"
#include "engine/objects/time.h"
#include "engine/reflection/copier.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

struct PendingLoad {
    std::string what;
    std::uint64_t firstFrame;
    TaskSource<bool> source;
};

std::string contentFolder;
// Ordered, so All gives the assets by address. The transparent std::less<> lets Find search with a
// string_view without making a string.
std::map<std::string, std::unique_ptr<DataAsset>, std::less<>> assets;
std::unordered_map<std::string, std::vector<DataAsset*>> byLabel;
std::vector<PendingLoad> pendingLoads;

LoadTrouble TroubleOf(const std::string& what) {
    const auto found = Assets::troubles.find(what);
    return found == Assets::troubles.end() ? LoadTrouble() : found->second;
}

} // namespace

void DataAsset::Describe(TypeBuilder<DataAsset>& type) {
    type.Property<&DataAsset::name>("name");
    type.Property<&DataAsset::address>("address");
}

void Assets::ReadAll(const std::string& folder) {
    contentFolder = folder;
    ContentReader().Read(folder);
}

const std::string& Assets::Folder() { return contentFolder; }

void Assets::AddImporter(std::string ending, Importer read) { ContentReader::importers[std::move(ending)] = read; }

void Assets::Add(std::string address, std::unique_ptr<DataAsset> asset) {
    // "items/sword" gets the name "sword". Without a slash rfind gives npos, and npos + 1 is 0, so
    // the whole address is the name.
    asset->name = address.substr(address.rfind('/') + 1);
    asset->address = address;
    const auto [place, isNew] = assets.emplace(std::move(address), std::move(asset));
    if (!isNew) throw std::logic_error("there are two assets " + place->first);
}

void Assets::AddLabel(const std::string& label, DataAsset& asset) { byLabel[label].push_back(&asset); }

DataAsset* Assets::Find(std::string_view address) {
    const auto found = assets.find(address);
    return found == assets.end() ? nullptr : found->second.get();
}

std::vector<DataAsset*> Assets::All() {
    std::vector<DataAsset*> all;
    for (const auto& [address, asset] : assets) all.push_back(asset.get());
    return all;
}

const std::vector<DataAsset*>& Assets::FindLabelled(std::string_view label) {
    // A list that outlives the call, because a reference to it is returned.
    static const std::vector<DataAsset*> none;
    const auto found = byLabel.find(std::string(label));
    return found == byLabel.end() ? none : found->second;
}

void Assets::LogMissing(std::string_view address, const DataAsset* found) {
    Log::Error("The asset \"" + std::string(address) + (found ? "\" is of another class" : "\" does not exist"));
}

std::shared_ptr<DataAsset> Assets::Copy(const DataAsset& source) {
    // typeid looks up the asset's real class, so the fields of derived classes are copied too.
    const TypeInfo& type = Types::Get(typeid(source));
    const auto record = Copier(Copier::ALL).CopyRecord(type, WholeObject(&source));
    auto* copy = static_cast<DataAsset*>(type.Upcast(record.get(), TypeInfoOf<DataAsset>()));
    copy->name = source.name;
    copy->address = source.address;
    copy->OnRead();
    // Shares the ownership of the whole record but points to its DataAsset part, which may lie at
    // another address.
    return {record, copy};
}

Task<bool> Assets::Await(std::string what) {
    const auto late = static_cast<std::uint64_t>(TroubleOf(what).framesLate);
    // Asked for in frame 10, a load is due in frame 11, or in 13 when framesLate is 2.
    pendingLoads.push_back({what, Time::frame + 1 + late, {}});
    return pendingLoads.back().source.GetTask();
}

void Assets::RunLoads() {
    const auto isLater = [](const PendingLoad& load) { return load.firstFrame > Time::frame; };
    const auto later = std::stable_partition(pendingLoads.begin(), pendingLoads.end(), std::not_fn(isLater));
    // The due loads leave the list before one is finished, since a task that goes on may ask for
    // another load and make the list grow. Those due finish in the order in which they were asked
    // for.
    std::vector<PendingLoad> due(std::make_move_iterator(pendingLoads.begin()), std::make_move_iterator(later));
    pendingLoads.erase(pendingLoads.begin(), later);
    for (PendingLoad& load : due) {
        // Looked up now and not when the load was asked for, unlike the delay.
        const bool fails = TroubleOf(load.what).fails;
        if (fails) Log::Error("\"" + load.what + "\" can't be loaded");
        load.source.Finish(!fails);
    }
}

void Assets::Clear() {
    pendingLoads.clear();
    troubles.clear();
    byLabel.clear();
    assets.clear();
}

} // namespace engine
