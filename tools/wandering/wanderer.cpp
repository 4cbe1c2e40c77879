/*
 * Turns random choices into input lines for the driver and watches what the game makes of them.
 * Play alternates stretches of random acts with ReturnToSea, which proves that the boat still
 * sails and then measures memory. Input goes through Do, which records the line, has the driver
 * obey it, reads the log, counts the game's time and reopens a game that has quit. Choices draw on
 * one generator, so an added, dropped or reordered draw changes what a seed leads to. The game can
 * end during any Do, so state is looked up again after it.
 */
#include "wandering/wanderer.h"

#include <malloc.h>

#include <algorithm>
#include <glm/geometric.hpp>
#include <stdexcept>

#include "boat/player.h"
#include "core/game_manager.h"
#include "driving/aim.h"
#include "driving/path.h"
#include "engine/canvas/event_system.h"
#include "engine/console/console.h"
#include "engine/input/control_table.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/render/screen.h"
#include "engine/services/application.h"
#include "fishing/poi.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_control_bindings.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "items/serializable_grid.h"
#include "sea/time_controller.h"
#include "settings/settings_save_data.h"
#include "wandering/clickables.h"

using namespace driving;
using namespace engine;
using murkwell::GameManager;

namespace wandering {
namespace {

constexpr std::size_t inputsKept = 1000;
constexpr int actsBetweenReturns = 60;
constexpr int longestWayBack = 400; // tries, until there is none
constexpr int longestWayAcrossGrids = 20;
// CheckMemory therefore says nothing before the fortieth return, when the two groups no longer
// overlap.
constexpr int returnsCompared = 20; // the first and the last so many
constexpr double mostGrowth = 1.25;
constexpr float nearAPlace = 8; // metres

// The keys of a boat, on each device.
struct Helm {
    std::string_view ahead, astern, left, right, interact;
};
// Indexed by hand == CONTROLLER, so a finger gets the keyboard's row.
constexpr Helm helms[] = {
    {"W", "S", "A", "D", "F"},
    {"Pad.LeftStick.Up", "Pad.LeftStick.Down", "Pad.LeftStick.Left", "Pad.LeftStick.Right", "Pad.South"}};

// The free cells that show that they take such things.
std::vector<Ref<murkwell::GridCell>> PlacesForHeldItem() {
    // With nothing held the result is empty, just as when no cell is free; callers treat both
    // alike.
    const auto held = murkwell::Grids().currentlyHeldObject;
    if (!held) return {};
    const auto item = held->ItemData();
    auto cells = Scenes::FindAll<murkwell::GridCell>();
    // Each cell is judged alone. Whether the item's whole shape fits around it is not asked, so
    // putting it down there can still fail.
    std::erase_if(cells, [&](const auto& cell) {
        const auto* data = cell->GridCellData();
        return !data || data->spatialItemInstance || !data->DoesCellAcceptItem(*item);
    });
    return cells;
}

constexpr std::array arrows{"Pad.Up", "Pad.Down", "Pad.Left", "Pad.Right"};

// Cuts after two decimals and does not round: 1.239 becomes "1.239000" and then "1.23".
std::string Text(double number) {
    std::string text = std::to_string(number);
    text.resize(text.find('.') + 3);
    return text;
}

// The manager and the player are tested before they are used, so this may be asked while no game
// is loaded.
bool IsAtSea() {
    const auto& game = GameManager::Instance;
    return game && game->IsPlaying && !game->IsPaused && game->Player && game->Player->IsAlive &&
           !game->Player->IsDocked && !game->Player->IsFishing &&
           game->Input->GetActiveActionLayer() == murkwell::ActionLayer::BASE;
}

// Ordinary blocks plus those mapped on their own. Freed memory that the allocator keeps is left
// out, or it would look like growth.
double MegabytesInUse() {
    const auto use = mallinfo2();
    return static_cast<double>(use.uordblks + use.hblkhd) / (1 << 20);
}

} // namespace

// The clock is replaced before Reopen makes the first driver, so the game sees it from its start.
// It follows the frames: 600 of them are ten seconds.
Wanderer::Wanderer(EngineOptions options, std::uint64_t seed) : options(std::move(options)), chance(seed) {
    // The same time in each run.
    Time::readUnixSeconds = [] { return 1'750'000'000 + static_cast<std::int64_t>(Time::frame / 60); };
    // The lines are dropped, so that errors from before this run do not count against it.
    Log::ReadFrom(logPlace);
    Reopen();
}

// Gives 0 to top - 1. The top must be above zero, so Pick must not be given an empty list.
int Wanderer::Below(int top) { return static_cast<int>(chance() % static_cast<std::uint64_t>(top)); }

// Works in thousandths: 0.3 is true for 0 to 299. A smaller share than 0.001, unless it is zero,
// counts as 0.001.
bool Wanderer::Chance(double share) { return Below(1000) < share * 1000; }

void Wanderer::Play(double days) {
    // The days grow in CountTime, during Do. The end is tested only after a whole round, so
    // somewhat more than asked is played, and the boat is at sea afterwards.
    const double end = daysPlayed + days;
    while (daysPlayed < end) {
        hand = Pick(std::array{KEYBOARD, CONTROLLER, FINGER});
        for (int act = 0; act < actsBetweenReturns; ++act) Act();
        ReturnToSea();
    }
}

void Wanderer::Reopen() {
    // The old game must be gone before the next begins; the assignment alone would build the new
    // driver first.
    driver.reset();
    driver = std::make_unique<Driver>(options, chance());
    inputs.push_back("(the game starts)");
}

void Wanderer::Do(const std::string& line) {
    // Recorded before it is obeyed, so the line that makes the game fail is the last of the
    // inputs.
    inputs.push_back(line);
    if (inputs.size() > inputsKept) inputs.pop_front();
    try {
        driver->Obey(line);
    } catch (const std::runtime_error&) {
        // What was to be clicked is on its way out, or the game has ended: so it goes to players, too.
        if (!Application::IsQuitting() && !line.starts_with("click") && !line.starts_with("tap")) throw;
    }
    // Also reached after a click that failed, and before a reopening, so that errors logged while
    // quitting are still found.
    CheckLog();
    CountTime();
    if (Application::IsQuitting()) Reopen();
}

void Wanderer::CheckLog() {
    for (const auto& line : Log::ReadFrom(logPlace)) {
        if (line.level >= LogLevel::ERROR) throw std::runtime_error("the game logged an error: " + line.text);
    }
}

void Wanderer::CountTime() {
    if (!GameManager::Instance || !murkwell::Game().Time) return;
    const double now = murkwell::Clock().TimeAndDay();
    // The old reading is replaced whatever the difference. From 3.9 to 4.1 adds 0.2 days; a loaded
    // game that goes back to 2.5 adds nothing, and counting goes on from there.
    const double passed = now - std::exchange(time, now);
    if (passed > 0 && passed < 0.5) daysPlayed += passed; // more is another game
}

void Wanderer::CheckMemory() {
    megabytes.push_back(MegabytesInUse());
    if (megabytes.size() < 2 * returnsCompared) return;
    // The highest of the early values against the lowest of the late ones, so a passing peak does
    // no harm. If the early peak is 400 MB, all of the last twenty must lie above 500.
    const double before = *std::max_element(megabytes.begin(), megabytes.begin() + returnsCompared);
    const double now = *std::min_element(megabytes.end() - returnsCompared, megabytes.end());
    if (now > before * mostGrowth) {
        throw std::runtime_error("the game keeps ever more memory: " + Text(before) + ", now " + Text(now) + " MB");
    }
}

std::string Wanderer::Summary() const {
    std::string text = Text(daysPlayed) + " days played, " + std::to_string(returns) + " times back at sea";
    if (!megabytes.empty()) text += ", memory " + Text(megabytes.front()) + " to " + Text(megabytes.back()) + " MB";
    if (!met.empty()) text += "\nMet by night:";
    for (const auto& creature : met) text += "\n    " + creature;
    return text;
}

// Goes past Do, so a picture taken after a failure neither adds to the inputs nor checks the log
// again.
void Wanderer::Shoot(const std::string& file) { driver->Obey("shot " + file); }

void Wanderer::Press(std::string_view control, double seconds) {
    Do("press " + std::string(control) + " " + Text(seconds));
    // Waits as long as the press lasts, at 60 frames a second, and ten frames more: 1.5 seconds
    // give 100.
    Do("frames " + std::to_string(static_cast<int>(seconds * 60) + 10));
}

// Some buttons want to be held.
void Wanderer::Use(const Ref<SceneObject>& object) {
    if (Chance(0.3)) return Hold(MiddleOf(*object));
    // Only keyboard and finger get here; with the controller, the callers take other ways.
    Do((hand == FINGER ? "tap " : "click ") + PathTo(*object));
    Do("frames 20");
}

void Wanderer::Hold(const Vector2& point) {
    const std::string place = std::to_string(std::lround(point.x)) + " " + std::to_string(std::lround(point.y));
    if (hand == FINGER) {
        // The touch must be lifted again by the same number, or it stays down for whatever comes
        // next. The 100 frames match what Press waits for 1.5 seconds.
        Do("touch 1 " + place + " down");
        Do("frames 100");
        return Do("touch 1 " + place + " up");
    }
    Do("pointer " + place);
    Do("frames 10");
    Press("Mouse.Left", 1.5);
}

void Wanderer::Act() {
    // The usual creatures are unknown until SpendNights has counted them, so without it nobody is
    // noted as met.
    if (!usual.empty() && IsAtSea()) std::ranges::copy(Strangers(), std::inserter(met, met.end()));
    if (Chance(0.01)) return DisturbWindow();
    // At sea, about 1% of acts disturb the window and 20% are voyages; the rest is split evenly
    // between using something and noise.
    if (IsAtSea() && Chance(0.2)) return Voyage();
    const auto& game = GameManager::Instance;
    if (game && game->Player && game->Player->IsFishing && Chance(0.5)) return Fish();
    Chance(0.5) ? UseSomething() : MakeNoise();
}

// To some place, as the crow flies, and there see what can be done. Most voyages are short.
void Wanderer::Voyage() {
    const auto places = Scenes::FindAll<murkwell::POI>();
    if (places.empty()) return;
    const Helm& helm = helms[hand == CONTROLLER];
    const auto boat = murkwell::Game().Player; // another one after a reload
    // The nearest of three draws is taken, which is what keeps most voyages short. The same place
    // may be drawn more than once.
    const std::array choices{Pick(places)->Position(), Pick(places)->Position(), Pick(places)->Position()};
    const Vector3 goal = *std::ranges::min_element(
        choices, {}, [&](const Vector3& place) { return glm::distance(place, boat->Position()); });
    // The boat and the state are asked anew for each leg, as any input may dock, sink or reload
    // it. The limit ends a voyage that land blocks.
    for (int leg = 0; leg < 100 && boat && IsAtSea(); ++leg) {
        const Vector3 before = boat->Position();
        // Height is left out, since a place need not lie at the boat's level.
        if (glm::distance(Vector2(before.x, before.z), Vector2(goal.x, goal.z)) < nearAPlace) break;
        const float turn = TurnTowards(*boat->transform, goal);
        // Small deviations are let be, or the boat would swing from side to side.
        if (std::abs(turn) > 6) Do("press " + std::string(turn > 0 ? helm.right : helm.left) + " 0.15");
        Do("press " + std::string(helm.ahead) + " 0.4");
        Do("frames 20");
        // Hardly moved in a whole leg means stuck, so it backs off before trying again.
        if (boat && IsAtSea() && glm::distance(before, boat->Position()) < 0.2f) Press(helm.astern, 2);
    }
    Press(helm.interact, 2);
}

void Wanderer::Fish() {
    // Blows fall 5 to 64 frames apart, so some hit the right moment and others miss it.
    for (int blow = 0; blow < 10; ++blow) {
        Do("press " + std::string(helms[hand == CONTROLLER].interact) + " 0.05");
        Do("frames " + std::to_string(5 + Below(60)));
    }
}

void Wanderer::UseSomething() {
    if (hand == CONTROLLER) {
        Press(Pick(arrows), 0.1);
        return Press("Pad.South", Chance(0.2) ? 1.5 : 0.1);
    }
    const auto lists = Clickables();
    for (int glance = 0; glance < 20 && !lists.empty(); ++glance) {
        // First a list, then something in it: with one list of 2 and one of 50, each of the two
        // has a chance of 1 in 4, each of the fifty 1 in 100.
        const auto& object = Pick(Pick(lists));
        if (CanBeClicked(*object)) return Use(object);
    }
    hand == FINGER ? TouchAnywhere() : Do("frames 20");
}

void Wanderer::MakeNoise() {
    switch (Below(4)) {
        case 0:
            return PointAnywhere();
        case 1:
            return TouchAnywhere();
        default:
            // The first control name is left out. Presses last 0.05 to 1.5 seconds, and the wait
            // after them does not depend on their length, unlike in Press.
            Do("press " + std::string(controlNames[static_cast<std::size_t>(1 + Below(controlNames.size() - 1))]) +
               " " + Text(0.05 * (1 + Below(30))));
            return Do("frames " + std::to_string(1 + Below(60)));
    }
}

void Wanderer::PointAnywhere() {
    const auto somewhere = [&] {
        return "pointer " + std::to_string(Below(Screen::width)) + " " + std::to_string(Below(Screen::height));
    };
    Do(somewhere());
    Do("press " + std::string(Pick(std::array{"Mouse.Left", "Mouse.Right", "Mouse.WheelUp", "Mouse.WheelDown"})) + " " +
       Text(0.05 * (1 + Below(20))));
    Do("frames 5");
    // Moving so soon after the press can make a drag of a long one.
    if (Chance(0.5)) Do(somewhere());
    Do("frames 20");
}

void Wanderer::TouchAnywhere() {
    const std::string finger = "touch " + std::to_string(1 + Below(2));
    const auto somewhere = [&] {
        return " " + std::to_string(Below(Screen::width)) + " " + std::to_string(Below(Screen::height));
    };
    std::string place = somewhere();
    Do(finger + place + " down");
    Do("frames " + std::to_string(1 + Below(30)));
    if (Chance(0.5)) {
        // Kept, because the finger must be lifted where it was last.
        place = somewhere();
        Do(finger + place);
        Do("frames 5");
    }
    Do(finger + place + " up");
    Do("frames 10");
}

void Wanderer::DisturbWindow() {
    if (Chance(0.3)) return Reopen();
    if (Chance(0.5)) return Do("minimise");
    Do("resize " + std::string(Pick(std::array{"1280 720", "1920 1080", "800 600", "640 360", "2400 1080"})));
}

void Wanderer::ReturnToSea() {
    // An open console would take the keys meant for the game.
    if (Console::Window() != ConsoleWindow::CLOSED) Press("Escape", 0.1);
    // Without controls on the screen, a finger can neither steer nor stow.
    if (hand == FINGER && !(GameManager::Instance && murkwell::OnScreenControlManager::IsInUse())) hand = KEYBOARD;
    for (int tries = 0; tries < longestWayBack; ++tries) {
        // Repeated on each try, since the random inputs between tries can change the keys again,
        // and CanSail relies on the usual ones.
        TakeUsualKeys();
        if (!IsAtSea()) {
            TryWayOut();
            Do("frames 40"); // what closes takes its time
        } else if (CanSail()) {
            ++returns;
            // Measured only here, so that the values come from like situations.
            return CheckMemory();
        } else {
            // With the loop's own step, a boat that will not move costs ten tries, so forty such
            // failures use up all 400.
            tries += 9; // nobody hopes for long
        }
    }
    // The names stand in the order of Hand.
    throw std::runtime_error(std::string("no way leads back to sea by ") +
                             std::array{"keyboard and mouse", "controller", "touch"}[hand]);
}

// Whoever has changed the keys knows them; this one begins again with the usual ones, also after his next touch.
void Wanderer::TakeUsualKeys() {
    const auto settings = GameManager::Instance ? murkwell::Game().SettingsSaveData() : nullptr;
    if (!settings) return;
    murkwell::Input().ResetAllBindings(true);
    // Must follow the reset, as it stores the bindings in force.
    settings->controlBindings = murkwell::Input().Controls->SaveBindings();
}

// What players try who want to get on.
void Wanderer::TryWayOut() {
    const auto& grids = GameManager::Instance ? murkwell::Game().GridManager : nullptr;
    // One time in five something else is tried, in case the item fits nowhere.
    if (grids && grids->currentlyHeldObject && Chance(0.8)) return PutDown();
    const auto ways = hand == CONTROLLER ? std::vector<Ref<SceneObject>>() : WaysOut();
    if (!ways.empty() && Chance(0.7)) return Use(Pick(ways));
    if (hand == FINGER || Chance(0.2)) return UseSomething();
    // Repeats are weights: X comes up in half of the cases, Escape in a third, F in a sixth. Both
    // arrays need the same length, or the choice between them below does not compile.
    static constexpr std::array keys{"X", "X", "X", "Escape", "Escape", "F"};
    static constexpr std::array buttons{"Pad.East", "Pad.East", "Pad.East", "Pad.East", "Pad.South", "Pad.Start"};
    Press(Pick(hand == KEYBOARD ? keys : buttons), Chance(0.5) ? 0.1 : 1.2);
}

// Somewhere in the hold, or overboard.
void Wanderer::PutDown() {
    if (hand == CONTROLLER) {
        if (Chance(0.2))
            return Press(Pick(std::array{"Pad.LeftTrigger", "Pad.North", "Pad.West", "Pad.RightStick.Click"}), 1.5);
        if (Chance(0.3)) Press("Pad.RightBumper", 0.1);
        // Looked up after the presses above, which may have changed what is held. SteerTo may stop
        // short; the button is pressed all the same.
        if (const auto cells = PlacesForHeldItem(); !cells.empty()) SteerTo(Pick(cells)->object);
        return Press("Pad.South", Chance(0.3) ? 0.1 : 1.5);
    }
    if (hand == KEYBOARD && Chance(0.2)) return Press(Pick(std::array{"Z", "Mouse.Middle", "F"}), 1.5);
    if (hand == KEYBOARD && Chance(0.3)) Press("Mouse.Right", 0.1);
    // If a key above has already rid him of the item, this is empty and no cell is chosen.
    const auto cells = PlacesForHeldItem();
    const auto cell = cells.empty() ? nullptr : Pick(cells)->object;
    if (cell && CanBeClicked(*cell)) {
        // What is two cells wide lies between them.
        const float halfCell = murkwell::Grids().ScaledCellSize() / 2;
        // Each offset is -1, 0 or 1 half cells. With cells of 40 that is -20, 0 or 20, so the
        // point is the cell's middle, an edge or a corner.
        Hold(MiddleOf(*cell) + halfCell * Vector2(Below(3) - 1, Below(3) - 1));
    } else if (const auto cargo = Scenes::FindObject("/Screen/Cargo Panel/Tabs/Top Bar/Tabs/Cargo");
               cargo && Chance(0.2) && CanBeClicked(*cargo)) {
        Use(cargo);
    }
    // Asked for only now, because holding or changing tabs may have altered what is on the screen.
    if (const auto ways = WaysOut(); hand == FINGER && !ways.empty()) Use(Pick(ways));
}

// With the arrows, cell by cell.
void Wanderer::SteerTo(const Ref<SceneObject>& cell) {
    // The selection is read again at each step, as an arrow may lead elsewhere than expected or
    // nowhere; the limit stops a search that goes in circles.
    for (int step = 0; step < longestWayAcrossGrids; ++step) {
        const auto selected = EventSystem::Selected();
        if (!cell || !selected || selected == cell) return;
        if (!CanBeClicked(*cell) || !CanBeClicked(*selected)) return;
        const Vector2 way = MiddleOf(*cell) - MiddleOf(*selected);
        // The longer way goes first: 30 to the right and 80 down presses Down. Equal ways go up or
        // down.
        const bool isSideways = std::abs(way.x) > std::abs(way.y);
        Press(isSideways ? (way.x > 0 ? "Pad.Right" : "Pad.Left") : (way.y > 0 ? "Pad.Up" : "Pad.Down"), 0.1);
    }
}

bool Wanderer::CanSail() {
    const Helm& helm = helms[hand == CONTROLLER];
    // Needs a player, so call it only when IsAtSea holds.
    const Vector3 before = murkwell::Game().Player->Position();
    if (Chance(0.5)) Do("press " + std::string(Pick(std::array{helm.left, helm.right})) + " 1.5");
    // Ahead or astern by chance, so a boat with its bow against land gets free on a later try.
    Press(Pick(std::array{helm.ahead, helm.astern}), 1.5);
    // IsAtSea comes first because the presses may have ended the game, and then there is no player
    // to ask.
    return IsAtSea() && glm::distance(before, murkwell::Game().Player->Position()) > 1;
}

} // namespace wandering
