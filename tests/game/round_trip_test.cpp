#include <cmath>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "harvest/fish_minigame.h"
#include "state/grid_manager.h"
#include "state/save_data.h"
#include "state/serializable_grid.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_manager.h"
#include "support/drive.h"

namespace {

using namespace murkwell;

// Somebody who plays with keyboard and mouse.
class Captain {
public:
    Drive game;

    std::string operator()(std::string_view line) { return game(line); }
    GameManager& Game() { return *GameManager::Instance; }
    SaveData& Save() { return *Game().SaveData(); }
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
            const Transform& boat = *Game().Player->transform;
            const Vector3 way = Vector3(x, 0, z) - boat.Position();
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
        const auto minigame = Scenes::FindFirst<FishMinigame>();
        while (minigame->IsGameRunning) {
            if (IsOverGreen(*minigame)) game("press F 0.05");
            game("frames 4");
        }
        game("until 5 GridManager.currentlyHeldObject");
    }

private:
    void ListenToQuestions() {
        const auto options = Scenes::FindObject("/Screen/Dialogue/Box/Options", true);
        for (int i = 0; i < 30 && !options->IsActive(); ++i) Click(640, 60);
        game("frames 60");
    }
    static bool IsOverGreen(const FishMinigame& minigame) {
        const auto target = Scenes::FindObject("/Screen/Harvest/Container/Fish Game/Dial/Target 1");
        const float width = target->Get<Image>()->FillAmount() * 360;
        const float middle = target->transform->LocalEulerAngles().z - width / 2;
        return std::abs(std::remainder(minigame.GetCurrentIndicatorAngle() - middle, 360.0f)) < width / 3;
    }
};

} // namespace

TEST(RoundTrip, LeadsFromTheHarbourToTheFishAndBackWithoutAnyHelp) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.AskForWork();
    captain("press X 0.5"); // casts off
    captain("frames 60");
    captain.SailTo(26, -76, 9);
    captain.CatchFish();
    captain("press Mouse.Right 0.1"); // turns the catch
    captain.Click(968, 338);
    captain("press X 0.1");
    captain("frames 90");

    captain.SailTo(5, -60, 5); // too near: the jetty leaves its mark
    captain("press F");
    captain("until 30 Player.IsDocked");
    captain("release F");
    captain.WaitForHarbour();

    const Decimal funds = captain.Save().Funds();
    captain.Click(434, 396); // the fishmonger
    captain("frames 60");
    captain("press F 1.5"); // sells all fish
    captain("frames 60");
    EXPECT_GT(captain.Save().Funds(), funds);
    captain.Leave();

    captain.Click(750, 398); // the shipwright
    captain("frames 60");
    captain("press R 2"); // repairs everything
    captain("frames 60");
    captain.Click(130, 412); // buys an engine
    captain("pointer 1020 154");
    captain("frames 20");
    captain("press Mouse.Left 2"); // installs it
    captain("frames 130");
    captain("until 20 TimeController.IsTimePassingForcefully = false");
    captain.Leave();

    EXPECT_EQ(captain.Owned("engine-paraffin"), 2);
    EXPECT_EQ(captain.Save().GetNumberOfDamagedSlots(), 0);
    const Decimal left = captain.Save().Funds();
    captain("press Escape 0.1");
    captain("frames 60");
    captain.Click(648, 86);  // saves and quits
    captain.Click(772, 314); // yes
    captain("until 20 /Menu");

    captain.game.Restart();
    captain.BeginOrGoOn();
    EXPECT_EQ(captain.Save().Funds(), left);
    EXPECT_EQ(captain.Owned("engine-paraffin"), 2);
    EXPECT_TRUE(captain.Game().QuestManager->IsQuestAvailable("smokehouse_supper"));
}
