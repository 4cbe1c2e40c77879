/*
 * Gives the tests a few small components whose effects can be worked out by hand. Describe tells
 * the reflection which fields the content and the commands can reach, and AddTypes has to run
 * before a scene with these classes is read. Turntable and Sledge change their transforms frame by
 * frame, while Logbook carries the sledge's place and a count of runs from one game to the next by
 * way of an Entry in a file.
 */
#pragma once

#include <filesystem>
#include <span>

#include "engine/input/devices.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/stream.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/application.h"
#include "engine/services/files.h"

// The components of the scene in tests/content/workshop.
namespace workshop {

using namespace engine;

// Turns.
class Turntable final : public Component {
public:
    float degreesPerSecond = 90;

    static void Describe(TypeBuilder<Turntable>& type) {
        type.Base<Component>();
        type.Fields<&Turntable::degreesPerSecond>();
    }

private:
    void OnFrame() override {
        // Scaled by the length of the frame, so the speed doesn't depend on the frame rate: at 90
        // degrees per second a frame of 0.1 seconds turns it by 9.
        transform->SetLocalEulerAngles(transform->LocalEulerAngles() + up * degreesPerSecond * Time::delta);
    }
};

// Goes to the right as long as the key is held.
class Sledge final : public Component {
public:
    float metresPerSecond = 1;
    Control key;

    static void Describe(TypeBuilder<Sledge>& type) {
        type.Base<Component>();
        type.Fields<&Sledge::metresPerSecond, &Sledge::key>();
    }

private:
    void OnFrame() override {
        // The key is asked for anew in each frame, so the sledge stops in the first frame that
        // finds it released.
        if (Devices::IsPressed(key)) transform->SetPosition(Position() + right * metresPerSecond * Time::delta);
    }
};

struct Entry {
    float place = 0;
    Dictionary<std::string, int> visits;

    static void Describe(TypeBuilder<Entry>& type) {
        type.Saveable();
        type.Fields<&Entry::place, &Entry::visits>();
    }
};

// Writes down where the sledge is when the game ends, and puts it there when the next one begins.
class Logbook final : public Component {
public:
    Ref<Sledge> sledge;
    Shared<Entry> entry;

    static void Describe(TypeBuilder<Logbook>& type) {
        type.Base<Component>();
        type.Fields<&Logbook::sledge, &Logbook::entry>();
    }

private:
    static std::filesystem::path File() { return std::filesystem::path(Application::DataFolder()) / "logbook"; }

    void OnCreated() override {
        const auto saved = ReadFile(File());
        // In the first run there is no file, and a new Entry with place 0 and no visits takes its
        // place. The count then becomes 1 and the sledge goes to the origin.
        entry = saved ? Read(*saved) : MakeShared<Entry>();
        ++entry->visits["bench 1.5"];
        // This replaces the position from the scene, with y and z set to 0. The content has to set
        // sledge, as it is used here without a check.
        sledge->transform->SetPosition(right * entry->place);
    }
    void OnApplicationQuit() override {
        // Only x is kept, which is enough because the sledge moves along right.
        entry->place = sledge->Position().x;
        const auto bytes = WriteStream(TypeInfoOf<Entry>(), entry.Get());
        ReplaceFile(File(), {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    }
    static Shared<Entry> Read(const std::string& text) {
        const std::span bytes(reinterpret_cast<const std::uint8_t*>(text.data()), text.size());
        // The cast is sound because ReadStream was given the type information of Entry, the same
        // type it is cast to.
        return Shared<Entry>(std::static_pointer_cast<Entry>(ReadStream(TypeInfoOf<Entry>(), bytes)));
    }
};

inline void AddTypes() {
    Types::Add<Turntable>();
    Types::Add<Sledge>();
    Types::Add<Logbook>();
    Types::Add<Entry>();
}

} // namespace workshop
