/*
 * Pins down when components receive their callbacks as they are added, switched, moved and
 * destroyed. Recorders write "name.Callback" into one shared log, and a function placed in
 * reactions runs inside the callback of that name, which lets tests change the scene in the middle
 * of a pass. Switching takes effect within the call, whereas Destroy waits for the end of the
 * frame and DestroyNow does not. Since taking the log empties it, each comparison covers only what
 * happened after the previous one.
 */
#include "engine/objects/lifecycle.h"

#include "support/recorder.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class LifecycleTest : public testing::Test {
protected:
    TestEngine engine;

    void SetUp() override {
        // Both types are registered before a test adds one of them.
        Types::Add<Recorder>();
        Types::Add<EarlyRecorder>();
        Recorder::Take();
    }
    template <class T = Recorder>
    Ref<T> Add(const std::string& name, Ref<SceneObject> parent = {}) {
        return SceneObject::Make(name, parent)->Add<T>();
    }
    // Everything below it waits for its activation.
    Ref<SceneObject> MakeInactive(Ref<SceneObject> parent = {}) {
        auto made = SceneObject::Make("inactive", parent);
        made->SetActive(false);
        return made;
    }
};

} // namespace

// Expects EarlyRecorder to finish both Created and Enabled before the others start, even though b
// lies below a. Components of equal order are all created before the first is enabled. Switching
// off instead goes down the tree, parent first, and switching on again does not repeat Created.
TEST_F(LifecycleTest, CreatesAndEnablesOneOrderValueAfterTheOther) {
    auto root = MakeInactive();
    auto a = Add("a", root);
    Add<EarlyRecorder>("b", a->object);
    Add("c", root);
    EXPECT_EQ(Recorder::Take(), "");
    root->SetActive(true);
    EXPECT_EQ(Recorder::Take(), "b.Created b.Enabled a.Created c.Created a.Enabled c.Enabled ");
    root->SetActive(false);
    EXPECT_EQ(Recorder::Take(), "a.Disabled b.Disabled c.Disabled ");
    root->SetActive(true);
    EXPECT_EQ(Recorder::Take(), "b.Enabled a.Enabled c.Enabled ");
}

TEST_F(LifecycleTest, SwitchesInsideTheCall) {
    auto a = Add("a");
    Recorder::Take();
    // Each step builds on the state left by the one before. A callback is due only when the
    // combined state changes: the component's own switch, its object's and those of the objects
    // above. Step 3 is therefore silent, as the object is still off, and step 4 is not.
    const std::pair<std::function<void()>, const char*> steps[] = {{[&] { a->SetEnabled(false); }, "a.Disabled "},
                                                                   {[&] { a->SetEnabled(false); }, ""},
                                                                   {[&] { a->object->SetActive(false); }, ""},
                                                                   {[&] { a->SetEnabled(true); }, ""},
                                                                   {[&] { a->object->SetActive(true); }, "a.Enabled "},
                                                                   {[&] { a->object->SetParent(MakeInactive()); }, "a.Disabled "},
                                                                   {[&] { a->object->SetParent({}); }, "a.Enabled "}};
    for (std::size_t step = 0; step < std::size(steps); ++step) {
        steps[step].first();
        // Taken without running a frame, which shows that the callbacks ran inside the call.
        EXPECT_EQ(Recorder::Take(), steps[step].second) << "step " << step;
    }
}

TEST_F(LifecycleTest, WhoSwitchesItsObjectOnAgainLeavesNobodyOff) {
    auto a = Add("a");
    auto b = a->object->Add<Recorder>();
    a->reactions["Disabled"] = [&] {
        a->reactions.clear();
        // Switches the object on while the outer call is still switching it off and b is next in
        // line. The outer call must not leave b off afterwards.
        a->object->SetActive(true);
    };
    a->object->SetActive(false);
    EXPECT_TRUE(a->IsActiveAndEnabled());
    EXPECT_TRUE(b->IsActiveAndEnabled());
}

TEST_F(LifecycleTest, WhoSwitchesOffDuringCreationIsNotEnabled) {
    auto root = MakeInactive();
    auto a = Add("a", root);
    auto b = Add("b", root);
    auto c = Add("c", root);
    // Created has run for a, so switching it on later brings only Enabled. The object of c goes
    // off before its turn, so c keeps both callbacks for later.
    a->reactions["Created"] = [&] { a->SetEnabled(false); };
    b->reactions["Created"] = [&] { c->object->SetActive(false); };
    root->SetActive(true);
    EXPECT_EQ(Recorder::Take(), "a.Created b.Created b.Enabled ");
    engine.RunFrames(1);
    EXPECT_EQ(Recorder::Take("a."), "");
    a->SetEnabled(true);
    c->object->SetActive(true);
    EXPECT_EQ(Recorder::Take(), "a.Enabled c.Created c.Enabled ");
}

TEST_F(LifecycleTest, GivesTheFirstFrameBeforeAnyOther) {
    auto old = Add("old");
    auto late = Add("late");
    // Added last but called first in each phase, because of its order value; old and late follow
    // by age. A phase goes through all components before the next phase begins.
    Add<EarlyRecorder>("early");
    Recorder::Take();
    engine.RunFrames(1);
    EXPECT_EQ(Recorder::Take(),
              "early.FirstFrame old.FirstFrame late.FirstFrame "
              "early.FixedStep old.FixedStep late.FixedStep "
              "early.Frame old.Frame late.Frame "
              "early.LateFrame old.LateFrame late.LateFrame ");
    old->reactions["Frame"] = [&] {
        old->reactions.clear();
        Add("new");
    };
    engine.RunFrames(1);
    // A component added in the middle of a frame is created and enabled at once, but gets no
    // LateFrame in that frame. Its frame callbacks begin with FirstFrame in the next one.
    EXPECT_EQ(Recorder::Take("new."), "new.Created new.Enabled ");
    engine.RunFrames(1);
    EXPECT_EQ(Recorder::Take("new."), "new.FirstFrame new.FixedStep new.Frame new.LateFrame ");
}

TEST_F(LifecycleTest, ComponentsOfOneOrderValueAreUpdatedByAgeEvenAfterAPause) {
    auto a = Add("a");
    Add("b");
    engine.RunFrames(1);
    // Leaving and coming back must not move a behind b, which was added later.
    a->SetEnabled(false);
    engine.RunFrames(1);
    a->SetEnabled(true);
    Recorder::Take();
    engine.RunFrames(1);
    EXPECT_EQ(Recorder::Take(".Frame"), "a.Frame b.Frame ");
}

TEST_F(LifecycleTest, DestroysAtTheEndOfTheFrame) {
    auto parent = Add("parent");
    auto child = Add("child", parent->object);
    engine.RunFrames(1);
    Ref<Component> seenDuringTheCall;
    child->transform->SetPosition({1, 2, 3});
    child->reactions["Destroyed"] = [&] {
        // Copied while the component can still be reached. The copy does not keep it alive and
        // turns empty with the other references.
        seenDuringTheCall = child;
        EXPECT_EQ(child->Position(), Vector3(1, 2, 3));
    };
    parent->reactions["Frame"] = [&] { Destroy(parent->object); };
    Recorder::Take();
    engine.RunFrames(1);
    // Compares only the end of the log, so it does not matter whether a fixed step fell into this
    // frame. The child still gets Frame and LateFrame after its parent has asked for destruction.
    EXPECT_TRUE(
        Recorder::Take().ends_with("parent.Frame child.Frame parent.LateFrame child.LateFrame parent.Disabled "
                                   "child.Disabled parent.Destroyed child.Destroyed "));
    EXPECT_FALSE(parent);
    EXPECT_FALSE(child);
    EXPECT_FALSE(seenDuringTheCall) << "it was one while the callback ran, and is empty now";
    EXPECT_THROW(child->Name(), NullReference);
}

TEST_F(LifecycleTest, DestroysChildrenAtOnceOrWithTheFrame) {
    auto parent = Add("parent");
    for (const auto destroy : {&DestroyChildren, &DestroyChildrenNow}) {
        auto first = Add("first", parent->object), second = Add("second", parent->object);
        destroy(*parent->object);
        // The delayed variant leaves both children in place until the frame ends, the immediate
        // one has removed them on return.
        EXPECT_EQ(parent->object->ChildCount(), destroy == &DestroyChildren ? 2u : 0u);
        engine.RunFrames(1);
        EXPECT_FALSE(first || second);
    }
    EXPECT_TRUE(parent);
}

TEST_F(LifecycleTest, WhoDestroysItselfFinishesItsCall) {
    auto a = Add("a");
    engine.RunFrames(1);
    // Holds a plain pointer, as the reference is empty once the object is destroyed. The memory
    // has to last until the running callback returns.
    a->reactions["Frame"] = [self = a.Get()] {
        DestroyNow(self->object);
        EXPECT_FALSE(self->IsAlive());
        EXPECT_EQ(self->reactions.size(), 1u) << "its memory is still there";
    };
    Recorder::Take();
    // The second frame would show calls to the dead component, if there were any.
    engine.RunFrames(2);
    EXPECT_TRUE(Recorder::Take().ends_with("a.Frame a.Disabled a.Destroyed "));
}

TEST_F(LifecycleTest, ADestroyedComponentCannotComeBack) {
    // Captures nothing and takes the recorder as a parameter, because a coroutine does not keep
    // the captures of its lambda alive.
    const auto wait = [](Recorder& recorder) -> Routine {
        co_await NextFrame();
        Recorder::Write("woke " + recorder.Name());
    };
    auto a = Add("a");
    // Tries each way back to life from within Destroyed: the component's switch, the object's
    // switch and a new routine. None may lead to another callback, nor may the routine wake.
    a->reactions["Destroyed"] = [&, self = a.Get()] {
        self->SetEnabled(true);
        self->object->SetActive(false);
        self->object->SetActive(true);
        self->StartRoutine(wait(*self));
    };
    Destroy(a);
    engine.RunFrames(1);
    Recorder::Take();
    engine.RunFrames(2);
    EXPECT_EQ(Recorder::Take(), "");
    // A transform cannot be destroyed apart from its object.
    EXPECT_THROW(Destroy(SceneObject::Make("b")->transform), std::logic_error);
}

TEST_F(LifecycleTest, ACallbackMayDestroyWhatItLiesBelow) {
    auto parent = Add("parent");
    auto child = Add("child", parent->object);
    // Destroys the parent while the child's own destruction is under way. The inner call must not
    // disable the child again, and both must be destroyed exactly once.
    child->reactions["Disabled"] = [&] { DestroyNow(parent->object); };
    Recorder::Take();
    DestroyNow(child->object);
    EXPECT_EQ(Recorder::Take(), "child.Disabled parent.Disabled parent.Destroyed child.Destroyed ");
    engine.RunFrames(1);
}

TEST_F(LifecycleTest, WhoIsSwitchedOffMayDestroyWhatLiesBelowIt) {
    auto parent = Add("parent");
    Add("child", parent->object);
    // The children vanish while the parent's object is still being switched off. The child gets
    // its Disabled from the destruction, and the outer call must not give it a second one.
    parent->reactions["Disabled"] = [&] { DestroyChildrenNow(*parent->object); };
    Recorder::Take();
    parent->object->SetActive(false);
    EXPECT_EQ(Recorder::Take(), "parent.Disabled child.Disabled child.Destroyed ");
    engine.RunFrames(2);
}

TEST_F(LifecycleTest, WhatIsAddedDuringADestroyIsDestroyedToo) {
    auto parent = Add("parent");
    auto child = Add("child", parent->object);
    Ref<SceneObject> dying = parent->object;
    Ref<Component> newChild, newComponent;
    // By now the destruction is already running, so both additions come late. They must be gone
    // when DestroyNow returns, without waiting for a frame.
    child->reactions["Destroyed"] = [&] {
        newChild = Add("late", dying);
        newComponent = child->object->Add<EarlyRecorder>();
    };
    DestroyNow(dying);
    EXPECT_FALSE(newChild);
    EXPECT_FALSE(newComponent);
    engine.RunFrames(1);
    EXPECT_TRUE(Scenes::FindAll<Recorder>(true).empty());
}

TEST_F(LifecycleTest, DisablesAllBeforeItDestroysThem) {
    auto parent = Add("parent");
    Add("child", parent->object);
    // Never activated and so never created, which is why it receives neither Disabled nor
    // Destroyed.
    Add("waiting", MakeInactive(parent->object));
    Recorder::Take();
    Destroy(parent->object, 0.5f);
    // The delay of 0.5 is still running after 0.4 seconds and has passed after 0.6.
    engine.RunSeconds(0.4);
    EXPECT_TRUE(parent);
    engine.RunSeconds(0.2);
    const std::string calls = Recorder::Take();
    EXPECT_TRUE(calls.ends_with("parent.Disabled child.Disabled parent.Destroyed child.Destroyed ")) << calls;
}

TEST_F(LifecycleTest, CatchesEveryFailureOnItsOwn) {
    const std::string callbacks[] = {"Created", "Enabled",   "FirstFrame", "FixedStep",
                                     "Frame",   "LateFrame", "Disabled",   "Destroyed"};
    for (const std::string& callback : callbacks) {
        // Adding to an active object would call Created and Enabled at once, before the reaction
        // is in place.
        auto root = MakeInactive();
        Add("failing", root)->reactions[callback] = [] { throw std::runtime_error("no luck"); };
        Add("next", root);
        root->SetActive(true);
        // This frame brings the four frame callbacks; the one after Destroy brings Disabled and
        // Destroyed.
        engine.RunFrames(1);
        Destroy(root);
        engine.RunFrames(1);
        // The component after the failing one must still get the same callback.
        EXPECT_NE(Recorder::Take().find("next." + callback), std::string::npos) << callback;
        const auto errors = engine.TakeErrors();
        ASSERT_FALSE(errors.empty()) << callback;
        // Only the first error is compared, since a callback such as FixedStep may fail more than
        // once.
        EXPECT_EQ(errors[0], "[Recorder] On" + callback + " of failing: no luck");
    }
}
