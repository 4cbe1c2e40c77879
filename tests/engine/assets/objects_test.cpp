/*
 * Makes objects from templates, scenes and the pool, and reads from the diary when their
 * components were created, enabled and disabled. Instantiate does its work before it returns,
 * whereas Scenes::Load and InstanceHandle::Make leave it to a later frame and report through a
 * callback. Callbacks are tied to an owner, which is why several tests first make an object that
 * does nothing else.
 */
#include "engine/assets/harbour_fixture.h"
#include "engine/assets/object_pool.h"

namespace harbour {
namespace {

using testing::ElementsAre;

TEST_F(Harbour, AnInstanceIsWiredWithinItselfAndCreatedBeforeTheCallReturns) {
    const auto parent = SceneObject::Make("Boat");
    parent->transform->SetPosition({1, 0, 0});
    const auto lamp = Instantiate<Lamp>(Template("lamp"), parent);
    EXPECT_THAT(diary, ElementsAre("created Lamp", "enabled Lamp"));
    // The template's place is relative to the parent: (1, 0, 0) and (0, 3, 0) give (1, 3, 0).
    EXPECT_EQ(lamp->Position(), Vector3(1, 3, 0));
    EXPECT_EQ(lamp->object->layer, 2);
    EXPECT_EQ(lamp->sees.ToText(), "Water, Boat");

    const auto bulb = lamp->object->GetInChildren<Bulb>();
    EXPECT_EQ(bulb->lamp, lamp);
    EXPECT_EQ(lamp->bulb, bulb->transform);
    EXPECT_EQ(bulb->object->tag, "Glass");

    // A second instance shows that wiring stays within one: the first bulb's event dims its own
    // lamp to 0.5 and leaves this one at 5.
    const auto other = Instantiate<Lamp>(Template("lamp"));
    bulb->broken.Raise(1);
    EXPECT_EQ(lamp->brightness, 0.5f);
    EXPECT_EQ(bulb->timesBroken, 1);
    EXPECT_EQ(other->brightness, 5);
    engine.RunFrames(1);
    EXPECT_EQ(diary.back(), "first frame Lamp");
}

TEST_F(Harbour, ATemplateCanChangeAndExtendAnother) {
    const auto lantern = Instantiate(Template("lantern"), {4, 5, 6}, Quaternion(1, 0, 0, 0));
    EXPECT_EQ(lantern->name, "Lantern");
    EXPECT_EQ(lantern->transform->Position(), Vector3(4, 5, 6));
    EXPECT_EQ(lantern->Get<Lamp>()->brightness, 7);
    EXPECT_TRUE(lantern->Get<Bulb>());
    EXPECT_EQ(lantern->ChildCount(), 2u);
    EXPECT_FALSE(lantern->FindChild("Bulb")->IsActive());
    // FindChild also finds children that are switched off, and their references lead to this
    // lantern's own components.
    EXPECT_EQ(lantern->FindChild("Bulb")->Get<Bulb>()->lamp, lantern->Get<Lamp>());
}

TEST_F(Harbour, AWiredCallCanSwitchAnObjectOff) {
    const auto sign = Instantiate(Template("sign"));
    sign->Get<Bulb>()->broken.Raise(1);
    EXPECT_FALSE(sign->FindChild("Text")->IsActive());
}

TEST_F(Harbour, ASceneIsWiredThenCreatedThenAnnounced) {
    const auto main = Scenes::Make("Main");
    Component& owner = *SceneObject::Make("Owner")->transform;
    Scenes::loaded.Add(&owner, [](Ref<Scene> scene) { diary.push_back("loaded " + scene->name); });
    // The callback writes "late" if the scene already counts as loaded. Expecting "completed" thus
    // fixes the order: first the loaded event, then this callback, and only then IsLoaded.
    const auto pier = Scenes::Load(
        "scenes/pier", {&owner, [](Ref<Scene> scene) { diary.push_back(scene->IsLoaded() ? "late" : "completed"); }});
    EXPECT_THAT(diary, ElementsAre());
    engine.RunFrames(1);
    EXPECT_THAT(diary,
                ElementsAre("keeper of Second", "created First", "created Second", "enabled First", "enabled Second",
                            "loaded pier", "completed", "first frame First", "first frame Second"));
    EXPECT_TRUE(pier->IsLoaded());
    // Loading a scene doesn't make it the active one.
    EXPECT_EQ(Scenes::Active(), main);
    // The keeper made Cat while Main was active, yet Cat belongs to the scene whose components
    // were being created.
    EXPECT_EQ(Scenes::FindObject("Cat")->InScene(), pier);
    EXPECT_EQ(Scenes::FindObject("/Pier/First")->transform->Position(), Vector3(10, 3, 0));
    EXPECT_EQ(Scenes::FindFirst<Keeper>()->bulb->object->Path(), "/Pier/Second/Bulb");
}

TEST_F(Harbour, ASceneThatCannotBeLoadedCompletesWithNone) {
    Component& owner = *SceneObject::Make("Owner")->transform;
    const Callback<Ref<Scene>> note(&owner, [](Ref<Scene> scene) { diary.push_back(scene ? scene->name : "none"); });
    const auto missing = Scenes::Load("scenes/sea", note);
    const auto unloaded = Scenes::Load("scenes/pier", note);
    // Unloaded before a frame has run, the scene never comes to be. Its callback is still called,
    // with none, but unlike the missing scene it logs no error.
    Scenes::Unload(unloaded);
    engine.RunFrames(2);
    EXPECT_FALSE(missing);
    EXPECT_FALSE(unloaded);
    EXPECT_THAT(diary, ElementsAre("none", "none"));
    EXPECT_THAT(engine.TakeErrors(), ElementsAre("The asset \"scenes/sea\" does not exist"));
}

TEST_F(Harbour, AnInstanceByAddressComesLaterOrWhenWaitedFor) {
    const auto parent = SceneObject::Make("Boat");
    const Callback<Ref<SceneObject>> note(parent.Get(), [](auto made) { diary.push_back(made ? "made" : "none"); });
    auto later = InstanceHandle::Make({"templates/lamp"}, parent, note);
    auto atOnce = InstanceHandle::Make({"templates/lamp"}, parent, note);
    EXPECT_FALSE(later.IsDone());
    // Waiting finishes this instance within the call, callback included, while the other one stays
    // pending until the next frame.
    EXPECT_EQ(atOnce.WaitForCompletion()->Parent(), parent);
    EXPECT_EQ(diary.back(), "made");
    engine.RunFrames(1);
    EXPECT_TRUE(later.Object());
    EXPECT_EQ(parent->ChildCount(), 2u);

    const InstanceHandle copy = later;
    // Copies of a handle share one instance, so releasing it through one makes the other invalid
    // as well. The object itself is gone after the next frame.
    later.Release();
    EXPECT_FALSE(copy.IsValid());
    engine.RunFrames(1);
    EXPECT_EQ(parent->ChildCount(), 1u);
}

TEST_F(Harbour, AnInstanceWhoseParentWentAwayIsNotMade) {
    const auto parent = SceneObject::Make("Boat");
    const auto handle = InstanceHandle::Make({"templates/lamp"}, parent);
    // The parent goes before the load completes. The handle still counts as done, but it has no
    // object, and the empty diary shows that no lamp was created on the way.
    DestroyNow(parent);
    engine.RunFrames(1);
    EXPECT_TRUE(handle.IsDone());
    EXPECT_FALSE(handle.Object());
    EXPECT_THAT(diary, ElementsAre());
}

TEST_F(Harbour, ThePoolHandsOutReturnedObjectsAgain) {
    const auto parent = SceneObject::Make("Boat");
    const auto first = ObjectPool::Take(Template("lamp"), parent);
    const auto second = ObjectPool::Take(Template("lamp"), parent);
    first->transform->SetLocalPosition({9, 9, 9});
    // Drops the entries of the two creations, so that those of Return stand alone.
    diary.clear();
    ObjectPool::Return(first);
    // Returning an object that already lies in the pool does nothing, hence a single "disabled"
    // entry.
    ObjectPool::Return(first);
    EXPECT_THAT(diary, ElementsAre("disabled Lamp"));
    EXPECT_EQ(parent->ChildCount(), 1u);

    // The same object comes back as if new: last among its siblings, and at the template's (0, 3,
    // 0) instead of the (9, 9, 9) it was moved to.
    EXPECT_EQ(ObjectPool::Take(Template("lamp"), parent), first);
    EXPECT_EQ(first->SiblingIndex(), 1u);
    EXPECT_EQ(first->transform->LocalPosition(), Vector3(0, 3, 0));
    EXPECT_EQ(diary.back(), "enabled Lamp");

    // With a delay the object stays in use until then: active after 0.4 seconds, switched off
    // after 0.6.
    ObjectPool::Return(second, 0.5f);
    engine.RunSeconds(0.4);
    EXPECT_TRUE(second->IsActive());
    engine.RunSeconds(0.2);
    EXPECT_FALSE(second->IsActive());
    // Destroyed while it lies in the pool, so Take has to pass it over. As first is still in use,
    // the result must be another object.
    DestroyNow(second);
    EXPECT_NE(ObjectPool::Take(Template("lamp"), parent), first);
}

} // namespace
} // namespace harbour
