#pragma once

#include <string>
#include <vector>

#include "engine/async/task.h"
#include "engine/events/callback.h"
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

    static void Describe(TypeBuilder<DataAsset>& type);
};

// Holds a data asset. T may be an interface that the asset implements.
template <class T>
class Asset {
public:
    Asset() = default;
    Asset(std::nullptr_t) {}
    explicit Asset(T* asset) : asset(asset) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Asset(const Asset<U>& other) : asset(other.Get()) {}

    T* Get() const { return asset; }
    explicit operator bool() const { return asset != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!asset) throw NullReference("an asset field");
        return *asset;
    }
    template <class U>
    Asset<U> As() const {
        return Asset<U>(dynamic_cast<U*>(asset));
    }

    template <class U>
    bool operator==(const Asset<U>& other) const {
        return asset == other.Get();
    }
    bool operator==(std::nullptr_t) const { return !asset; }

private:
    T* asset = nullptr;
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

// All assets are read when the engine starts, in the order of their addresses. Loads on request still answer in a
// later frame, never inside the call.
class Assets {
public:
    // Reads everything below the folder. What is wrong is logged with file, line and field, and its default stands in.
    static void ReadAll(const std::string& folder);
    static const std::string& Folder();
    // Lets files with another ending than .json be assets, such as ".png". read makes the asset from the file's bytes,
    // or returns nullptr after logging why it can't.
    using Importer = DataAsset* (*)(const std::string& address, const std::vector<std::uint8_t>& bytes);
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

    template <class T>
    static Task<Asset<T>> Load(AssetReference<T> reference) {
        co_await NextLoads();
        co_return Get<T>(reference.address);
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
    template <class T>
    static Task<std::vector<Asset<T>>> LoadLabelled(std::string label) {
        co_await NextLoads();
        co_return GetLabelled<T>(label);
    }

    // Everything is forgotten, when the engine stops.
    static void Clear();
    // Finishes the loads that were asked for before this frame: the frame's step.
    static void RunLoads();

private:
    static Task<void> NextLoads();
    static const std::vector<DataAsset*>& FindLabelled(std::string_view label);
    static void LogMissing(std::string_view address, const DataAsset* found);

    template <class T>
    static Task<void> LoadInto(AssetReference<T> reference, AssetLoaded<T> completed) {
        co_await NextLoads();
        completed(Get<T>(reference.address));
    }
};

} // namespace engine
