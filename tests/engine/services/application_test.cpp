/*
 * Records which calls a component gets, and in which order, when the system changes the
 * application's focus, pauses it or ends it. A second test shows that a data folder has one user
 * at a time.
 */
#include "engine/services/application.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "engine/reflection/type_builder.h"
#include "support/test_game.h"

using engine::Application;

namespace {

// Outlives the engine, as the last entry is written while the engine is torn down.
std::vector<std::string> witnessed;

class Attendant final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Attendant>&) {}

private:
    void OnApplicationPaused(bool paused) override { witnessed.push_back(paused ? "paused" : "resumed"); }
    void OnApplicationFocus(bool focused) override { witnessed.push_back(focused ? "in front" : "behind"); }
    void OnApplicationQuit() override { witnessed.push_back("quit"); }
    void OnFrame() override { witnessed.push_back("frame"); }
    void OnDestroyed() override { witnessed.push_back("destroyed"); }
};

} // namespace

TEST(Application, TellsComponentsWhatTheSystemDoes) {
    using testing::ElementsAre;
    engine::Types::Add<Attendant>();
    {
        TestEngine engine;
        engine::Scenes::Make("test");
        const auto object = engine::SceneObject::Make("listener");
        object->Add<Attendant>();
        Application::quitting.Add(object.Get(), [] { witnessed.push_back("quitting"); });

        Application::SetFocused(false);
        engine.RunFrames(2);
        EXPECT_THAT(std::exchange(witnessed, {}), ElementsAre("behind", "frame", "frame"));
        Application::SetPaused(true);
        Application::Quit();
        // Pausing and quitting are only noted here; the components hear of them in the next frame.
        EXPECT_THAT(witnessed, ElementsAre());
        engine.RunFrames(1);
    }
    // The frame still runs to its end before quitting begins.
    EXPECT_THAT(witnessed, ElementsAre("paused", "frame", "quitting", "quit", "destroyed"));
}

TEST(Application, LeavesAFolderToWhoeverUsesItAlready) {
    const engine::TemporaryFolder folder;
    const int other = open(folder.path.c_str(), O_RDONLY | O_DIRECTORY);
    // This lock belongs to the opened file and not to the process, so it shuts out Start even
    // within the same process.
    ASSERT_EQ(flock(other, LOCK_EX), 0);
    EXPECT_THROW(Application::Start(folder.path), std::runtime_error);
    close(other);
    EXPECT_NO_THROW(Application::Start(folder.path));
    EXPECT_NO_THROW(Application::Start(folder.path)) << "it is its own";
}
