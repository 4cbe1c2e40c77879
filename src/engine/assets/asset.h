#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/async/task.h"
#include "engine/events/callback.h"
#include "engine/math/dictionary.h"
#include "engine/objects/trackable.h"

namespace engine {

template <class T>
class TypeBuilder;

// Content that is read from a file: item definitions, configurations, and also pictures, sounds and templates. There
// is one instance of each, kept for the whole run.
class DataAsset : public Trackable {
public:
    std::string name;    // the file's, without folders and ending
    std::string address; // the file's path below the content folder, without ending

    // Its fields have been read or copied; those of other assets may follow later.
    virtual void OnRead() {}

    static void Describe(TypeBuilder<DataAsset>& type);

protected:
    DataAsset() = default;
};

// Holds a data asset. T may be an interface that the asset implements. A copy that was made of an asset lives as long
// as somebody holds it.
template <class T>
class Asset {
public:
    Asset() = default;
    Asset(std::nullptr_t) {}
    explicit Asset(T* asset) : asset(OwnerOf(asset), asset) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Asset(const Asset<U>& other)
        : asset(other.asset, static_cast<T*>(other.Get())) {}

    T* Get() const { return static_cast<T*>(asset.get()); }
    explicit operator bool() const { return asset != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!asset) NullReference::Throw("an asset field");
        return *Get();
    }
    template <class U>
    Asset<U> As() const {
        return Asset<U>(dynamic_cast<U*>(Get()));
    }

    template <class U>
    bool operator==(const Asset<U>& other) const {
        return Get() == other.Get();
    }
    bool operator==(std::nullptr_t) const { return !asset; }

private:
    template <class U>
    friend class Asset;

    // None for those that the registry owns.
    static std::shared_ptr<Trackable> OwnerOf(T* asset) {
        auto* owned = dynamic_cast<Trackable*>(asset);
        return owned ? owned->weak_from_this().lock() : nullptr;
    }

    std::shared_ptr<void> asset; // its address is that of the T
};

// Dictionaries can have assets as keys; content then writes their addresses.
template <class T>
struct KeyHash<Asset<T>> {
    std::size_t operator()(const Asset<T>& asset) const { return std::hash<T*>()(asset.Get()); }
};

// What a load by address says: the asset, or none when it does not exist or is of another class.
template <class T>
using AssetLoaded = Callback<Asset<T>>;

// The address of an asset that is loaded on request.
template <class T>
class AssetReference {
public:
    std::string address;

    bool IsSet() const { return !address.empty(); }
    bool operator==(const AssetReference&) const = default;
};

// Lets a test decide how a load goes.
struct LoadTrouble {
    int framesLate = 0;
    bool fails = false;
};

// All assets are read when the engine starts, in the order of their addresses. Loads on request still answer in a
// later frame, never inside the call.
class Assets {
public:
    // Reads everything below the folder. What is wrong is logged with file, line and field, and its default stands in.
    static void ReadAll(const std::string& folder);
    static const std::string& Folder();
    // Lets files with another ending than .json be assets, such as ".png". read makes the asset from the file's bytes,
    // or returns nullptr after logging why it can't. A .json file with the same address may set the asset's fields.
    using Importer = DataAsset* (*)(const std::string& address, std::span<const std::uint8_t> bytes);
    static void AddImporter(std::string ending, Importer read);
    // Adds an asset that no file describes. The registry owns it from now on.
    static void Add(std::string address, std::unique_ptr<DataAsset> asset);

    // At once. Empty, with an error in the log, when there is none of the class.
    template <class T>
    static Asset<T> Get(std::string_view address) {
        DataAsset* found = Find(address);
        Asset<T> asset(dynamic_cast<T*>(found));
        if (!asset) LogMissing(address, found);
        return asset;
    }
    template <class T>
    static Asset<T> Get(const AssetReference<T>& reference) {
        return Get<T>(reference.address);
    }
    static DataAsset* Find(std::string_view address);

    // A copy with values of its own: the described fields of the asset, and the rest at its defaults.
    template <class T>
    static Asset<T> CopyOf(const Asset<T>& source) {
        const auto copy = Copy(dynamic_cast<const DataAsset&>(*source));
        return Asset<T>(dynamic_cast<T*>(copy.get()));
    }

    template <class T>
    static Task<Asset<T>> Load(AssetReference<T> reference) {
        const bool isLoaded = co_await Await(reference.address);
        co_return isLoaded ? Get<T>(reference.address) : Asset<T>();
    }
    template <class T>
    static void Load(AssetReference<T> reference, AssetLoaded<T> completed) {
        LoadInto(std::move(reference), std::move(completed));
    }

    // All assets of the class with the label, by address. An unused label gives an empty list.
    template <class T>
    static std::vector<Asset<T>> GetLabelled(std::string_view label) {
        std::vector<Asset<T>> assets;
        for (DataAsset* asset : FindLabelled(label)) {
            if (auto* match = dynamic_cast<T*>(asset)) assets.emplace_back(match);
        }
        return assets;
    }
    // All assets of the class, by address.
    template <class T>
    static std::vector<Asset<T>> GetAll() {
        std::vector<Asset<T>> found;
        for (DataAsset* asset : All()) {
            if (auto* match = dynamic_cast<T*>(asset)) found.emplace_back(match);
        }
        return found;
    }
    // Throws when they can't be loaded.
    template <class T>
    static Task<std::vector<Asset<T>>> LoadLabelled(std::string label) {
        const bool areLoaded = co_await Await(label);
        if (!areLoaded) throw std::runtime_error("The assets labelled " + label + " can't be loaded");
        co_return GetLabelled<T>(label);
    }

    // By address or label.
    static inline std::map<std::string, LoadTrouble> troubles;

    // Everything is forgotten, when the engine stops.
    static void Clear();
    // Finishes the loads that were asked for before this frame: the frame's step.
    static void RunLoads();

private:
    friend class ContentReader;

    static void AddLabel(const std::string& label, DataAsset& asset);
    // Until the load of an address or a label is over. False when it failed, which is logged.
    static Task<bool> Await(std::string what);
    static std::shared_ptr<DataAsset> Copy(const DataAsset& source);
    static std::vector<DataAsset*> All();
    static const std::vector<DataAsset*>& FindLabelled(std::string_view label);
    static void LogMissing(std::string_view address, const DataAsset* found);

    template <class T>
    static Task<void> LoadInto(AssetReference<T> reference, AssetLoaded<T> completed) {
        const Asset<T> asset = co_await Load(std::move(reference));
        completed(asset);
    }
};

} // namespace engine
