/*
 * Checks how named actions follow the controls bound to them, and how a set announces its last
 * input source, listens for new bindings, and saves and loads them. Press changes one control and
 * runs the frame that makes it visible, and ActionListener collects the announcements as text. A
 * control stays held until Press is called for it again with 0, which several tests build on.
 */
#include "engine/input/input_action_set.h"

#include "engine/input/devices.h"
#include "support/test_game.h"

using namespace engine;

namespace {

Control Named(std::string_view name) { return Devices::FindControl(name); }

class SailorActions final : public InputActionSet {
public:
    // Each set adds its actions in this same order, which lets ReadsItsBindingsBack compare two
    // sets by index.
    const Shared<InputAction> left = Add("left", {Named("A"), Named("Pad.LeftStick.Left")});
    const Shared<InputAction> right =
        Add("right", {Named("D"), Named("Pad.LeftStick.Right"), Named("Mouse.MoveRight")});
    const Shared<InputAction> horn =
        Add("horn", {Named("X"), Named("Escape"), Named("Mouse.Left"), Named("Pad.South"), Named("Pad.Start")});
    const Shared<InputAction> zoom = Add("zoom", {Named("Mouse.WheelUp")});
    const Shared<InputAction> save = Add("save", {Binding(Named("S"), {Named("LeftControl")})});

    // Has a say in what listening may bind. It refuses Escape although horn has that key by
    // default, so the defaults aren't held to it.
    bool Accepts(const InputAction& /*action*/, const Binding& found) override {
        return found.control != Named("Escape") &&
               Devices::DeviceOf(found.control)->deviceClass != DeviceClass::TOUCH_SCREEN;
    }
};

std::string Names(const InputAction& action) {
    std::string names;
    for (const Binding& binding : action.Bindings()) names += binding.control.ToText() + " ";
    return names;
}

void Press(TestEngine& engine, std::string_view control, float value = 1) {
    Devices::SetValue(Named(control), value);
    engine.RunFrames(1);
}

// Writes down what a set announces.
class ActionListener : public Trackable {
public:
    explicit ActionListener(InputActionSet& set) {
        set.bindingAdded.Add(this, [this](Shared<InputAction> action) { heard += "added " + action->name + " "; });
        set.listeningEnded.Add(this, [this](Shared<InputAction> action) { heard += "ended " + action->name + " "; });
        set.sourceChanged.Add(this, [this](InputSourceKind kind, DeviceStyle style) {
            heard += NameOf(kind) + "/" + NameOf(style) + " ";
        });
    }
    std::string Take() { return std::exchange(heard, {}); }

private:
    std::string heard;
};

} // namespace

TEST(InputAction, IsPressedOnceWhateverHoldsIt) {
    TestEngine engine;
    SailorActions actions;
    Press(engine, "X");
    EXPECT_TRUE(actions.horn->WasPressed());
    // X already holds the action, so a second control makes no new press, and letting go of X
    // makes no release while the second is down.
    Press(engine, "Pad.South");
    EXPECT_FALSE(actions.horn->WasPressed());
    Press(engine, "X", 0);
    EXPECT_FALSE(actions.horn->WasReleased());
    Press(engine, "Pad.South", 0);
    EXPECT_TRUE(actions.horn->WasReleased());
}

TEST(InputAction, NeedsTheModifiersOfItsKey) {
    TestEngine engine;
    SailorActions actions;
    Press(engine, "S");
    EXPECT_FALSE(actions.save->IsPressed());
    Press(engine, "S", 0);
    Press(engine, "LeftControl");
    Press(engine, "S");
    EXPECT_TRUE(actions.save->WasPressed());
    // S is still down here; losing the modifier alone releases the action.
    Press(engine, "LeftControl", 0);
    EXPECT_TRUE(actions.save->WasReleased());
}

TEST(InputAxis, AddsUpBothDirections) {
    TestEngine engine;
    SailorActions actions;
    const TwoAxisInput move(actions.left, actions.right, actions.save, actions.horn);
    Press(engine, "Pad.LeftStick.Left", 0.75f);
    EXPECT_EQ(move.Value(), Vector2(-0.75f, 0));
    Press(engine, "D");
    // The key's 1 minus the stick's 0.75. Unlike a second control of one action, the opposite
    // action of an axis does count as a new press.
    EXPECT_EQ(move.Value(), Vector2(0.25f, 0));
    EXPECT_TRUE(move.WasPressed());
    Press(engine, "D", 0);
    EXPECT_FALSE(move.WasReleased()) << "the stick still holds it";
    Press(engine, "Pad.LeftStick.Left", 0);
    EXPECT_TRUE(move.WasReleased());
}

TEST(InputActionSet, KnowsWhatWorkedItLast) {
    TestEngine engine;
    SailorActions actions;
    ActionListener listener(actions);
    AttachedDevices::Attach(MakeShared<InputDevice>("Pad", DeviceClass::CONTROLLER, DeviceStyle::NINTENDO_SWITCH));
    const std::pair<const char*, const char*> cases[] = {{"A", "KEY/GENERIC "},
                                                         {"D", ""},
                                                         {"Q", ""},
                                                         {"Mouse.WheelUp", "MOUSE/GENERIC "},
                                                         {"Pad.LeftStick.Left", "DEVICE/NINTENDO_SWITCH "}};
    for (const auto& [control, announced] : cases) {
        Press(engine, control);
        EXPECT_EQ(listener.Take(), announced) << control;
    }
    actions.SetLastSource(InputSourceKind::KEY, DeviceStyle::GENERIC);
    EXPECT_EQ(listener.Take(), "KEY/GENERIC ");
    // Mouse.MoveRight is bound to right, so these steps work an action without making the mouse
    // the last source. The stick, held since the loop, doesn't become it either.
    for (const float x : {100, 300, 500}) {
        Devices::MovePointer({x, 100});
        engine.RunFrames(1);
    }
    EXPECT_EQ(listener.Take(), "") << "neither mouse movement nor what is merely held counts";
}

TEST(InputActionSet, ListensForABinding) {
    struct Case {
        const char* control;
        const char* bindings;
        const char* heard;
    };
    // A new binding replaces those of its own device and takes their place in the order: F removes
    // X and Escape, Pad.North removes Pad.South and Pad.Start. Escape ends the listening without a
    // binding, while the wheel is passed over and listening goes on.
    const Case cases[] = {
        {"F", "F Mouse.Left Pad.South Pad.Start ", "added horn ended horn "},
        {"LeftShift", "LeftShift Mouse.Left Pad.South Pad.Start ", "added horn ended horn "},
        {"Pad.North", "X Escape Mouse.Left Pad.North ", "added horn ended horn "},
        {"Mouse.Right", "X Escape Mouse.Right Pad.South Pad.Start ", "added horn ended horn "},
        {"Escape", "X Escape Mouse.Left Pad.South Pad.Start ", "ended horn "},
        {"Mouse.WheelUp", "X Escape Mouse.Left Pad.South Pad.Start ", ""},
    };
    TestEngine engine;
    for (const Case& one : cases) {
        SailorActions actions;
        actions.horn->ListenForBinding();
        ActionListener listener(actions);
        Press(engine, one.control);
        EXPECT_FALSE(Devices::WasPressed(Named(one.control))) << "nobody else hears of it";
        EXPECT_EQ(Names(*actions.horn), one.bindings) << one.control;
        // A change of source may be announced first, so only the end is compared. For the wheel
        // the expected text is empty and matches anything; there the check of IsListening decides.
        EXPECT_TRUE(listener.Take().ends_with(one.heard)) << one.control;
        EXPECT_EQ(actions.IsListening(), std::string_view(one.heard).empty()) << one.control;
        Press(engine, one.control, 0);
        actions.horn->RestoreDefaults();
        EXPECT_EQ(Names(*actions.horn), "X Escape Mouse.Left Pad.South Pad.Start ");
    }
}

TEST(InputActionSet, TakesNoMouseButtonsWhereTheOptionsSaySo) {
    TestEngine engine;
    SailorActions actions;
    actions.horn->listenOptions = ListenOptions{.takesMouseButtons = false};
    actions.horn->ListenForBinding();
    Press(engine, "Mouse.Right");
    EXPECT_TRUE(actions.horn->IsListening());
    actions.left->ListenForBinding();
    EXPECT_FALSE(actions.horn->IsListening()) << "one action listens at a time";
}

TEST(InputActionSet, ReadsItsBindingsBack) {
    SailorActions changed, read;
    // Takes away one binding of two, the middle one of three and the only one. The other set
    // starts with the defaults, so loading has to remove bindings too, down to none for save.
    changed.left->RemoveBinding(Named("A"));
    changed.right->RemoveBinding(Named("Pad.LeftStick.Right"));
    changed.save->RemoveBinding(changed.save->Bindings().front());
    read.LoadBindings(changed.SaveBindings());
    for (std::size_t index = 0; index < read.Actions().size(); ++index) {
        EXPECT_EQ(read.Actions()[index]->Bindings(), changed.Actions()[index]->Bindings());
    }
}

TEST(InputActionSet, KeepsTheDefaultsOfWhatItCantRead) {
    // An empty list after the equals sign is valid and leaves no binding. A line that lacks the
    // sign or its line break, or holds nothing but commas, leaves the defaults.
    const std::pair<const char*, const char*> cases[] = {
        {"", "A Pad.LeftStick.Left "},
        {"left=Q\n", "Q "},
        {"left=\n", ""},
        {"left=Q\nleft=Q,Nonsense\n", "Q "},
        {"left=Q,F1", "A Pad.LeftStick.Left "}, // cut off: it may have been F12
        {"left", "A Pad.LeftStick.Left "},
        {"left\n", "A Pad.LeftStick.Left "},
        {"left=,,\n", "A Pad.LeftStick.Left "},
        {"left=Q+\xff\n", "A Pad.LeftStick.Left "},
        {"{\"left\": [\"Q\"]}\n", "A Pad.LeftStick.Left "},
    };
    for (const auto& [text, bindings] : cases) {
        SailorActions actions;
        // Removing a default first shows that loading starts from the defaults and not from the
        // current bindings.
        actions.left->RemoveBinding(Named("A"));
        actions.LoadBindings(text);
        EXPECT_EQ(Names(*actions.left), bindings) << text;
        EXPECT_EQ(Names(*actions.save), "S ") << text;
    }
}
