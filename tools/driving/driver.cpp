/*
 * Plays the game from lines of text. Obey looks up a line's first word in Commands and calls the
 * method found there, whose answer, or std::runtime_error, goes back to the caller. Commands for
 * input set values of the devices, which the game meets when a frame runs. The frames of commands
 * go through RunFrame, which also lets go of controls whose time is up and feeds the recording.
 * Clicks and taps first follow their target with AimAt.
 */
#include "driving/driver.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <glm/geometric.hpp>
#include <stdexcept>

#include "boat/player.h"
#include "core/game_manager.h"
#include "driving/aim.h"
#include "driving/condition.h"
#include "driving/path.h"
#include "driving/tree.h"
#include "engine/assets/asset.h"
#include "engine/canvas/event_system.h"
#include "engine/console/console.h"
#include "engine/input/control_table.h"
#include "engine/input/cursor.h"
#include "engine/input/devices.h"
#include "engine/math/random.h"
#include "engine/objects/frame.h"
#include "engine/objects/transform.h"
#include "engine/render/drawing.h"
#include "engine/render/screen.h"
#include "engine/services/application.h"
#include "game.h"
#include "saves/save_data_template.h"

using namespace engine;

namespace driving {
namespace {

constexpr double frameSeconds = 1 / 60.0;
constexpr int framesOfAClick = 4; // from the press to the release
constexpr int shortestLook = 6;   // from the pointer's arrival to the press: nobody is faster
constexpr int longestLook = 120;  // at something that doesn't lie still

constexpr const char* notes = R"(
X and Y count pixels from the lower left corner. A CONTROL is a key or button such as W or Mouse.Left; any other name
lists them. A PATH is one of these, its blanks written as they are:
  'New game'                   what the screen says
  /Screen/Cargo Panel          an object, as "tree" names it
  Player.transform.position    from the first component of a class on
  /Camera.transform.position   from an object on)";

// At least one frame, however short the time: 0.5 seconds are 30, and 0.001 rounds to 0 and
// becomes 1.
int FramesIn(double seconds) { return std::max(1, static_cast<int>(std::lround(seconds / frameSeconds))); }

// Nothing while it is out of sight.
std::optional<Vector2> MiddleIfSeen(const SceneObject& object) {
    try {
        return MiddleOf(object);
    } catch (const std::runtime_error&) {
        return std::nullopt;
    }
}

std::string Trimmed(std::string_view text) {
    // The carriage return is among the blanks, so lines that end in one work too.
    const auto first = text.find_first_not_of(" \t\r");
    if (first == std::string_view::npos) return "";
    return std::string(text.substr(first, text.find_last_not_of(" \t\r") - first + 1));
}

// Whether new games begin with their opening scenes.
void SetIntro(bool isShown) {
    for (const auto& start : Assets::GetAll<murkwell::SaveDataTemplate>()) {
        for (const char* scene : {"viewed-intro-cutscene", "played-intro-cinematic"}) {
            // The flags say that a scene was already seen, hence the negation.
            start->boolVariables[scene] = !isShown;
        }
    }
}

} // namespace

// A line, word by word.
class Driver::Words {
public:
    // The rest is kept trimmed at both ends, so that AreOver need only look whether it is empty.
    explicit Words(std::string_view line) : rest(Trimmed(line)) {}

    bool AreOver() const { return rest.empty(); }
    // Takes everything that is left, blanks included, as paths may have some. It leaves nothing
    // behind, or Obey would complain about too many words.
    std::string Rest() { return std::exchange(rest, ""); }
    std::string Next() {
        // At the last word nothing is found and substr takes the whole rest. When no words are
        // left, the result is empty, which commands use to tell that an optional word is missing.
        const auto end = rest.find_first_of(" \t");
        const std::string word = rest.substr(0, end);
        rest = end == std::string::npos ? "" : Trimmed(std::string_view(rest).substr(end));
        return word;
    }
    double Number() {
        const std::string word = Next();
        double number = 0;
        const auto result = std::from_chars(word.data(), word.data() + word.size(), number);
        // The number has to fill the word, so "12px" is refused. from_chars also reads "inf" and
        // "nan", which is why isfinite is asked as well.
        const bool isWhole = result.ec == std::errc() && result.ptr == word.data() + word.size();
        if (!isWhole || !std::isfinite(number)) throw std::runtime_error("\"" + word + "\" is no number");
        return number;
    }
    Control ControlName() {
        const std::string name = Next();
        const Control control = Devices::FindControl(name);
        if (control) return control;
        std::string names;
        for (const std::string_view one : controlNames) names += std::string(one) + " ";
        throw std::runtime_error("there is no control \"" + name + "\", but these:" + names);
    }

private:
    std::string rest;
};

struct Driver::Command {
    std::string (Driver::*obey)(Words&);
    // Shown by "help" and when a line has too many words, so it has to match what the method
    // reads.
    std::string_view form;
};

const std::map<std::string_view, Driver::Command>& Driver::Commands() {
    static const std::map<std::string_view, Command> commands{
        {"help", {&Driver::Help, "help"}},
        {"frames", {&Driver::Frames, "frames N"}},
        {"until", {&Driver::Until, "until SECONDS PATH [= != < > VALUE]"}},
        {"press", {&Driver::Press, "press CONTROL [SECONDS]"}},
        {"release", {&Driver::Release, "release CONTROL"}},
        {"hover", {&Driver::Hover, "hover PATH"}},
        {"click", {&Driver::Click, "click PATH"}},
        {"tap", {&Driver::Tap, "tap PATH"}},
        {"pointer", {&Driver::Pointer, "pointer X Y [down|up|click]"}},
        {"touch", {&Driver::Touch, "touch ID X Y [down|up]"}},
        {"resize", {&Driver::Resize, "resize WIDTH HEIGHT"}},
        {"minimise", {&Driver::Minimise, "minimise"}},
        {"close", {&Driver::Close, "close"}},
        {"put", {&Driver::Put, "put X Z DEGREES"}},
        {"intro", {&Driver::Intro, "intro on|off"}},
        {"console", {&Driver::Console, "console LINE"}},
        {"get", {&Driver::Get, "get PATH"}},
        {"tree", {&Driver::Tree, "tree [PATH]"}},
        {"log", {&Driver::Log, "log"}},
        {"shot", {&Driver::Shot, "shot FILE.png"}},
        {"record", {&Driver::Record, "record FILE.wav"}},
    };
    return commands;
}

Driver::Driver(const EngineOptions& options, std::optional<std::uint64_t> seed) {
    // Before the game starts, so that random numbers drawn while it starts can be repeated too.
    if (seed) Random::Seed(*seed);
    murkwell::StartGame(options);
    SetIntro(false);
}

// As when a player closes the window.
Driver::~Driver() {
    if (!Application::IsQuitting()) {
        Application::PauseAndQuit();
        // Gives the game a frame to act on the request before Stop. RunFrame won't do here: it
        // throws once the game is quitting, and a destructor must not.
        Frame::Run(frameSeconds);
    }
    Stop();
}

std::string Driver::Obey(std::string_view line) {
    Words words(line);
    const std::string name = words.Next();
    const auto command = Commands().find(name);
    if (command == Commands().end()) throw std::runtime_error("there is no command \"" + name + "\", see \"help\"");
    // Each command takes the words it needs, so only afterwards is it known whether some are left
    // over. What the command did stands even if the next line throws.
    std::string answer = (this->*command->second.obey)(words);
    if (!words.AreOver()) throw std::runtime_error("too many words, it is: " + std::string(command->second.form));
    while (answer.ends_with('\n')) answer.pop_back();
    return answer;
}

std::string Driver::Help(Words&) {
    std::string forms;
    for (const auto& [name, command] : Commands()) forms += std::string(command.form) + "\n";
    return forms + notes;
}

void Driver::RunFrame(int length) {
    if (Application::IsQuitting()) throw std::runtime_error("the game has ended");
    // Released before the frame and counted down after that, so a control held for 2 is down in
    // two single frames and up in the third. A frame of double length can take the count below 0,
    // hence the comparison.
    std::erase_if(framesHeld, [](const auto& held) {
        const bool isOver = held.second <= 0;
        if (isOver) Devices::SetValue(held.first, 0);
        return isOver;
    });
    for (auto& [control, left] : framesHeld) left -= length;
    // A length of 2 is one frame that lasts a thirtieth of a second, not two frames.
    Frame::Run(length * frameSeconds);
    if (recording) recording->Add(length * frameSeconds);
}

void Driver::RunFrames(int count) {
    for (int passed = 0; passed < count;) passed += RunNext(passed, count);
}

// Long waits pass as on a slow machine, which leaves out every second frame. Returns how many sixtieths have passed.
int Driver::RunNext(int passed, int count) {
    constexpr int soon = 30;
    // A last single sixtieth gets a frame of its own, so the count is met exactly. Of 33, the
    // first 30 pass one by one, then 2 at once, then 1. For 100 the game runs 30 + 35 = 65 frames.
    const int length = passed >= soon && count - passed > 1 ? 2 : 1;
    RunFrame(length);
    return length;
}

// Follows what still moves until it lies still. Throws when it can't be reached there.
Vector2 Driver::AimAt(const Ref<SceneObject>& object, bool withMouse) {
    // Throws at once when there is nothing to see at the start. Later on the object may be out of
    // sight for a while.
    std::optional<Vector2> place = MiddleOf(*object);
    for (int frame = 1; frame <= longestLook; ++frame) {
        // Moved again before each frame, so that the pointer stays on something that slides or
        // scrolls.
        if (place && withMouse) Devices::MovePointer(*place);
        RunFrame();
        // The frame may have destroyed the object.
        if (!object) throw std::runtime_error("it has gone");
        const auto before = std::exchange(place, MiddleIfSeen(*object));
        // Needs two sightings in a row less than a pixel apart, and not before the sixth frame.
        // What still moves after 120 frames is aimed at where it is by then.
        if (frame >= shortestLook && before && place && glm::distance(*before, *place) < 1) break;
    }
    // Only now, as something may have moved in front of it in the meantime.
    CheckReach(*object, MiddleOf(*object));
    return MiddleOf(*object);
}

std::string Driver::Hover(Words& words) {
    AimAt(Ref<SceneObject>(&Place::Find(words.Rest()).Object()), true);
    return "";
}

std::string Driver::Click(Words& words) {
    Hover(words);
    // Asked after Hover, since the frames that it runs may change the answer.
    if (!EventSystem::acceptsMouse || Cursor::lock == CursorLock::LOCKED) {
        throw std::runtime_error("the game takes no mouse now");
    }
    constexpr Control button = ControlNamed("Mouse.Left");
    Devices::SetValue(button, 1);
    RunFrames(framesOfAClick);
    Devices::SetValue(button, 0);
    // Lets the game see the release and react before the next command looks at the result.
    RunFrames(2);
    return "";
}

std::string Driver::Tap(Words& words) {
    const Ref<SceneObject> object(&Place::Find(words.Rest()).Object());
    // Leaves the mouse where it is, so nothing is hovered on the way.
    const Vector2 place = AimAt(object, false);
    if (!EventSystem::acceptsTouch) throw std::runtime_error("the game takes no touches now");
    constexpr std::int64_t finger = 1;
    Devices::SetTouch(finger, place, true);
    RunFrames(framesOfAClick);
    Devices::SetTouch(finger, place, false);
    RunFrames(2);
    return "";
}

std::string Driver::Frames(Words& words) {
    // Fractions are cut off, so 2.9 gives 2, and a count below 1 runs nothing.
    RunFrames(static_cast<int>(words.Number()));
    return "";
}

std::string Driver::Until(Words& words) {
    const int frames = FramesIn(words.Number());
    const Condition condition(words.Rest());
    // Tested before the first frame, so a condition that already holds costs no time, and once
    // more when the time is up. The comparison with == relies on RunNext never stepping past the
    // count.
    for (int passed = 0; !condition.IsMet(); passed += RunNext(passed, frames)) {
        if (passed == frames) throw std::runtime_error("in time it never came true: " + condition.Found());
    }
    return "";
}

std::string Driver::Press(Words& words) {
    const Control control = words.ControlName();
    // Forgets the time of an earlier press, which would otherwise end this one too soon.
    framesHeld.erase(control);
    if (!words.AreOver()) framesHeld[control] = FramesIn(words.Number());
    // Comes after the number is read, so a bad one doesn't press the control. No frame runs here:
    // the game notices with the next one.
    Devices::SetValue(control, 1);
    return "";
}

std::string Driver::Release(Words& words) {
    const Control control = words.ControlName();
    // Otherwise the countdown would go on and set the control to 0 again later.
    framesHeld.erase(control);
    Devices::SetValue(control, 0);
    return "";
}

std::string Driver::Pointer(Words& words) {
    const auto x = static_cast<float>(words.Number());
    const auto y = static_cast<float>(words.Number());
    const std::string action = words.Next();
    // Checked before anything is sent, so that a misspelt action doesn't move the pointer.
    if (!action.empty() && action != "down" && action != "up" && action != "click") {
        throw std::runtime_error("\"" + action + "\" is none of down, up and click");
    }
    constexpr Control button = ControlNamed("Mouse.Left");
    Devices::MovePointer({x, y});
    if (action == "down" || action == "click") Devices::SetValue(button, 1);
    if (action == "up" || action == "click") Devices::SetValue(button, 0);
    return "";
}

std::string Driver::Touch(Words& words) {
    const auto finger = static_cast<std::int64_t>(words.Number());
    const auto x = static_cast<float>(words.Number());
    const auto y = static_cast<float>(words.Number());
    const std::string action = words.Next();
    if (!action.empty() && action != "down" && action != "up") {
        throw std::runtime_error("\"" + action + "\" is neither down nor up");
    }
    // Without an action the finger is down as well, so "touch 2 100 50" puts finger 2 there or
    // drags it on.
    Devices::SetTouch(finger, {x, y}, action != "up");
    return "";
}

std::string Driver::Resize(Words& words) {
    const auto width = static_cast<int>(words.Number());
    const auto height = static_cast<int>(words.Number());
    // Checked after the fraction is cut, so a width of 0.9 is refused too.
    if (width < 1 || height < 1) throw std::runtime_error("no screen is that small");
    Screen::SetSize(width, height, ScreenMode::WINDOWED);
    return "";
}

// And opens the window again.
std::string Driver::Minimise(Words&) {
    Devices::ReleaseAll();
    // One frame away and one back, so that the game lives through both changes.
    for (const bool isAway : {true, false}) {
        Application::SetFocused(!isAway);
        Application::SetPaused(isAway);
        RunFrame();
    }
    return "";
}

std::string Driver::Close(Words&) {
    Application::Close();
    return "";
}

// The boat, and its bow by the compass.
std::string Driver::Put(Words& words) {
    const auto& boat = murkwell::Game().Player;
    if (!boat) throw std::runtime_error("there is no boat");
    const float x = static_cast<float>(words.Number());
    // The place lies at a height of 0, and the degrees turn the boat about the upright axis alone,
    // so any tilt is lost.
    boat->transform->SetPosition({x, 0, static_cast<float>(words.Number())});
    boat->transform->SetEulerAngles({0, static_cast<float>(words.Number()), 0});
    return "";
}

std::string Driver::Intro(Words& words) {
    const std::string choice = words.Next();
    if (choice != "on" && choice != "off") throw std::runtime_error("it is on or off");
    // Changes the templates, so it matters to games begun from them afterwards.
    SetIntro(choice == "on");
    return "";
}

std::string Driver::Console(Words& words) { return engine::Console::Run(words.Rest()); }

std::string Driver::Get(Words& words) { return Place::Find(words.Rest()).Json(); }

std::string Driver::Tree(Words& words) { return TreeText(words.Rest()); }

std::string Driver::Log(Words&) {
    std::string text;
    for (const auto& line : engine::Log::ReadFrom(logPlace)) text += line.Marked() + "\n";
    return text;
}

std::string Driver::Shot(Words& words) {
    const std::string file = words.Rest();
    if (!WritePng(Drawing::Shot(), file)) throw std::runtime_error("can't write " + file);
    return "";
}

// What is heard, until the run ends.
std::string Driver::Record(Words& words) {
    if (recording) throw std::runtime_error("it records already");
    // From here on RunFrame adds the length of each frame, so the recording follows the game's
    // time and not the clock.
    recording.emplace(words.Rest());
    return "";
}

} // namespace driving
