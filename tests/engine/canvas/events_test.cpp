/*
 * Feeds pointer, touch and key input to a canvas and checks which objects hear which events, and
 * in what order. Listeners and drag handlers append words to one shared string; the helpers
 * MoveTo, Set and Touch change a device, run a frame and return the words while emptying the
 * string. Each expectation therefore covers just what happened since the string was last emptied.
 * The objects are outer, inner inside it and other apart from both. The last two tests deal with
 * selection by direction keys and with buttons.
 */
#include "engine/canvas/event_system.h"

#include "engine/canvas/button.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/input/control_table.h"
#include "engine/input/cursor.h"
#include "engine/input/devices.h"
#include "engine/reflection/type_builder.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

// Shared by all handlers and tests, so words that a test leaves unread would turn up in the next
// one.
std::string heard;

void Hear(const std::string& what) { heard += (heard.empty() ? "" : " ") + what; }

std::string Heard() { return std::exchange(heard, {}); }

// Writes down everything that it hears, as "enter:NAME".
class Listener final : public Component,
                       public PointerEnterHandler,
                       public PointerExitHandler,
                       public PointerDownHandler,
                       public PointerUpHandler,
                       public PointerClickHandler,
                       public SelectHandler,
                       public DeselectHandler,
                       public SubmitHandler {
public:
    Ref<SceneObject> selectsWhenDeselected;

    void OnPointerEnter(const PointerEvent& event) override { Hear("enter", event); }
    // A pointer that goes on to a child has not fully left the parent, which is written as
    // "inward".
    void OnPointerExit(const PointerEvent& event) override { Hear(event.hasFullyLeft ? "exit" : "inward", event); }
    void OnPointerDown(const PointerEvent& event) override { Hear("down", event); }
    void OnPointerUp(const PointerEvent& event) override { Hear("up", event); }
    void OnPointerClick(const PointerEvent& event) override { Hear("click", event); }
    void OnSelect(const CanvasEvent&) override { ::Hear("select:" + Name()); }
    void OnDeselect(const CanvasEvent&) override {
        ::Hear("deselect:" + Name());
        // Selects in the middle of another selection, to show which of the two wins.
        if (selectsWhenDeselected) EventSystem::Select(selectsWhenDeselected);
    }
    void OnSubmit(const CanvasEvent&) override { ::Hear("submit:" + Name()); }

    static void Describe(TypeBuilder<Listener>& type) { type.Base<Component>(); }

private:
    // Hides the free function of the same name within the class, hence the leading colons
    // elsewhere. Touches add their id, so finger 1 on inner gives "inner1".
    void Hear(const std::string& what, const PointerEvent& event) {
        ::Hear(what + ":" + Name() + (event.IsTouch() ? std::to_string(event.pointerId) : ""));
    }
};

class Dragged final : public Component, public DragHandler {
public:
    void OnDragBegin(const PointerEvent&) override { Hear("begin"); }
    void OnDrag(const PointerEvent&) override { Hear("drag"); }
    void OnDragEnd(const PointerEvent&) override { Hear("end"); }
    static void Describe(TypeBuilder<Dragged>& type) { type.Base<Component>(); }
};

class Events : public testing::Test {
protected:
    Events() {
        // The types are made known before the first object gets such a component.
        Types::Add<Listener>();
        Types::Add<Dragged>();
        outer = AddHeard("outer", {}, {100, 100, 200, 200});
        inner = AddHeard("inner", outer, {50, 50, 50, 50});
        other = AddHeard("other", {}, {400, 100, 100, 100});
    }

    Ref<RectTransform> AddHeard(const std::string& name, Ref<RectTransform> parent, const Rect& place) {
        auto made = canvas.Add(name, parent, place);
        made->object->Add<Image>();
        made->object->Add<Listener>();
        return made;
    }
    std::string MoveTo(const Vector2& point) {
        Devices::MovePointer(point);
        canvas.RunFrames(1);
        return Heard();
    }
    std::string Set(std::string_view control, float value) {
        Devices::SetValue(Devices::FindControl(control), value);
        canvas.RunFrames(1);
        return Heard();
    }
    std::string Touch(std::int64_t id, const Vector2& point, bool isDown) {
        Devices::SetTouch(id, point, isDown);
        canvas.RunFrames(1);
        return Heard();
    }

    TestCanvas canvas;
    Ref<RectTransform> outer;
    Ref<RectTransform> inner;
    Ref<RectTransform> other;
};

} // namespace

TEST_F(Events, PointersEnterAndLeaveWhatIsAroundTheFrontObject) {
    EXPECT_EQ(MoveTo({160, 160}), "enter:inner enter:outer");
    // Outer hears "enter" again when the pointer comes back from its child, although it was never
    // told of a full exit.
    EXPECT_EQ(MoveTo({110, 110}), "exit:inner enter:outer");
    EXPECT_EQ(MoveTo({160, 160}), "inward:outer enter:inner");
    EXPECT_EQ(MoveTo({410, 110}), "exit:inner exit:outer enter:other");
    other->object->SetActive(false);
    // An object that was switched off hears no exit. Switched on again under the resting pointer,
    // it is entered anew.
    canvas.RunFrames(1);
    EXPECT_EQ(Heard(), "");
    other->object->SetActive(true);
    canvas.RunFrames(1);
    EXPECT_EQ(Heard(), "enter:other");
}

TEST_F(Events, AClickIsAPressAndAReleaseOnTheSameObject) {
    MoveTo({160, 160});
    EXPECT_EQ(Set("Mouse.Left", 1), "down:inner");
    EXPECT_EQ(Set("Mouse.Left", 0), "up:inner click:inner");
    Set("Mouse.Left", 1);
    // The button goes up over another object: the pressed one still hears "up", but there is no
    // click.
    MoveTo({410, 110});
    EXPECT_EQ(Set("Mouse.Left", 0), "up:inner");
    // With its listener off, inner takes no events and the press goes on to its parent.
    inner->object->Get<Listener>()->SetEnabled(false);
    MoveTo({160, 160});
    EXPECT_EQ(Set("Mouse.Right", 1), "");
    EXPECT_EQ(Set("Mouse.Left", 1), "down:outer");
    // A reset ends the press without a click and lets the pointer enter afresh. The button is
    // still down, but its later release means nothing.
    EventSystem::Reset();
    canvas.RunFrames(1);
    EXPECT_EQ(Heard(), "up:outer exit:outer enter:outer");
    EXPECT_EQ(Set("Mouse.Left", 0), "");
}

TEST_F(Events, ADragTakesTheClickAwayFromWhatLiesInside) {
    outer->object->Add<Dragged>();
    MoveTo({160, 160});
    Set("Mouse.Left", 1);
    // 5 units are too few for a drag, 20 are enough. When it begins, inner hears "up" and loses
    // its click, so the release brings only "end".
    EXPECT_EQ(MoveTo({165, 160}), "");
    EXPECT_EQ(MoveTo({180, 160}), "up:inner begin drag");
    EXPECT_EQ(Set("Mouse.Left", 0), "end");
    Set("Mouse.Right", 1);
    EXPECT_EQ(MoveTo({160, 160}), "");
}

TEST_F(Events, FollowsSeveralFingers) {
    EXPECT_EQ(Touch(1, {160, 160}, true), "enter:inner1 enter:outer1 down:inner1");
    EXPECT_EQ(Touch(2, {410, 110}, true), "enter:other2 down:other2");
    // A lifted finger no longer points at anything, so the exits follow at once, unlike with the
    // mouse.
    EXPECT_EQ(Touch(1, {160, 160}, false), "up:inner1 click:inner1 exit:inner1 exit:outer1");
    EventSystem::acceptsTouch = false;
    // Once touch is refused, a finger that was down is let go without a click, and new ones are
    // ignored.
    EXPECT_EQ(Touch(2, {410, 110}, false), "up:other2 exit:other2");
    EXPECT_EQ(Touch(3, {410, 110}, true), "");
    EventSystem::acceptsTouch = true;
}

TEST_F(Events, ALockedMouseTouchesNothing) {
    MoveTo({410, 110});
    Cursor::lock = CursorLock::LOCKED;
    canvas.RunFrames(1);
    EXPECT_EQ(Heard(), "exit:other");
    EXPECT_EQ(Set("Mouse.Left", 1), "");
    // The lock outlives the test, so it has to be undone for the others.
    Cursor::lock = CursorLock::FREE;
}

TEST_F(Events, OneObjectIsSelectedAndHandlersMayChooseAnother) {
    EventSystem::Select(outer->object);
    EventSystem::Select(other->object);
    EXPECT_EQ(Heard(), "select:outer deselect:outer select:other");
    EXPECT_EQ(Set("Return", 1), "submit:other");
    other->object->Get<Listener>()->selectsWhenDeselected = outer->object;
    // While other is being deselected, its handler selects outer. That choice stands, and inner
    // never hears that it was selected.
    EventSystem::Select(inner->object);
    EXPECT_EQ(Heard(), "deselect:other select:outer");
    EXPECT_EQ(EventSystem::Selected(), outer->object);
    DestroyNow(outer->object);
    EXPECT_FALSE(EventSystem::Selected());
}

TEST_F(Events, DirectionsThatWereHeldBeforeDoNotMoveTheSelection) {
    auto left = canvas.Add("left", {}, {600, 300, 100, 50})->object->Add<Selectable>();
    canvas.Add("right", {}, {800, 300, 100, 50})->object->Add<Selectable>();
    left->Select();
    Devices::SetValue(ControlNamed("RightArrow"), 1);
    // The devices run a frame of their own, so the press is already an old one when the canvas
    // first sees it. Holding it for a second must not move the selection either.
    Devices::RunFrame();
    canvas.RunSeconds(1);
    EXPECT_EQ(EventSystem::Selected(), left->object);

    EventSystem::Select({}); // as at the helm
    Set("RightArrow", 0);
    // Pressed while nothing is selected; a control that is selected later must not inherit the
    // press.
    Set("RightArrow", 1);
    left->Select();
    canvas.RunSeconds(1);
    EXPECT_EQ(EventSystem::Selected(), left->object);
}

TEST_F(Events, ButtonsAreWorkedByPointersKeysAndControllers) {
    const auto addButton = [&](const std::string& name, const Rect& place) {
        auto button = canvas.Add(name, {}, place)->object->Add<Button>();
        button->object->Add<Image>();
        button->onClick.Add(button.Get(), [name] { Hear(name); });
        return button;
    };
    auto left = addButton("left", {600, 300, 100, 50});
    auto right = addButton("right", {800, 310, 100, 50});
    // Its centre is 60 to the right of left's but 70 lower, so Right has to prefer the button that
    // lies straight across.
    auto below = addButton("below", {660, 230, 100, 50}); // and a little to the right
    MoveTo({610, 310});
    EXPECT_EQ(left->State(), SelectionState::HIGHLIGHTED);
    Set("Mouse.Left", 1);
    EXPECT_EQ(left->State(), SelectionState::PRESSED);
    EXPECT_EQ(Set("Mouse.Left", 0), "left");
    EXPECT_EQ(left->State(), SelectionState::SELECTED);

    Set("RightArrow", 1);
    EXPECT_EQ(EventSystem::Selected(), right->object);
    EXPECT_EQ(Set("Pad.South", 1), "right");
    // An explicit link overrules the layout: Up now leads to a button that lies further down.
    right->navigation = {.mode = SelectionLinks::EXPLICIT, .up = below, .down = {}, .left = {}, .right = {}};
    Set("Pad.Up", 1);
    EXPECT_EQ(EventSystem::Selected(), below->object);

    const auto group = canvas.root->object->Add<CanvasGroup>();
    group->SetInteractable(false);
    EXPECT_EQ(below->State(), SelectionState::DISABLED);
    EXPECT_EQ(Set("Space", 1), "");
    // Gives the tint time to fade to the disabled colour.
    canvas.RunSeconds(0.2);
    EXPECT_EQ(below->object->Get<Image>()->Tint(), below->colours.disabled);
}
