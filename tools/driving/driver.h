#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "driving/recording.h"
#include "engine/engine.h"
#include "engine/input/control.h"
#include "engine/math/vectors.h"
#include "engine/objects/scene_object.h"

namespace driving {

// Runs the real game without a screen, on a clock of its own, and obeys lines such as "press Space 0.5", "frames 60"
// and "get Boat.speed". New games begin in the harbour, without their opening scenes, until "intro on". Time passes
// only in "frames" and "until", and in "click" and "tap" while the hand does it.
class Driver {
public:
    Driver(const engine::EngineOptions& options, std::optional<std::uint64_t> seed);
    Driver(const Driver&) = delete;
    ~Driver();

    // Answers without a line end at the close. Throws std::runtime_error when the line can't be obeyed.
    std::string Obey(std::string_view line);

private:
    class Words;
    struct Command;
    static const std::map<std::string_view, Command>& Commands();

    std::string Help(Words& words);
    std::string Frames(Words& words);
    std::string Until(Words& words);
    std::string Press(Words& words);
    std::string Release(Words& words);
    std::string Hover(Words& words);
    std::string Click(Words& words);
    std::string Tap(Words& words);
    std::string Pointer(Words& words);
    std::string Touch(Words& words);
    std::string Resize(Words& words);
    std::string Minimise(Words& words);
    std::string Close(Words& words);
    std::string Put(Words& words);
    std::string Intro(Words& words);
    std::string Console(Words& words);
    std::string Get(Words& words);
    std::string Tree(Words& words);
    std::string Log(Words& words);
    std::string Shot(Words& words);
    std::string Record(Words& words);

    void RunFrame(int length = 1); // in sixtieths of a second
    void RunFrames(int count);
    int RunNext(int passed, int count);
    engine::Vector2 AimAt(const engine::Ref<engine::SceneObject>& object, bool withMouse);

    std::map<engine::Control, int> framesHeld; // how much longer a press goes on
    std::uint64_t logPlace = 0;
    std::optional<Recording> recording;
};

} // namespace driving
