#include "engine/services/application.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "engine/reflection/type_builder.h"
#include "support/test_game.h"

using engine::Application;

namespace {

std::vector<std::string> heard;

class Listener final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Listener>&) {}

private:
    void OnApplicationPaused(bool paused) override { heard.push_back(paused ? "paused" : "resumed"); }
    void OnApplicationFocus(bool focused) override { heard.push_back(focused ? "in front" : "behind"); }
    void OnApplicationQuit() override { heard.push_back("quit"); }
    void OnFrame() override { heard.push_back("frame"); }
    void OnDestroyed() override { heard.push_back("destroyed"); }
};

} // namespace

TEST(Application, TellsComponentsWhatTheSystemDoes) {
    using testing::ElementsAre;
    engine::Types::Add<Listener>();
    {
        TestEngine engine;
        engine::Scenes::Make("test");
        const auto object = engine::SceneObject::Make("listener");
        object->Add<Listener>();
        Application::quitting.Add(object.Get(), [] { heard.push_back("quitting"); });

        Application::SetFocused(false);
        engine.RunFrames(2);
        EXPECT_THAT(std::exchange(heard, {}), ElementsAre("behind", "frame", "frame"));
        Application::SetPaused(true);
        Application::Quit();
        EXPECT_THAT(heard, ElementsAre());
        engine.RunFrames(1);
    }
    EXPECT_THAT(heard, ElementsAre("paused", "frame", "quitting", "quit", "destroyed"));
}

TEST(Application, LeavesAFolderToWhoeverUsesItAlready) {
    const engine::TemporaryFolder folder;
    const int other = open(folder.path.c_str(), O_RDONLY | O_DIRECTORY);
    ASSERT_EQ(flock(other, LOCK_EX), 0);
    EXPECT_THROW(Application::Start(folder.path), std::runtime_error);
    close(other);
    EXPECT_NO_THROW(Application::Start(folder.path));
    EXPECT_NO_THROW(Application::Start(folder.path)) << "it is its own";
}
