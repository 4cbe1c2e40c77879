#pragma once

#include <cmath>

#include "boat/player.h"
#include "core/game_manager.h"
#include "driving/aim.h"
#include "driving/path.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "fishing/minigames/fish_minigame.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_ui.h"
#include "items/serializable_grid.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "support/drive.h"
#include "ui/ui_controller.h"

// Somebody who plays with the keyboard and a mouse or a finger.
class Captain {
public:
    Drive game;
    bool usesTouch = false;

    std::string operator()(std::string_view line) { return game(line); }
    murkwell::GameManager& Game() { return *murkwell::GameManager::Instance; }
    murkwell::SaveData& Save() { return *Game().SaveData(); }
    int Owned(const std::string& id) { return Save().GetNumItemInGridById(id, &Save().Inventory()); }

    void BeginOrGoOn() {
        game.BeginGame(usesTouch);
        WaitForHarbour();
    }
    void WaitForHarbour() { game("until 20 'Shipwright'.canBeClicked"); }
    void Use(const std::string& path) { usesTouch ? game.Tap(path) : game.Click(path); }
    void Visit(const std::string& name) {
        Use("'" + name + "'");
        game("until 5 'Back to the harbour'.canBeClicked");
    }
    void CastOff() {
        game("until 5 'Cast off'.canBeClicked");
        game("press X 0.5");
        game("until 5 Player.IsDocked = false");
        game("until 5 'Cargo'.canBeClicked");
    }
    void Pause() {
        game("until 3 /Screen/Cargo Panel/Tabs.canBeClicked = false"); // what slides out is still in the way
        game("frames 10");
        game("press Escape 0.1");
        game("until 1 GameManager.IsPaused");
    }
    void Press(const std::string& control) {
        game("press " + control + " 0.1");
        game("frames 20");
    }

    engine::Ref<murkwell::GridUI> Hold() { return Game().UI->inventoryGrid; }
    void PointAt(const engine::Ref<murkwell::GridUI>& grid, int x, int y) {
        const engine::Vector4 area = engine::RectTransform::Of(grid->GetCellAtPos(x, y)->object.Get())->AreaOnScreen();
        game("pointer " + std::to_string((area.x + area.z) / 2) + " " + std::to_string((area.y + area.w) / 2));
        game("frames 20");
    }
    void ClickOn(const engine::Ref<murkwell::GridUI>& grid, int x, int y) {
        game.Click(driving::PathTo(*grid->GetCellAtPos(x, y)->object));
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

    // Until there is something to answer, or nothing more to hear.
    void Listen() {
        const auto options = engine::Scenes::FindObject("/Screen/Dialogue/Box/Options", true);
        game("until 5 MurkwellDialogueRunner.IsDialogueRunning");
        game("until 5 /Screen/Dialogue/Box/Options.active = false");
        for (int i = 0; i < 60 && Game().DialogueRunner->IsDialogueRunning() && !options->IsActive(); ++i) {
            if (game("get /Screen/Prompts.canBeClicked") == "true") Use("/Screen/Prompts");
            game("frames 10");
        }
    }

    // Steers until the boat is so near to a place.
    void SailTo(float x, float z, float near) {
        game("press W");
        for (int i = 0; i < 300; ++i) {
            const engine::Transform& boat = *Game().Player->transform;
            const engine::Vector3 way = engine::Vector3(x, 0, z) - boat.Position();
            if (std::hypot(way.x, way.z) < near) break;
            const float turn = driving::TurnTowards(boat, {x, 0, z});
            if (std::abs(turn) > 6) game(turn > 0 ? "press D 0.1" : "press A 0.1");
            game("frames 8");
        }
        game("release W");
        game("frames 30");
    }

    // Presses whenever the float is over green.
    void CatchFish() {
        game("press F 0.1");
        game("frames 120");
        game("press F 0.1");
        game("frames 20");
        const auto minigame = engine::Scenes::FindFirst<murkwell::FishMinigame>();
        while (minigame->IsGameRunning) {
            if (IsOverGreen(*minigame)) game("press F 0.05");
            game("frames 4");
        }
        game("until 5 GridManager.currentlyHeldObject");
    }

private:
    static bool IsOverGreen(const murkwell::FishMinigame& minigame) {
        const auto target = engine::Scenes::FindObject("/Screen/Harvest/Container/Fish Game/Dial/Target 1");
        const float width = target->Get<engine::Image>()->FillAmount() * 360;
        const float middle = target->transform->LocalEulerAngles().z - width / 2;
        return std::abs(std::remainder(minigame.GetCurrentIndicatorAngle() - middle, 360.0f)) < width / 3;
    }
};
