/*
 * Checks the fishing minigame by pressing when its pointer reaches chosen angles. The fixture
 * fixes the numbers of the difficulty and scripts the random draws, so the targets stand in the
 * same places in each test. Progress then shows whether a press counted as a hit, a miss or
 * nothing.
 */
#include "fishing/minigames/fish_minigame.h"
#include "boat/player.h"
#include "engine/canvas/image.h"
#include "fishing/harvest_poi.h"
#include "settings/settings_save_data.h"
#include "support/harbour.h"

using namespace murkwell;

namespace {

Asset<HarvestDifficultyConfigData> MakeConfig() {
    Assets::Add("config of the game", std::make_unique<HarvestDifficultyConfigData>());
    return Assets::Get<HarvestDifficultyConfigData>("config of the game");
}

// The pointer starts at 360 degrees and comes to the targets around 225 and 75. A turn takes four seconds.
class FishGame : public testing::Test {
protected:
    FishGame() {
        config->targetValue = 0.25f;
        // So slow that time alone adds almost nothing, which leaves progress to the presses. A hit
        // is worth 0.25.
        config->secondsToPassivelyCatch = 1000;
        config->rotationSpeed = 90;
        config->minTargets = config->maxTargets = 2;
        config->minTargetWidth = config->maxTargetWidth = 40;
        config->specialTargetWidth = 20;
        game->removeProgressOnMiss = true;
        game->inputDisablePenaltySec = 0.5f;
        for (int index = 0; index < 3; ++index) {
            game->targetImages.push_back(RectTransform::Make("Target", game->object)->object->Add<Image>());
        }
        game->OnProgressRemoved.Add(&harbour, [this] { ++knocks; });
    }
    void Start(bool showTargets = true, bool showTrophyNotch = false) {
        // Scripted before the game starts, since the places of the targets depend on the draws.
        engine::Random::Script({0.5f, 0.5f, 0.5f});
        game->StartGame(config, spot, showTargets, showTrophyNotch);
    }
    // Runs frames until the pointer is within one degree, which may take most of a turn. The angle
    // must be one that the pointer still reaches, or the loop doesn't end.
    void PressAt(float angle) {
        while (std::abs(game->GetCurrentIndicatorAngle() - angle) > 1) harbour.engine.RunFrames(1);
        game->OnMinigameInteractPress();
    }
    // The tolerance takes in the little progress that time adds.
    void ExpectProgress(float progress) { EXPECT_NEAR(game->Progress, progress, 0.02f); }

    // Declared first, because the initialisers below already make objects and assets.
    Harbour harbour;
    Ref<FishMinigame> game = SceneObject::Make("Game")->Add<FishMinigame>();
    Ref<HarvestPOI> spot; // the game needs none
    Asset<HarvestDifficultyConfigData> config = MakeConfig();
    int knocks = 0;
};

} // namespace

TEST_F(FishGame, CountsEachTargetOnceATurn) {
    Start();
    PressAt(225);
    ExpectProgress(0.25f);
    PressAt(75);
    ExpectProgress(0.5f);
    // The pointer has passed 360 and begun a new turn, so the same target counts again.
    PressAt(225);
    ExpectProgress(0.75f);
    // 215 lies within the target, which is 40 wide around 225, but that was already hit in this
    // turn. The press is a miss and takes 0.25 away.
    PressAt(215);
    ExpectProgress(0.5f);
    EXPECT_EQ(knocks, 1);
}

TEST_F(FishGame, LocksThePlayerOutAfterAMiss) {
    Start();
    PressAt(225);
    PressAt(150);
    ExpectProgress(0);
    const float afterMiss = game->Progress;
    // Still within the lockout of 0.5 seconds. The comparison is exact, so even passive progress
    // has to stand still.
    harbour.engine.RunSeconds(0.4);
    game->OnMinigameInteractPress();
    EXPECT_EQ(game->Progress, afterMiss) << "neither presses nor time count";
    // 0.6 seconds after the miss the lockout is over, and the pointer hasn't reached 75 yet.
    harbour.engine.RunSeconds(0.2);
    PressAt(75);
    ExpectProgress(0.25f);

    // With this setting a miss takes no progress and sends no notice.
    Settings().noFailBehaviour = 1;
    PressAt(20);
    ExpectProgress(0.25f);
    EXPECT_EQ(knocks, 1) << "who can't fail is not knocked back";
    game->ResetGame();
    Start();
    PressAt(225);
    ExpectProgress(0.25f);
}

TEST_F(FishGame, OffersATrophyInTheFirstTurnOnly) {
    Start(true, true);
    PressAt(225);
    EXPECT_TRUE(game->DidHitSpecialTarget);
    // The trophy fills the progress at once instead of adding 0.25.
    EXPECT_EQ(game->Progress, 1);

    Start(true, true);
    PressAt(75);
    // The pointer passes 75 before it comes round to 225 again, so this press falls in the second
    // turn. The trophy is gone by then, and the progress ends at zero.
    PressAt(225);
    EXPECT_FALSE(game->DidHitSpecialTarget);
    ExpectProgress(0);
}

TEST_F(FishGame, EndsByItselfWithoutTargets) {
    // One of two seconds gives half the progress without a press.
    config->secondsToPassivelyCatch = 2;
    Start(false);
    harbour.engine.RunSeconds(1);
    ExpectProgress(0.5f);
}
