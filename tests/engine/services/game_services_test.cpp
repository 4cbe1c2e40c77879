/*
 * Plays one player with a phone and a tablet whose services share a folder that stands for the
 * network. Calls return tasks that finish in later frames, so the helpers run frames until an
 * answer is there. A saved game has to be opened before it is read or committed, and a commit
 * closes it. The tests cover signing in, achievements, sharing, work without a network, planned
 * troubles and damaged files.
 */
#include "engine/services/game_services.h"

#include "support/test_game.h"

using namespace engine;
using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;
using Operation = GameServices::Operation;

namespace {

// Each save moves this clock on by a second, so of two saves the later one is always known.
std::int64_t now = 1000;

std::string TextOf(const std::vector<std::uint8_t>& bytes) { return {bytes.begin(), bytes.end()}; }

// A signed-in player with two devices.
class Devices : public TestEngine {
public:
    Devices() {
        Time::readUnixSeconds = [] { return now; };
        // The phone signs in with the player's help. This is remembered in the shared folder, and
        // so the tablet can do it silently.
        Await(phone->SignIn(true));
        Await(tablet->SignIn(false));
    }
    // The clock is shared by the whole program and must not stay replaced after the test.
    ~Devices() { Time::readUnixSeconds = nullptr; }

    template <class T>
    T Await(Task<T> task) {
        // A task that is done at once would hide callers that rely on the answer coming later.
        EXPECT_FALSE(task.IsDone()) << "inside the call";
        // Gives up after ten frames, so a task that never ends can't hang the test.
        for (int frame = 0; frame < 10 && !task.IsDone(); ++frame) RunFrames(1);
        return task.Result();
    }
    Shared<SavedGame> Open(const Shared<GameServices>& device) {
        return Await(device->OpenSavedGame("game", SavedGameSource::CACHE_OR_NETWORK)).value;
    }
    void Save(const Shared<GameServices>& device, std::string_view bytes) {
        ++now;
        // Opens the game anew each time, as the commit leaves both the old and the returned one
        // closed.
        const auto game = Open(device);
        const auto committed = Await(device->CommitSavedGame(game, game->playedTime + 5min, "of " + std::string(bytes),
                                                             {bytes.begin(), bytes.end()}));
        EXPECT_EQ(committed.status, ServiceStatus::SUCCESS);
        EXPECT_FALSE(game->isOpen);
        EXPECT_FALSE(committed.value->isOpen);
    }
    std::string Load(const Shared<GameServices>& device) {
        return TextOf(Await(device->ReadSavedGame(Open(device))).value);
    }

    // Both get the same folder and differ only in name, which keeps what each device knows apart.
    const Shared<GameServices> phone = MakeShared<GameServices>(dataFolder / "services", "phone");
    const Shared<GameServices> tablet = MakeShared<GameServices>(dataFolder / "services", "tablet");
};

} // namespace

TEST(GameServices, SignInSilentlyOnceThePlayerHasDoneIt) {
    Devices devices;
    EXPECT_TRUE(devices.tablet->IsSignedIn());
    // This third device belongs to a player who hasn't signed in yet, so the silent attempt is
    // refused until one with help has succeeded.
    const auto services = GameServices::Instance();
    EXPECT_EQ(devices.Await(services->SignIn(false)), SignInStatus::CANCELLED);
    EXPECT_EQ(devices.Await(services->ListSavedGames(SavedGameSource::NETWORK_ONLY)).status,
              ServiceStatus::NOT_SIGNED_IN);
    EXPECT_FALSE(devices.Await(services->UnlockAchievement("first-catch")));
    EXPECT_EQ(devices.Await(services->SignIn(true)), SignInStatus::SUCCESS);
    EXPECT_EQ(devices.Await(services->SignIn(false)), SignInStatus::SUCCESS);

    // Until this frame there is no instance, so callers must expect null early on.
    GameServices::firstFrame = Time::frame + 2;
    EXPECT_FALSE(GameServices::Instance());
    devices.RunFrames(2);
    EXPECT_TRUE(GameServices::Instance());
}

TEST(GameServices, FailWhereTheyHaveNoFolder) {
    TestEngine engine;
    // A plain file takes the folder's place, so the folder can't be made.
    ReplaceFile(engine.dataFolder / "services", "in the way");
    const auto services = MakeShared<GameServices>(engine.dataFolder / "services", "phone");
    const auto signingIn = services->SignIn(true);
    engine.RunFrames(3);
    EXPECT_EQ(signingIn.Result(), SignInStatus::CANCELLED);
    EXPECT_EQ(engine.TakeErrors().size(), 2u);
}

TEST(GameServices, RememberAchievements) {
    Devices devices;
    EXPECT_THAT(devices.Await(devices.phone->LoadAchievements()).value, IsEmpty());
    EXPECT_TRUE(devices.Await(devices.phone->UnlockAchievement("first-catch")));
    const auto loaded = devices.Await(devices.tablet->LoadAchievements()).value;
    ASSERT_EQ(loaded.size(), 1u);
    EXPECT_EQ(loaded[0].id, "first-catch");
    EXPECT_TRUE(loaded[0].isCompleted);
}

TEST(GameServices, ShareSavedGamesAmongDevices) {
    Devices devices;
    EXPECT_EQ(devices.Load(devices.phone), "");
    devices.Save(devices.phone, "first");
    EXPECT_EQ(devices.Load(devices.tablet), "first");
    devices.Save(devices.tablet, "second");

    // The phone lists what it knows, until it asks the network.
    const auto list = [&](SavedGameSource source) {
        const auto listed = devices.Await(devices.phone->ListSavedGames(source)).value;
        return listed.size() == 1 ? listed[0]->fileName + " " + listed[0]->description : "";
    };
    EXPECT_EQ(list(SavedGameSource::CACHE_OR_NETWORK), "game of first");
    EXPECT_EQ(list(SavedGameSource::NETWORK_ONLY), "game of second");
    // Two saves, one on each device, added five minutes each: the tablet went on from the phone's
    // game.
    EXPECT_EQ(devices.Open(devices.phone)->playedTime, 10min);

    devices.tablet->DeleteSavedGame(devices.Open(devices.tablet));
    EXPECT_EQ(list(SavedGameSource::NETWORK_ONLY), "");
}

TEST(GameServices, KeepTheGameThatWasSavedLast) {
    Devices devices;
    devices.Save(devices.phone, "first");
    devices.phone->SetOnline(false);
    devices.Save(devices.phone, "without network");
    EXPECT_EQ(devices.Await(devices.phone->ListSavedGames(SavedGameSource::NETWORK_ONLY)).status,
              ServiceStatus::UNREACHABLE);
    EXPECT_EQ(devices.Load(devices.phone), "without network");
    EXPECT_EQ(devices.Load(devices.tablet), "first");
    devices.phone->SetOnline(true);
    // Loaded for its effect: opening the game with the network back sends the phone's save on,
    // where the tablet finds it.
    devices.Load(devices.phone);
    EXPECT_EQ(devices.Load(devices.tablet), "without network");

    devices.phone->SetOnline(false);
    // The phone's save is older by the clock although it reaches the network last, so the tablet's
    // must win.
    devices.Save(devices.phone, "old");
    devices.Save(devices.tablet, "new");
    devices.phone->SetOnline(true);
    EXPECT_EQ(devices.Load(devices.phone), "new");
}

TEST(GameServices, FailAsATestPlans) {
    Devices devices;
    const auto& phone = devices.phone;
    devices.Save(phone, "12345678");
    // Troubles are used up in order, the first by two calls. Then come half the bytes, bytes of
    // something else, and after that the fifth read is whole again.
    phone->troubles[Operation::READ_SAVED_GAME] = {{.calls = 2, .status = ServiceStatus::UNREACHABLE},
                                                   {.bytes = ServiceTrouble::CUT},
                                                   {.framesLate = 3, .bytes = ServiceTrouble::FOREIGN}};
    const auto game = devices.Open(phone);
    const auto read = [&] { return devices.Await(phone->ReadSavedGame(game)); };
    EXPECT_EQ(read().status, ServiceStatus::UNREACHABLE);
    EXPECT_EQ(read().status, ServiceStatus::UNREACHABLE);
    EXPECT_EQ(TextOf(read().value), "1234");
    const auto began = Time::frame;
    EXPECT_NE(TextOf(read().value), "12345678");
    // Three frames late on top of the one that an answer takes anyway.
    EXPECT_EQ(Time::frame, began + 4);
    EXPECT_EQ(TextOf(read().value), "12345678");

    // The first opening seems to succeed but gives a closed game, which can't be read; the second
    // never finishes.
    phone->troubles[Operation::OPEN_SAVED_GAME] = {{.givesClosedSave = true}, {.neverAnswers = true}};
    const auto closed = devices.Open(phone);
    EXPECT_EQ(devices.Await(phone->ReadSavedGame(closed)).status, ServiceStatus::REFUSED);
    const auto never = phone->OpenSavedGame("game", SavedGameSource::CACHE_OR_NETWORK);
    devices.RunFrames(100);
    EXPECT_FALSE(never.IsDone());

    // A name that leads out of the folder is refused rather than followed.
    const auto outside = phone->OpenSavedGame("../game", SavedGameSource::CACHE_OR_NETWORK);
    devices.RunFrames(1);
    EXPECT_EQ(outside.Result().status, ServiceStatus::REFUSED);
}

TEST(GameServices, NeverReplaceASavedGameThatTheyCannotRead) {
    Devices devices;
    devices.Save(devices.phone, "first");
    const auto file = devices.dataFolder / "services" / "cloud" / "game.save";
    const std::string whole = *ReadFile(file);
    ReplaceFile(file, "damaged");
    // The phone has a copy of its own and the tablet has none; neither may write over the damaged
    // file.
    for (const auto& device : {devices.phone, devices.tablet}) {
        const auto opened = devices.Await(device->OpenSavedGame("game", SavedGameSource::CACHE_OR_NETWORK));
        EXPECT_EQ(opened.status, ServiceStatus::FAILED);
        // The result doesn't matter here, only that listing leaves the file alone too.
        devices.Await(device->ListSavedGames(SavedGameSource::NETWORK_ONLY));
    }
    EXPECT_EQ(ReadFile(file), "damaged");
    EXPECT_THAT(devices.TakeErrors(), testing::Not(IsEmpty()));
    ReplaceFile(file, whole);
    // With the file restored the game loads again, so the failures left nothing broken behind.
    EXPECT_EQ(devices.Load(devices.phone), "first");
}
