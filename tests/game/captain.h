/*
 * Plays the game in place of a person: it walks through the harbour, talks, sails, fishes and
 * handles the hold. Its methods turn such deeds into lines for Drive, which runs the game, and
 * look at the live objects where a place or an angle is needed. usesTouch decides in many of them
 * between a finger and the keyboard and mouse, so it must be set before BeginOrGoOn. Most deeds
 * end with a wait, and the next one relies on the state that this leaves, for example moored with
 * the harbour's buttons free, or at sea with the cargo panel's button free.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <stdexcept>

#include "boat/player.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "driving/aim.h"
#include "driving/path.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/input/devices.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "fishing/minigames/fish_minigame.h"
#include "game/device.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_ui.h"
#include "items/serializable_grid.h"
#include "platform/achievement_manager.h"
#include "points/dock_poi.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "support/drive.h"
#include "ui/ui_controller.h"

// Somebody who plays with the keyboard and a mouse or a finger.
class Captain {
public:
    Captain() = default;
    explicit Captain(const std::filesystem::path& dataFolder) : game("", dataFolder) {}

    Drive game;
    bool usesTouch = false;
    // Listen adds to it on each of its rounds, so a line that stays on the screen for longer can
    // be in here more than once.
    std::vector<std::string> heard; // each line that somebody said

    std::string operator()(std::string_view line) { return game(line); }
    static bool HasEarned(murkwell::MurkwellAchievementId id) {
        return murkwell::Game().AchievementManager->GetAchievementState(id);
    }
    // Counts in the hold alone, not in storage.
    int Owned(const std::string& id) { return murkwell::Record().GetNumItemInGridById(id, &murkwell::Hold()); }

    void BeginOrGoOn() {
        game.BeginGame(usesTouch);
        WaitForHarbour();
    }
    // Being clickable means more than being in the harbour: no window may lie over the button, so
    // this also shows that whatever was open has closed.
    void WaitForHarbour() { game("until 20 'Shipwright'.canBeClicked"); }
    static std::string TouchControl(const std::string& name) { return "/Touch Controls/Controls/" + name; }
    // Takes a path, a name, or in single quotes the text that can be read on the thing.
    void Use(const std::string& path) { usesTouch ? game.Tap(path) : game.Click(path); }
    std::string WayBack() const { return usesTouch ? TouchControl("Window/Back") : "'Back to the harbour'"; }
    void Visit(const std::string& name) {
        Use("'" + name + "'");
        game("until 5 " + WayBack() + ".canBeClicked");
    }
    void GoToBed() { Use("BoatActionsDestinationUI.restDestinationButton"); }
    void CastOff() {
        const std::string way = usesTouch ? TouchControl("Moored/Cast Off") : "'Cast off'";
        game("until 5 " + way + ".canBeClicked");
        // Casting off wants a long press, so the control is held until the boat is no longer
        // docked.
        HoldUntil(usesTouch ? way : "X", "5 Player.IsDocked = false");
        game("until 5 'Cargo'.canBeClicked");
    }
    void Pause() {
        game("until 3 /Screen/Cargo Panel/Tabs.canBeClicked = false"); // what slides out is still in the way
        game("frames 10");
        game("press Escape 0.1");
        game("until 1 GameManager.IsPaused");
    }
    // A key or a button by its name, or by its path what a finger touches.
    void HoldFor(const std::string& control, int frames) { HoldWhile(control, "frames " + std::to_string(frames)); }
    // The condition begins with its time limit, as in "5 Player.IsDocked = false".
    void HoldUntil(const std::string& control, const std::string& condition) {
        HoldWhile(control, "until " + condition);
        game("frames 4");
    }
    // Takes 20 frames in all, 6 held down and 14 for the game to answer.
    void Press(const std::string& control) {
        HoldFor(control, 6);
        game("frames 14");
    }

    // Of the panel with his things: the cabin, the hold, the net, the storage.
    int OpenTab() { return std::stoi(game("get /Screen/Cargo Panel/Tabs.TabbedPanelContainer.currentIndex")); }
    engine::Ref<murkwell::GridUI> HoldView() { return murkwell::Game().UI->inventoryGrid; }
    void PointAt(const engine::Ref<murkwell::GridUI>& grid, int x, int y) {
        game("hover " + driving::PathTo(*grid->GetCellAtPos(x, y)->object));
        game("frames 20");
    }
    void ClickOn(const engine::Ref<murkwell::GridUI>& grid, int x, int y) {
        // x and y count cells of the grid, not points on the screen.
        game.Click(driving::PathTo(*grid->GetCellAtPos(x, y)->object));
    }
    // Of whoever wants something.
    static engine::Ref<murkwell::GridUI> WantedGrid() {
        const auto grid = engine::Scenes::FindObject("/Screen/Quest Grid Panel/Slide/Content/Grid", true);
        return grid->Get<murkwell::GridUI>();
    }
    // From the hold into that grid.
    void LayIn(const std::string& id, int x = 0, int y = 0) {
        const auto& items = murkwell::Hold().spatialItems;
        const auto item = std::ranges::find(items, id, [](const auto& one) { return one->id; });
        // Ends this method alone if the item is missing; the test that called it goes on with its
        // next line.
        ASSERT_NE(item, items.end()) << id;
        ClickOn(HoldView(), (*item)->x, (*item)->y);
        ClickOn(WantedGrid(), x, y);
        game("frames 10");
    }
    void Leave() {
        game("press Escape 0.1");
        WaitForHarbour();
    }

    void AskForWork() {
        Use("SpeakerButton");
        Listen();
        Use("'Is there any work for me?'");
        Listen();
        Use("'I'd better cast off.'");
        Listen();
        WaitForHarbour();
    }

    // Beside a workbench he can go on while somebody talks.
    bool HasToListen() {
        return murkwell::Runner().IsDialogueRunning() &&
               game("get /Screen/Destinations/Construction Panel/Slide.SlidePanel.willShow") == "false";
    }
    void WatchScene() {
        game("until 5 /Cutscene/Frame.active");
        game("until 16 /Cutscene/Frame.active = false");
    }
    // Until there is something to answer, or nothing more to hear.
    void Listen() {
        const auto options = engine::Scenes::FindObject("/Screen/Dialogue/Box/Options", true);
        game("until 5 MurkwellDialogueRunner.IsDialogueRunning");
        // The options of the last answer may still be on the screen, and the loop below would take
        // them for new ones and stop at once.
        game("until 5 /Screen/Dialogue/Box/Options.active = false");
        const std::string next = usesTouch ? TouchControl("Talk/Continue/Arrow") : "/Screen/Prompts";
        // At most 60 rounds of 10 frames, so a talk that does not end cannot hold up the tests for
        // ever.
        for (int i = 0; i < 60 && HasToListen() && !options->IsActive(); ++i) {
            heard.push_back(game("get /Screen/Dialogue/Box/Line/Text.Text.text"));
            if (game("get " + next + ".canBeClicked") == "true") Use(next);
            game("frames 10");
        }
    }

    void ChooseAbility(const std::string& ability, const Device& device = keyboard) {
        const auto wheel = engine::Scenes::FindObject("/Screen/Ability Radial/Wheel", true);
        // Use and Press return nothing but a line to the game returns a text, and both sides of ?:
        // must have one type, hence void(). A touch opens the wheel and lets go, while a key or
        // button stays down until the release below.
        device.IsTouch() ? Press(device.abilities) : void(game(std::string("press ") + device.abilities));
        game("frames 30");
        const engine::Vector2 middle(wheel->transform->Position());
        // Asked for only after the 30 frames, when the wheel is open and its parts are where they
        // will be used.
        const engine::Vector2 place(wheel->FindChild(ability)->transform->Position());
        if (device.IsTouch()) {
            PutFinger(place, "down");
            game("frames 5");
            PutFinger(place, "up");
            Use("/Screen/Ability Radial/Wheel/Close");
            return void(game("until 1 AbilityRadial.isShowing = false"));
        }
        // A stick knows no place, only a direction, so it gets the way from the middle of the
        // wheel to the ability.
        device.hasStick ? PushStick(place - middle) : void(game("pointer " + TextOf(place)));
        game("frames 5");
        game(std::string("release ") + device.abilities);
        game("frames 20");
        // Comes after the release, which makes the choice. The value set on the stick would
        // otherwise stay and go on pushing.
        if (device.hasStick) PushStick({0, 0});
    }

    // Steers until the boat is so near to a place.
    void SailTo(float x, float z, float near) {
        if (usesTouch) TakeHelm();
        // Corrects the course every 6 frames, for up to 400 rounds or 2400 frames. If he does not
        // arrive by then he lets go of the helm all the same, and the caller's next wait has to
        // notice.
        for (int i = 0; i < 400; ++i) {
            const engine::Transform& boat = *murkwell::Game().Player->transform;
            const engine::Vector3 way = engine::Vector3(x, 0, z) - boat.Position();
            if (std::hypot(way.x, way.z) < near) break;
            TurnHelm(driving::TurnTowards(boat, {x, 0, z}));
            game("frames 6");
        }
        ReleaseHelm();
        game("frames 30");
    }
    // Slowly around narrow corners, or the boat circles around what is near.
    void TurnHelm(float degrees) {
        const bool isAhead = std::abs(degrees) < 45;
        if (usesTouch) {
            // The finger moves sideways by twice the angle, at most 60, and 80 ahead while the
            // turn is below 45 degrees. For 20 degrees that is (40, 80), for 90 degrees (60, 0), a
            // turn without driving on.
            return PutFinger(helm + engine::Vector2(std::clamp(degrees * 2, -60.0f, 60.0f), isAhead ? 80 : 0));
        }
        // Keys that are not wanted are released each time, or A and D could be down together.
        // Within 4 degrees he holds W alone, which keeps the boat from swinging to and fro; at 10
        // he holds W and D, at -60 only A.
        for (const auto& [key, isHeld] : {std::pair("W", isAhead), {"D", degrees > 4}, {"A", degrees < -4}}) {
            game((isHeld ? "press " : "release ") + std::string(key));
        }
    }
    void ReleaseHelm() {
        if (usesTouch) return PutFinger(helm, "up");
        for (const char* key : {"W", "D", "A"}) game("release " + std::string(key));
    }

    void SailToFish() { SailTo(50, -77, 9); }
    // Moors there. Nearer than usual is too near to the jetty.
    void SailHome(float near = 12) {
        SailTo(5, -60, near);
        HoldUntil(usesTouch ? TouchControl("Sailing/Interact Look") : "F", "30 Player.IsDocked");
        WaitForHarbour();
    }

    void GoTo(float x, float z) {
        // Sets the boat down there without sailing, and the 60 frames let the world around it
        // catch up.
        murkwell::Game().Player->transform->SetPosition({x, 0, z});
        game("frames 60");
    }
    // Comes in to another dock from a place at sea.
    void MoorAt(const engine::Vector2& from, const engine::Vector2& berth, float near = 8) {
        // The vectors lie on the sea's plane, so their y is the world's z. Mooring is done with
        // the F key here, whatever usesTouch says.
        GoTo(from.x, from.y);
        SailTo(berth.x, berth.y, near);
        HoldUntil("F", "30 Player.IsDocked");
    }
    void SaveAndRestart() {
        murkwell::Game().Save();
        game.Restart();
        BeginOrGoOn();
    }
    // From sea to sea.
    void SaveAndComeBack() {
        // A game goes on in the harbour, so he moors first, and after the restart he has to cast
        // off once more.
        MoorAt({11, -75}, {11, -62}, 4);
        CastOff(); // which saves the game
        game.Restart();
        BeginOrGoOn();
        CastOff();
    }
    static const murkwell::DockPOI& MooringsOf(const std::string& dock) {
        for (const auto& moorings : engine::Scenes::FindAll<murkwell::DockPOI>(true)) {
            if (moorings->dock->dockData->id == dock) return *moorings;
        }
        throw std::invalid_argument("There is no " + dock);
    }

    // Presses whenever the float is over green.
    void CatchFish() {
        // The first press begins at the fishing spot, the second, 120 frames later, starts the
        // game with the dial.
        usesTouch ? Use(TouchControl("Sailing/Interact Look")) : void(game("press F 0.1"));
        game("frames 120");
        usesTouch ? Use(TouchControl("Window/Harvest/Harvest")) : void(game("press F 0.1"));
        game("frames 20");
        ReelIn();
    }
    void ReelIn() {
        const auto minigame = engine::Scenes::FindFirst<murkwell::FishMinigame>();
        // Looks at the dial every 4 frames until the game is over. The fish is then in his hand,
        // and the caller has to stow it.
        while (minigame->IsGameRunning) {
            if (IsOverGreen(*minigame))
                game(usesTouch ? "tap " + TouchControl("Window/Harvest/Harvest") : "press F 0.05");
            game("frames 4");
        }
        game("until 5 GridManager.currentlyHeldObject");
    }

    // Turned, at the side of the hold.
    void StowCatch() {
        // The right button turns what he holds, which has to happen before the click lays it down.
        game("press Mouse.Right 0.1");
        ClickOn(HoldView(), 1, 3);
        game("press X 0.1");
        game("frames 90");
    }

private:
    static engine::Vector2 MiddleOf(const std::string& path) {
        const auto area = engine::RectTransform::Of(engine::Scenes::FindObject(path).Get())->AreaOnScreen();
        // The area holds two opposite corners, (x, y) and (z, w). From (100, 200, 300, 260) comes
        // (200, 230).
        return {(area.x + area.z) / 2, (area.y + area.w) / 2};
    }
    static std::string TextOf(const engine::Vector2& place) {
        return std::to_string(place.x) + " " + std::to_string(place.y);
    }
    void PutFinger(const engine::Vector2& place, const std::string& how = "") {
        // Without a word for how, the finger that is already down just moves.
        game("touch 1 " + TextOf(place) + " " + how);
    }
    void HoldWhile(const std::string& control, const std::string& line) {
        // A path is touched, anything else is the name of a key or button.
        const bool isTouched = control.starts_with('/');
        if (isTouched) game("until 5 " + control + ".active");
        // Found once before the touch and used again for lifting the finger, since the control may
        // have moved or gone by then.
        const engine::Vector2 place = isTouched ? MiddleOf(control) : engine::Vector2(0);
        isTouched ? PutFinger(place, "down") : void(game("press " + control));
        game(line);
        isTouched ? PutFinger(place, "up") : void(game("release " + control));
    }
    static void PushStick(const engine::Vector2& way) {
        // Full tilt in the given direction. Zero stays zero, as a vector without length cannot be
        // normalised.
        const engine::Vector2 push = way == engine::Vector2(0) ? way : glm::normalize(way);
        // Each side of the stick is a control of its own and takes no negative value. A push of
        // (0.6, -0.8) sets Right to 0.6, Down to 0.8 and the other two to 0.
        for (const auto& [side, value] :
             {std::pair("Right", push.x), {"Left", -push.x}, {"Up", push.y}, {"Down", -push.y}}) {
            const auto control = engine::Devices::FindControl(std::string("Pad.RightStick.") + side);
            engine::Devices::SetValue(control, std::max(value, 0.0f));
        }
    }
    void TakeHelm() {
        // TurnHelm and ReleaseHelm reckon from this point, so with a finger this has to come
        // first.
        helm = MiddleOf(TouchControl("Sailing/Helm"));
        PutFinger(helm, "down");
        game("frames 2");
    }

    engine::Vector2 helm{0, 0}; // where the finger took it

    static bool IsOverGreen(const murkwell::FishMinigame& minigame) {
        const auto target = engine::Scenes::FindObject("/Screen/Harvest/Container/Fish Game/Dial/Target 1");
        const float width = target->Get<engine::Image>()->FillAmount() * 360;
        const float middle = target->transform->LocalEulerAngles().z - width / 2;
        // The green part reaches back from the target's angle. With a fill of 0.1 it is 36 degrees
        // wide, and at an angle of 20 its middle is at 2. An indicator at 355 is 353 away, which
        // remainder turns into -7, and 7 is less than 12. A third of the width instead of half
        // leaves a margin at both ends for the time a press takes.
        return std::abs(std::remainder(minigame.GetCurrentIndicatorAngle() - middle, 360.0f)) < width / 3;
    }
};
