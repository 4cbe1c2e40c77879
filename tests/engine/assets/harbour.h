/*
 * Gives the tests a handful of data assets and components whose described fields and methods can
 * be set and wired from content. AddTypes has to run before such content is read, because records
 * name their class by type. Lamp and Keeper write their life events into the shared diary, and the
 * tests read the order of creation from it.
 */
#pragma once

#include "engine/assets/object_template.h"
#include "engine/events/event.h"
#include "engine/objects/layers.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"

// The classes that the content in tests/content/harbour is made of.
namespace harbour {

using namespace engine;

class Fish final : public DataAsset {
public:
    float weight = 1;
    Asset<Fish> eats;
    AssetReference<ObjectTemplate> model;
    // Left out of Describe, so records can't set it and copies begin at 0.
    int timesCaught = 0;

    static void Describe(TypeBuilder<Fish>& type) {
        type.Base<DataAsset>();
        type.Fields<&Fish::weight, &Fish::eats, &Fish::model>();
    }
};

class Note final : public DataAsset {
public:
    // Filled by Import from the bytes of the .txt file; only author can be set by a record.
    std::string text;
    std::string author;

    static void Describe(TypeBuilder<Note>& type) {
        type.Base<DataAsset>();
        type.Fields<&Note::author>();
    }
    // Copies the bytes, so they need not outlive the call. The new Note is handed over as a bare
    // pointer and not deleted here.
    static DataAsset* Import(const std::string&, std::span<const std::uint8_t> bytes) {
        auto* note = new Note();
        note->text.assign(bytes.begin(), bytes.end());
        return note;
    }
};

// What the components did, in order.
inline std::vector<std::string> diary;

class Lamp final : public Component {
public:
    float brightness = 1;
    // Typed as the base class, so any component fits. The tests expect the transform of the bulb's
    // object here.
    Ref<Component> bulb;
    LayerMask sees;

    void SetBrightness(float newBrightness) { brightness = newBrightness; }

    static void Describe(TypeBuilder<Lamp>& type) {
        type.Base<Component>();
        type.Fields<&Lamp::brightness, &Lamp::bulb, &Lamp::sees>();
        type.Method<&Lamp::SetBrightness>("SetBrightness");
    }

private:
    void OnCreated() override { diary.push_back("created " + Name()); }
    void OnEnabled() override { diary.push_back("enabled " + Name()); }
    void OnFirstFrame() override { diary.push_back("first frame " + Name()); }
    void OnDisabled() override { diary.push_back("disabled " + Name()); }
};

class Bulb final : public Component {
public:
    Ref<Lamp> lamp;
    Event<int> broken;
    int timesBroken = 0;

    void Count() { ++timesBroken; }

    static void Describe(TypeBuilder<Bulb>& type) {
        type.Base<Component>();
        type.Fields<&Bulb::lamp, &Bulb::broken>();
        type.Method<&Bulb::Count>("Count");
    }
};

class Keeper final : public Component {
public:
    // The scene test expects the keeper's entry ahead of those of the lamps, which declare no
    // order.
    static constexpr int order = -5;

    std::vector<Ref<Lamp>> lamps;
    Ref<Bulb> bulb;

    static void Describe(TypeBuilder<Keeper>& type) {
        type.Base<Component>();
        type.Fields<&Keeper::lamps, &Keeper::bulb>();
    }

private:
    void OnCreated() override {
        // Needs at least two lamps, already wired; at() throws otherwise.
        diary.push_back("keeper of " + lamps.at(1)->Name());
        // Cat is made only if the scene can be found while its components are still being created.
        if (Scenes::Find("pier")) SceneObject::Make("Cat");
    }
};

inline void AddTypes() {
    Types::Add<Fish>();
    Types::Add<Note>();
    Types::Add<Lamp>();
    Types::Add<Bulb>();
    Types::Add<Keeper>();
    Assets::AddImporter(".txt", &Note::Import);
}

} // namespace harbour
