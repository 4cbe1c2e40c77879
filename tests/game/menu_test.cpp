/*
 * Plays one menu from start to end with each kind of input, and then checks that its texts fit in
 * each language. The two fixtures differ in how they send input; both inherit the same TearDown,
 * which demands the same final state whatever the device was. A question that is open only for a
 * while can't be seen at the end, so the tests note it on the way with SeeQuestion. The steps
 * build on each other and on what is selected, so their order matters.
 */
#include <set>

#include "engine/canvas/dropdown.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/slider.h"
#include "engine/canvas/text_input.h"
#include "engine/canvas/toggle.h"
#include "engine/input/devices.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene.h"
#include "engine/render/drawing.h"
#include "engine/text/text.h"
#include "support/drive.h"

using namespace engine;

namespace {

// Strings of one file are initialised from top to bottom, so this one has to come before those
// built from it.
const std::string window = "/Menu/Window";
const std::string goods = window + "/Cargo/Goods";
const std::string settings = window + "/Settings";
const std::string dialog = "/Menu/Dialog";

// TearDown looks the dialog up when it has been put away, so the search has to reach inactive
// objects too.
Ref<SceneObject> Object(const std::string& path) { return Scenes::FindObject(path, true); }
template <class T>
Ref<T> Find(const std::string& path) {
    return Object(path)->Get<T>();
}

// A menu that is nothing but content. Whoever plays it does the same: goes through the cargo, turns the volume up,
// chooses the next text size, switches the hints off, and asks to leave but stays.
class Menu : public testing::Test {
protected:
    // Members are made before this body runs, so the game is already there to be given its first
    // frames.
    Menu() { game("frames 2"); }
    void TearDown() override {
        EXPECT_GT(Find<Slider>(settings + "/Volume Row/Volume")->Value(), 0.7f);
        EXPECT_EQ(Find<Dropdown>(settings + "/Text Size Row/Text Size")->Value(), 2);
        EXPECT_FALSE(Find<Toggle>(settings + "/Hints Row/Hints")->IsOn());
        EXPECT_TRUE(wasAsked);
        EXPECT_FALSE(Object(dialog)->IsActive());
        EXPECT_EQ(EventSystem::Selected(), Object(settings + "/Leave"));
    }

    // The words go to whatever has the focus, so the text box must be chosen first. Comparing the
    // whole value also shows that a letter of two bytes, such as the ä, arrives intact.
    void Write(const char* words) {
        Devices::TypeText(words);
        game("frames 2");
        EXPECT_EQ(Find<TextInput>(settings + "/Boat Row/Boat")->Value(), words);
    }
    // To be called between asking to leave and answering; TearDown runs too late to see the dialog
    // open.
    void SeeQuestion() { wasAsked = Object(dialog)->IsActive(); }

    Drive game{"menu"};
    bool wasAsked = false;
};

struct Keys {
    const char *up, *down, *left, *right, *submit;

    // Names the set in the test output. The first key will do, as it differs in each set, while
    // both controller sets share their submit button.
    friend void PrintTo(const Keys& keys, std::ostream* out) { *out << keys.up; }
};

class MenuByKeys : public Menu, public testing::WithParamInterface<Keys> {
protected:
    // A press lasts 3 frames and 8 are run, so the key is up again before the next one. Otherwise
    // the same key twice in a row could pass for one long press.
    void Press(std::initializer_list<const char*> keys) {
        for (const char* key : keys) {
            game("press " + std::string(key) + " 0.05");
            game("frames 8");
        }
    }
};

// With a mouse and with a finger.
struct Hand {
    const char *move, *click;

    friend void PrintTo(const Hand& hand, std::ostream* out) { *out << hand.click; }
};

class MenuByPointer : public Menu, public testing::WithParamInterface<Hand> {
protected:
    // Without an action this is a mere move; "down" and "up" begin and end a drag.
    void Point(const Vector2& place, const char* action = "") {
        game(std::string(GetParam().move) + " " + std::to_string(place.x) + " " + std::to_string(place.y) + " " +
             action);
        game("frames 3");
    }
    static Vector2 MiddleOf(const Ref<SceneObject>& object) {
        const auto corners = RectTransform::Of(object.Get())->Corners();
        // Corners 0 and 2 lie opposite each other, so their mean is the middle even if the object
        // is scaled or turned.
        return (corners[0] + corners[2]) / 2.0f;
    }
    void Drag(const Ref<SceneObject>& object, const Vector2& way) {
        // Read once, because the object may follow the pointer while it is dragged.
        const Vector2 start = MiddleOf(object);
        Point(start, "down");
        Point(start + way);
        Point(start + way, "up");
    }
    void Click(const std::string& path) { game(GetParam().click + (" " + path)); }
};

} // namespace

TEST_P(MenuByKeys, CanBePlayed) {
    const auto [up, down, left, right, submit] = GetParam();
    // Each line starts from the selection the line before has left, so none can be moved or
    // dropped alone.
    Press({down, right, submit});
    Press({down, left, left, right});
    Press({up, right, right, submit});
    Press({down, right});
    Press({down, submit, down, submit});
    Press({down});
    // The box takes the words as soon as it is selected, with no submit before.
    Write("Käthe");
    Press({down, submit});
    Press({down, submit});
    SeeQuestion();
    // Goes to one side and back, so the answer is chosen by moving both ways.
    Press({left, right, submit});
}
INSTANTIATE_TEST_SUITE_P(, MenuByKeys,
                         testing::Values(Keys{"UpArrow", "DownArrow", "LeftArrow", "RightArrow", "Return"},
                                         Keys{"Pad.Up", "Pad.Down", "Pad.Left", "Pad.Right", "Pad.South"},
                                         Keys{"Pad.LeftStick.Up", "Pad.LeftStick.Down", "Pad.LeftStick.Left",
                                              "Pad.LeftStick.Right", "Pad.South"}));

TEST_P(MenuByPointer, CanBePlayed) {
    Click(window + "/Tabs/Cargo Tab");
    Click(goods + "/Place 1");
    Click(window + "/Tabs/Settings Tab");
    // The pull is slanted: the 30 across the slider must not keep the 60 along it from counting.
    Drag(Object(settings + "/Volume Row/Volume/Handle"), {60, 30});
    const std::string size = settings + "/Text Size Row/Text Size";
    Click(size);
    Click(size + "/Dropdown List/View/Rows[2]");
    Click(settings + "/Boat Row/Boat");
    Write("Käthe");
    Click(settings + "/Hints Row/Hints");
    Click(settings + "/Leave");
    SeeQuestion();
    Click(dialog + "/Box/Stay");
}
INSTANTIATE_TEST_SUITE_P(, MenuByPointer, testing::Values(Hand{"pointer", "click"}, Hand{"touch 1", "tap"}));

// Has a game of its own and not the Menu fixture, whose TearDown would ask for a menu that was
// played.
TEST(MenuTexts, FitInEveryLanguage) {
    Drive game("menu");
    game("frames 2");
    std::set<std::vector<std::uint8_t>> pictures;
    for (const auto& locale : Localisation::Locales()) {
        Localisation::Select(locale);
        for (const char* tab : {"Logbook Tab", "Cargo Tab", "Settings Tab"}) {
            Find<Toggle>(window + "/Tabs/" + tab)->SetOn(true);
            game("frames 2");
            for (const auto& text : Scenes::FindAll<Text>()) {
                const Rect& room = text->Rectangle().Rect();
                // The height is what the text needs when wrapped to the width of its room; 1 is
                // left for rounding.
                EXPECT_LE(text->PreferredHeight(room.width), room.height + 1) << text->object->Path();
                for (const TextLine& line : text->Layout().Lines()) EXPECT_FALSE(line.hasEllipsis) << text->GetText();
            }
            pictures.insert(Drawing::Shot().Pixels());
        }
    }
    // Equal pictures fall together in the set. Three tabs in two languages make 6 only if no two
    // look alike, so a language that changes nothing is noticed.
    EXPECT_EQ(pictures.size(), 6u);
}
