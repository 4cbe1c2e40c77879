#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

// Writes down which callbacks it gets, as "name.Callback ", and then does what the test wants of it there.
class Recorder : public engine::Component {
public:
    std::map<std::string, std::function<void()>> reactions;

    // Of all recorders, since the last call. Callbacks are left out when their name does not contain only.
    static std::string Take(const std::string& only = "") {
        std::string taken;
        for (const std::string& call : heard) {
            if (call.find(only) != call.npos) taken += call + " ";
        }
        heard.clear();
        return taken;
    }
    static void Write(std::string call) { heard.push_back(std::move(call)); }

    static void Describe(engine::TypeBuilder<Recorder>& type) { type.Base<engine::Component>(); }

private:
    static inline std::vector<std::string> heard;

    void Hear(const std::string& callback) {
        Write(Name() + "." + callback);
        const auto found = reactions.find(callback);
        if (found == reactions.end()) return;
        const auto reaction = found->second; // it may take itself away
        reaction();
    }
    void OnCreated() override { Hear("Created"); }
    void OnEnabled() override { Hear("Enabled"); }
    void OnFirstFrame() override { Hear("FirstFrame"); }
    void OnFrame() override { Hear("Frame"); }
    void OnLateFrame() override { Hear("LateFrame"); }
    void OnFixedStep() override { Hear("FixedStep"); }
    void OnDisabled() override { Hear("Disabled"); }
    void OnDestroyed() override { Hear("Destroyed"); }
};

// Comes before other recorders.
class EarlyRecorder final : public Recorder {
public:
    static constexpr int order = -100;
    static void Describe(engine::TypeBuilder<EarlyRecorder>& type) { type.Base<Recorder>(); }
};
