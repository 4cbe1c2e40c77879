#pragma once

#include <cmath>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "fishing/minigames/fish_minigame.h"
#include "hold/grid_manager.h"
#include "items/serializable_grid.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "support/drive.h"

// Somebody who plays with keyboard and mouse.
class Captain {
public:
    Drive game;

    std::string operator()(std::string_view line) { return game(line); }
    murkwell::GameManager& Game() { return *murkwell::GameManager::Instance; }
    murkwell::SaveData& Save() { return *Game().SaveData(); }
    int Owned(const std::string& id) { return Save().GetNumItemInGridById(id, &Save().Inventory()); }

    void BeginOrGoOn() {
        game("until 30 /Menu");
        game("until 5 LoadingScreen.HasAnimatedLoadingScreen");
        game("pointer 200 438 click");
        game("until 20 GameManager.IsPlaying");
        WaitForHarbour();
    }
    void WaitForHarbour() {
        game("until 10 /Screen/Dock Screen/Destinations/Boat Actions");
        game("frames 100");
    }
    void Click(int x, int y) {
        game("pointer " + std::to_string(x) + " " + std::to_string(y));
        game("frames 20");
        game("press Mouse.Left 0.1");
        game("frames 30");
    }
    void Leave() {
        game("press Escape 0.1");
        WaitForHarbour();
    }

    void AskForWork() {
        Click(120, 203); // the harbour keeper
        ListenToQuestions();
        Click(400, 344);
        ListenToQuestions();
        game("press Escape 0.1");
        for (int i = 0; i < 10 && Game().DialogueRunner->IsDialogueRunning(); ++i) Click(640, 60);
        WaitForHarbour();
    }

    // Steers until the boat is so near to a place.
    void SailTo(float x, float z, float near) {
        game("press W");
        for (int i = 0; i < 300; ++i) {
            const engine::Transform& boat = *Game().Player->transform;
            const engine::Vector3 way = engine::Vector3(x, 0, z) - boat.Position();
            if (std::hypot(way.x, way.z) < near) break;
            const float course = glm::degrees(std::atan2(way.x, way.z));
            const float turn = std::remainder(course - boat.EulerAngles().y, 360.0f);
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
    void ListenToQuestions() {
        const auto options = engine::Scenes::FindObject("/Screen/Dialogue/Box/Options", true);
        for (int i = 0; i < 30 && !options->IsActive(); ++i) Click(640, 60);
        game("frames 60");
    }
    static bool IsOverGreen(const murkwell::FishMinigame& minigame) {
        const auto target = engine::Scenes::FindObject("/Screen/Harvest/Container/Fish Game/Dial/Target 1");
        const float width = target->Get<engine::Image>()->FillAmount() * 360;
        const float middle = target->transform->LocalEulerAngles().z - width / 2;
        return std::abs(std::remainder(minigame.GetCurrentIndicatorAngle() - middle, 360.0f)) < width / 3;
    }
};
