/*
 * Checks that a captain who plays on two devices loses no game, whatever goes wrong between them
 * and the cloud. The phone is the game itself, driven through its menus; the tablet is a second
 * GameServices on the same folder of fake services, so one can be offline while the other saves. A
 * table of situations runs through one test: something happens, the game starts again, the
 * question about the conflict is answered if it comes, and the funds on the device and in the
 * cloud are compared. The other tests need finer timing and delay or fail single calls of the
 * services.
 */
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/reflection/stream.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/application.h"
#include "engine/services/game_services.h"
#include "platform/sign_in_manager.h"
#include "saves/save_data.h"
#include "saves/save_data_template.h"
#include "saves/save_manager.h"
#include "saves/save_meta_data.h"
#include "start/scene_loader.h"
#include "support/drive.h"

using namespace murkwell;
using Operation = GameServices::Operation;

namespace {

// The clock stands still unless a test moves it, so which save is later depends on the order of
// calls and not on the speed of the machine. It runs on from one test to the next.
std::int64_t now = 1'800'000'000;

// A captain with the game on a phone and another one on a tablet. The games in the first slot are told apart by their
// funds, and 0 is none.
class TwoDevices {
public:
    Drive game;

    TwoDevices() {
        // Set before the title is reached, and taken off again at the end because it outlives the
        // object.
        engine::Time::readUnixSeconds = [] { return now; };
        game.ReachTitle();
    }
    ~TwoDevices() { engine::Time::readUnixSeconds = nullptr; }

    GameServices& Cloud() { return *GameServices::Instance(); }
    SaveManager& Saves() { return *Game().SaveManager; }

    void SignIn() {
        Game().SignInManager->SignInAsync();
        game("frames 60");
    }
    void Save(int funds) {
        // Moved here and again before saving, so that loading and saving do not fall into the same
        // second.
        ++now;
        // Goes on with the game in the slot if there is one, and else starts one. The cast makes
        // both branches void.
        Saves().CanLoadLast() ? (void)Saves().Load(0) : Saves().CreateSaveData(0);
        game("frames 20");
        ++now;
        Saves().activeSaveData->SetFunds(funds);
        Saves().SaveGameFile(false);
        // Time for an upload without trouble. One that is made later than this is still under way
        // when Save returns.
        game("frames 20");
    }
    void Delete() {
        Saves().DeleteSaveFile(0);
        game("frames 20");
    }
    void SaveOnTablet(int funds, int slot = 0) {
        ++now;
        const auto save = MakeShared<SaveData>(*Config().saveDataTemplate);
        save->SetHasViewedIntroCutscene(true);
        save->SetFunds(funds);
        // Set by hand, as no SaveManager works for the tablet.
        save->lastSavedTime = now;
        const auto cloudGame = Open(slot);
        Await(tablet->CommitSavedGame(cloudGame, cloudGame->playedTime, SaveMetaData::Of(*save).ToJson(),
                                      WriteStream(TypeInfoOf<SaveData>(), save.Get())));
    }
    // The same game goes on here without the network, and on the tablet.
    void PlayOnBoth() {
        SignIn();
        // The save that both go on from. The phone then makes 2 while the cloud gets 3, and
        // neither comes from the other.
        Save(1);
        Cloud().SetOnline(false);
        SaveOnTablet(3);
        Save(2);
    }
    void DeleteOnTablet() {
        const auto cloudGame = Open();
        tablet->DeleteSavedGame(cloudGame);
    }

    int OnDevice() {
        // Read anew from the device, so the result is what was stored and not what is being
        // played.
        Saves().LoadAllIntoMemory();
        return FundsIn(Saves().GetInMemorySaveDataForSlot(0));
    }
    int InCloud() {
        const auto cloudGame = Open();
        const auto bytes = Await(tablet->ReadSavedGame(cloudGame)).value;
        // No bytes mean that there is no game, which counts as 0 like on the device.
        if (bytes.empty()) return 0;
        return FundsIn(Shared(std::static_pointer_cast<SaveData>(ReadStream(TypeInfoOf<SaveData>(), bytes))));
    }
    // Until the title offers its menu. Whether the player was asked on the way there.
    bool Restart(const std::string& answer, Operation operation = {}, const ServiceTrouble& trouble = {}) {
        game.Restart();
        // Set after the restart and before the menu is there, so that it meets the first look into
        // the cloud. The default is a trouble without any effect.
        Cloud().troubles[operation] = {trouble};
        game("until 40 /Menu/Buttons");
        // Gives the question time to appear; without this a late one would be taken for none.
        game("frames 90");
        const bool isAsked = game("get ResolveSaveConflictWindow.isShowing") == "true";
        if (isAsked) game.Click("/Menu/Save Conflict/Window/Box/" + answer);
        if (isAsked) game("frames 90");
        // The menu can be used only once the saves are settled.
        game("until 20 /Menu/Buttons/Settings.canBeClicked");
        return isAsked;
    }
    // A start at which the game services know nobody.
    void RestartSignedOut(void (*then)(TwoDevices&)) {
        const std::string account = Application::DataFolder() + "/fake-services/account.json";
        // There has to be an account, so the captain must have signed in before.
        const auto signedIn = *ReadFile(account);
        DeleteFile(account);
        Restart("");
        then(*this);
        // The running game stays signed out; the next start finds the account again.
        ReplaceFile(account, signedIn);
    }

private:
    template <class T>
    T Await(Task<T> task) {
        // The tablet's tasks go on while the game's frames run. After ten frames the result is
        // asked for in any case.
        for (int frame = 0; frame < 10 && !task.IsDone(); ++frame) game("frames 1");
        return task.Result();
    }
    Shared<SavedGame> Open(int slot = 0) {
        // Made anew for each visit, so it knows nothing from an earlier one. Callers have to open
        // a game before they use the tablet, as it is this call that sets it.
        tablet = MakeShared<GameServices>(Application::DataFolder() + "/fake-services", "tablet");
        Await(tablet->SignIn(true));
        return Await(tablet->OpenSavedGame("murkwell-save" + std::to_string(slot), SavedGameSource::CACHE_OR_NETWORK))
            .value;
    }
    static int FundsIn(const Shared<SaveData>& save) { return save ? static_cast<int>(save->Funds().ToInteger()) : 0; }

    Shared<GameServices> tablet;
};

// What happens, and what is expected after the next start: the answer to give and the funds in
// both places, 0 for no game.
struct Situation {
    const char* name;
    void (*happens)(TwoDevices&);
    const char* answer; // to the question after the next start; empty when there is none
    int onDevice;
    int inCloud;
};

// GoogleTest calls this to show a case by its name when it fails.
void PrintTo(const Situation& situation, std::ostream* out) { *out << situation.name; }

constexpr const char* keepDevice = "Both/Device/Keep";
constexpr const char* keepCloud = "Both/Cloud/Keep";

const Situation situations[] = {
    {"the first sign-in with a game",
     [](TwoDevices& captain) {
         captain.Save(1);
         captain.SignIn();
     },
     "", 1, 1},
    {"a new device",
     [](TwoDevices& captain) {
         captain.SaveOnTablet(1);
         captain.SignIn();
     },
     "", 1, 1},
    {"the cloud is full",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         // Nine uploads are refused, so 2 stays on the device alone until the next start makes up
         // for it.
         captain.Cloud().troubles[Operation::COMMIT_SAVED_GAME] = {{.calls = 9, .status = ServiceStatus::REFUSED}};
         captain.Save(2);
         EXPECT_EQ(captain.InCloud(), 1);
     },
     "", 2, 2},
    {"closed while the cloud is slow",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         // Save waits 20 frames, so the game is closed long before the upload is through.
         captain.Cloud().troubles[Operation::COMMIT_SAVED_GAME] = {{.framesLate = 200}};
         captain.Save(2);
     },
     "", 2, 2},
    {"played on without the network",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.Cloud().SetOnline(false);
         captain.Save(2);
     },
     "", 2, 2},
    {"played on while signed out",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.RestartSignedOut([](TwoDevices& signedOut) { signedOut.Save(2); });
     },
     "", 2, 2},
    {"both played on, and the device's is kept",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.Cloud().SetOnline(false);
         captain.Save(2);
         // Here the tablet saves last, and in PlayOnBoth the phone does. The question comes both
         // times, so the later time alone does not decide.
         captain.SaveOnTablet(3);
     },
     keepDevice, 2, 2},
    {"both played on, and the cloud's is kept", [](TwoDevices& captain) { captain.PlayOnBoth(); }, keepCloud, 3, 3},
    {"another device saves while this one plays",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.SaveOnTablet(3);
         // The upload meets a game that this device has not seen and must not replace it.
         captain.Save(2);
         EXPECT_EQ(captain.InCloud(), 3) << "nobody has chosen yet";
         EXPECT_EQ(captain.OnDevice(), 2);
     },
     keepCloud, 3, 3},
    {"a new game without a look into the cloud",
     [](TwoDevices& captain) {
         captain.SaveOnTablet(1);
         // Offline while he signs in, so he starts a new game without learning of the tablet's.
         // Back online, the upload of 3 must leave that one alone until he has chosen.
         captain.Cloud().SetOnline(false);
         captain.SignIn();
         captain.Save(2);
         captain.Cloud().SetOnline(true);
         captain.Save(3);
         EXPECT_EQ(captain.InCloud(), 1);
     },
     keepDevice, 3, 3},
    {"deleted without the network",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.Cloud().SetOnline(false);
         // The deletion has to be remembered until the next start, or the cloud's copy would bring
         // the game back.
         captain.Delete();
     },
     "", 0, 0},
    {"deleted while signed out",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.RestartSignedOut([](TwoDevices& signedOut) { signedOut.Delete(); });
     },
     "", 0, 0},
    {"deleted while its upload is under way",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         // Save and Delete wait 20 frames each, so the upload of 2 ends about 20 frames after
         // them. The 90 frames below let it arrive, and it must not revive the game.
         captain.Cloud().troubles[Operation::COMMIT_SAVED_GAME] = {{.framesLate = 60}};
         captain.Save(2);
         captain.Delete();
         captain.game("frames 90");
     },
     "", 0, 0},
    {"deleted without the network, and played on elsewhere",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.Cloud().SetOnline(false);
         captain.Delete();
         // He deleted the game with 1, not the one the tablet made of it, so that one is kept and
         // comes to the device.
         captain.SaveOnTablet(3);
     },
     "", 3, 3},
    {"deleted after another device has played on",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.SaveOnTablet(3);
         // Both are online this time, but the cloud already holds 3, which this device has not
         // seen.
         captain.Delete();
     },
     "", 3, 3},
    {"both played on, and deleted before the question",
     [](TwoDevices& captain) {
         captain.PlayOnBoth();
         // With nothing left on the device there is nothing to choose between, and the cloud's
         // game comes without a question.
         captain.Delete();
     },
     "", 3, 3},
    {"deleted before the cloud's other game was seen",
     [](TwoDevices& captain) {
         captain.SaveOnTablet(3);
         captain.Save(1);
         // SignIn waits 60 frames, so the game is deleted before the cloud's has been read.
         captain.Cloud().troubles[Operation::READ_SAVED_GAME] = {{.framesLate = 100}};
         captain.SignIn();
         captain.Delete();
     },
     "", 3, 3},
    {"deleted elsewhere, and left alone here",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         // The device still has its game and the cloud has none. He is asked whether to put it
         // back, as in the case after this one, or to leave things as they are.
         captain.DeleteOnTablet();
     },
     "Missing/Leave", 1, 0},
    {"deleted elsewhere, and wanted back",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         captain.DeleteOnTablet();
     },
     "Missing/Device/Keep", 1, 1},
    {"damaged on the device",
     [](TwoDevices& captain) {
         captain.SignIn();
         captain.Save(1);
         // The backup is spoiled too, so only the cloud can bring the game back.
         for (const char* file : {"", ".bak"}) {
             ReplaceFile(Application::DataFolder() + "/saves/murkwell-save0.bin" + file, "no save");
         }
     },
     "", 1, 1},
};

class CloudSaves : public testing::TestWithParam<Situation> {};

} // namespace

TEST_P(CloudSaves, LoseNoGame) {
    TwoDevices captain;
    GetParam().happens(captain);
    const std::string answer = GetParam().answer;
    // A question is expected exactly where the table has an answer to it.
    EXPECT_EQ(captain.Restart(answer), !answer.empty());
    EXPECT_EQ(captain.OnDevice(), GetParam().onDevice);
    EXPECT_EQ(captain.InCloud(), GetParam().inCloud);
    captain.game.TakeErrors();
}
INSTANTIATE_TEST_SUITE_P(, CloudSaves, testing::ValuesIn(situations));

TEST(CloudTroubles, ANewDeviceOffersTheGamesOfTheOthers) {
    TwoDevices captain;
    captain.SaveOnTablet(3);
    captain.game.Click("/Menu/Buttons/Sign In");
    // The device has no save of its own, so the wait is for the tablet's game to arrive.
    captain.game("until 10 /Menu/Buttons/Load.canBeClicked");
    captain.game.Click("'Continue'");
    captain.game("until 20 GameManager.IsPlaying");
    EXPECT_EQ(captain.Saves().activeSaveData->Funds(), 3);
}

// He signs in and begins to play before the question can be asked.
TEST(CloudTroubles, TheQuestionIsAboutTheLatestSaves) {
    TwoDevices captain;
    captain.SaveOnTablet(3);
    captain.Save(1);
    captain.Cloud().troubles[Operation::LIST_SAVED_GAMES] = {{.framesLate = 100}};
    // Not SignIn(), whose 60 frames of waiting would use up most of the delay.
    Game().SignInManager->SignInAsync();
    captain.game("click /Menu/Buttons/Continue Or New");
    captain.game("until 20 GameManager.IsPlaying");
    ++now;
    captain.Saves().activeSaveData->SetFunds(2);
    captain.Saves().Save();
    Game().Loader->LoadTitleFromGame();
    captain.game("until 20 ResolveSaveConflictWindow.isShowing");
    captain.game.Click(std::string("/Menu/Save Conflict/Window/Box/") + keepDevice);
    captain.game("frames 120");
    // The first save was 1 when he signed in. Keeping the device's game must mean the 2 played
    // since.
    EXPECT_EQ(captain.OnDevice(), 2);
    EXPECT_EQ(captain.InCloud(), 2);
}

// The comparison has seen the first slot before he plays, and is still at the second when he is back.
TEST(CloudTroubles, NoAnswerBringsBackAnOlderSave) {
    TwoDevices captain;
    captain.SaveOnTablet(3);
    captain.SaveOnTablet(4, 1);
    captain.Save(1);
    // One entry for each call: the first slot is opened and read at once, the second 290 frames
    // late each time.
    const std::vector<ServiceTrouble> late{{}, {.framesLate = 290}};
    captain.Cloud().troubles = {{Operation::OPEN_SAVED_GAME, late}, {Operation::READ_SAVED_GAME, late}};
    captain.SignIn();
    captain.game("click /Menu/Buttons/Continue Or New");
    captain.game("until 20 GameManager.IsPlaying");
    ++now;
    captain.Saves().activeSaveData->SetFunds(2);
    captain.Saves().Save();
    Game().Loader->LoadTitleFromGame();
    captain.game("until 20 /Menu/Buttons");
    captain.game("frames 90");
    // The first comparison may or may not have come to a question by now, and an answer to it is
    // given if so.
    if (captain.game("get ResolveSaveConflictWindow.isShowing") == "true") {
        captain.game.Click(std::string("/Menu/Save Conflict/Window/Box/") + keepDevice);
    }
    // The comparison knew the device's game as 1, and it is 2 by now, so an answer given then does
    // not settle it and the next start has to ask.
    EXPECT_TRUE(captain.Restart(keepDevice));
    EXPECT_EQ(captain.OnDevice(), 2);
    EXPECT_EQ(captain.InCloud(), 2);
}

TEST(CloudTroubles, KeepTheMenuWaitingForWhatThereIs) {
    TwoDevices captain;
    captain.PlayOnBoth();
    captain.game.Restart();
    // The first listing gets no answer at all, so the question can only come from another one,
    // which is 135 frames late.
    captain.Cloud().troubles[Operation::LIST_SAVED_GAMES] = {{.neverAnswers = true}, {.framesLate = 135}};
    captain.game("until 40 /Menu");
    captain.game("frames 120");
    // Were the menu free by now, he could begin to play before he is asked.
    EXPECT_EQ(captain.game("get /Menu/Buttons/Settings.canBeClicked"), "false");
    captain.game("until 10 ResolveSaveConflictWindow.isShowing");
    captain.game.Click(std::string("/Menu/Save Conflict/Window/Box/") + keepCloud);
    captain.game("until 20 /Menu/Buttons/Settings.canBeClicked");
    EXPECT_EQ(captain.OnDevice(), 3);
}

TEST(CloudTroubles, OnlyPutOffWhatThePlayerIsAsked) {
    // Calls that fail twice, calls that go unanswered, and an answer with bytes that are no save
    // of this game.
    const ServiceTrouble troubles[] = {{.calls = 2, .status = ServiceStatus::FAILED},
                                       {.calls = 9, .neverAnswers = true},
                                       {.bytes = ServiceTrouble::FOREIGN}};
    for (const auto operation : {Operation::LIST_SAVED_GAMES, Operation::OPEN_SAVED_GAME, Operation::READ_SAVED_GAME,
                                 Operation::COMMIT_SAVED_GAME}) {
        for (const auto& trouble : troubles) {
            TwoDevices captain;
            captain.SignIn();
            // The conflict is the same for every operation and trouble: 2 on the device, 3 in the
            // cloud, and nobody has chosen yet.
            captain.Save(1);
            captain.SaveOnTablet(3);
            captain.Save(2);
            const bool isAsked = captain.Restart(keepDevice, operation, trouble);
            EXPECT_EQ(captain.OnDevice(), 2) << NameOf(operation);
            // The question comes once over both starts. If the trouble kept it away, the start
            // without trouble asks; if he has answered already, he is not asked again, even when
            // the upload after his answer failed.
            EXPECT_EQ(captain.Restart(keepDevice), !isAsked) << NameOf(operation);
            EXPECT_EQ(captain.OnDevice(), 2) << NameOf(operation);
            EXPECT_EQ(captain.InCloud(), 2) << NameOf(operation);
            captain.game.TakeErrors();
        }
    }
}
