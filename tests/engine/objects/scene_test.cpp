/*
 * Checks what goes with a scene when it is unloaded, what is carried over, and what searches find.
 * The fixture makes two scenes, and its Add makes one of them active first, because new objects go
 * into the active scene. Unload only asks for the end of a scene, which comes with the next frame,
 * so the tests run a frame before they look.
 */
#include "engine/objects/scene.h"

#include "support/recorder.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// Leaves a wreath on the water.
class Farewell final : public Component {
public:
    static void Describe(TypeBuilder<Farewell>& type) { type.Base<Component>(); }

private:
    void OnDestroyed() override { SceneObject::Make("wreath"); }
};

class SceneTest : public testing::Test {
protected:
    TestEngine engine;
    Ref<Scene> harbour = Scenes::Make("Harbour");
    Ref<Scene> sea = Scenes::Make("Sea");

    void SetUp() override { Types::Add<Recorder>(); }
    Ref<Recorder> Add(const std::string& name, Ref<Scene> scene) {
        Scenes::SetActive(scene);
        return SceneObject::Make(name)->Add<Recorder>();
    }
};

} // namespace

TEST_F(SceneTest, ASceneTakesItsObjectsWithItBeforeItIsToldOf) {
    auto boat = Add("boat", sea);
    auto lamp = Add("lamp", harbour);
    Scenes::unloaded.Add(boat.Get(), [&](const std::string& name) {
        Recorder::Write("unloaded " + name + (lamp || harbour ? " too early" : ""));
    });
    // Empties the record of what boat and lamp wrote while they were made, since the text below is
    // compared from its start.
    Recorder::Take();
    Scenes::Unload(harbour);
    EXPECT_TRUE(lamp) << "not inside the call";
    engine.RunFrames(1);
    EXPECT_TRUE(Recorder::Take().starts_with("lamp.Disabled lamp.Destroyed unloaded Harbour "));
    // Adding lamp had made the harbour active, so its end has to pass that role on to the sea.
    EXPECT_EQ(Scenes::Active(), sea);
    EXPECT_EQ(Scenes::Loaded().size(), 1u);
}

TEST_F(SceneTest, WhatIsKeptOutlivesItsScene) {
    auto music = Add("music", harbour);
    SceneObject::Make("speaker", music->object);
    // Only the parent is named here; the speaker has to come along as its child.
    Scenes::KeepAcrossScenes(*music->object);
    Scenes::Unload(harbour);
    engine.RunFrames(1);
    ASSERT_TRUE(music);
    EXPECT_TRUE(Scenes::FindObject("/music/speaker"));
    EXPECT_EQ(Scenes::FindFirst<Recorder>(), music);
}

TEST_F(SceneTest, AnObjectMovesToTheSceneOfItsParent) {
    auto crate = Add("crate", harbour);
    auto deck = Add("deck", sea);
    deck->transform->SetPosition({5, 0, 0});
    deck->transform->SetEulerAngles({0, 90, 0});
    crate->transform->SetPosition({1, 2, 3});
    // The new parent is moved and turned, yet the crate keeps its place in the world. Its scene
    // changes with its parent, so unloading the harbour afterwards must not take it.
    crate->object->SetParent(deck->object);
    EXPECT_EQ(crate->object->InScene(), sea);
    EXPECT_NEAR(crate->Position().x, 1, 0.001) << "it stays where it was";
    Scenes::Unload(harbour);
    engine.RunFrames(1);
    EXPECT_TRUE(crate);
    EXPECT_THROW(deck->object->SetParent(crate->object), std::logic_error);
}

TEST_F(SceneTest, ObjectsAreFoundByNamePathTagAndClass) {
    auto boat = Add("boat", sea);
    auto lamp = SceneObject::Make("lamp", boat->object);
    lamp->tag = "light";
    lamp->Add<Recorder>();
    EXPECT_EQ(Scenes::FindObject("lamp"), lamp);
    EXPECT_EQ(Scenes::FindObject("/boat/lamp"), lamp);
    EXPECT_EQ(Scenes::FindTagged("light").size(), 1u);
    EXPECT_EQ(Scenes::FindAll<Recorder>().size(), 2u);
    // This hides the child lamp as well; searches skip both unless their last argument asks for
    // inactive objects too.
    boat->object->SetActive(false);
    EXPECT_FALSE(Scenes::FindObject("lamp"));
    EXPECT_EQ(Scenes::FindObject("lamp", true), lamp);
    EXPECT_FALSE(Scenes::FindObject("/boat/lamp"));
    EXPECT_TRUE(Scenes::FindTagged("light").empty());
    EXPECT_TRUE(Scenes::FindAll<Recorder>().empty());
    EXPECT_EQ(Scenes::FindAll<Recorder>(true).size(), 2u);
}

TEST_F(SceneTest, NothingIsLeftInTheEnd) {
    Types::Add<Farewell>();
    // The end of ghost makes a new object while everything is being destroyed, and still no scene
    // may remain.
    Scenes::KeepAcrossScenes(*SceneObject::Make("ghost")->Add<Farewell>()->object);
    Scenes::DestroyAll();
    EXPECT_TRUE(Scenes::Loaded().empty());
}
