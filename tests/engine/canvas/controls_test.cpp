/*
 * Drives sliders, toggles, a dropdown, text inputs and a scroll view on a test canvas, through
 * simulated devices and direct calls, and checks what they hold, report and show. Input is set on
 * Devices and takes effect when the canvas next runs a frame, so the helpers pair the two steps.
 * Keys reach the selected control, which is why tests select a control or press it with the mouse
 * before using them. The scrolling tests add a view 200 high with content 500 high, whose anchored
 * y is the distance scrolled.
 */
#include "engine/canvas/dropdown.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/image.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/slider.h"
#include "engine/canvas/text_input.h"
#include "engine/canvas/toggle.h"
#include "engine/input/devices.h"
#include "engine/text/text.h"
#include "support/test_canvas.h"

using namespace engine;

namespace {

class Controls : public testing::Test {
protected:
    // The control keeps its value afterwards, so a button has to be released by holding it at 0.
    void Hold(std::string_view control, float value) {
        Devices::SetValue(Devices::FindControl(control), value);
        canvas.RunFrames(1);
    }
    void Press(std::string_view control) {
        Hold(control, 1);
        Hold(control, 0);
    }
    void PointAt(const Vector2& point) {
        Devices::MovePointer(point);
        canvas.RunFrames(1);
    }

    TestCanvas canvas;
};

} // namespace

TEST_F(Controls, SlidersFollowPointersAndTheKeysOfTheirAxis) {
    auto track = canvas.Add("track", {}, {100, 100, 200, 20});
    track->object->Add<Image>();
    auto slider = track->object->Add<Slider>();
    slider->handle = canvas.Add("handle", track, {0, 0, 10, 20});
    slider->SetRange(0, 10, true);
    std::vector<float> heard;
    slider->onValueChanged.Add(slider.Get(), [&](float value) { heard.push_back(value); });

    PointAt({200, 110});
    Hold("Mouse.Left", 1);
    // The pointer is far above the track, yet the drag goes on. (262 - 100) / 200 * 10 is 8.1 and
    // 264 gives 8.2; both round to 8, so only one notice follows.
    PointAt({262, 300});
    PointAt({264, 300});
    Hold("Mouse.Left", 0);
    EXPECT_EQ(heard, (std::vector<float>{5, 8}));
    EXPECT_FLOAT_EQ(slider->handle->Position().x, 260);

    // The mouse press has left the slider selected. Left takes 8 to 7, while Up belongs to the
    // other axis and does nothing.
    Press("LeftArrow");
    Press("UpArrow");
    // 99 is cut to the range's end without a notice. Right then finds nothing to change at 10, so
    // 7 stays the last value heard.
    slider->SetValueWithoutNotice(99);
    EXPECT_EQ(slider->Value(), 10);
    Press("RightArrow");
    EXPECT_EQ(heard, (std::vector<float>{5, 8, 7}));
    slider->SetInteractable(false);
    Press("LeftArrow");
    EXPECT_EQ(slider->Value(), 10);
}

TEST_F(Controls, TabsShowOnePageAtATime) {
    auto bar = canvas.Add("bar");
    std::vector<Ref<Toggle>> tabs;
    for (const char* name : {"one", "two"}) {
        auto tab = canvas.Add(name, bar)->object->Add<Toggle>();
        tab->isOneOfMany = true;
        tab->shownWhileOn = {canvas.Add("page")->object};
        tab->SetOnWithoutNotice(false);
        tabs.push_back(tab);
    }
    tabs[0]->SetOn(true);
    EXPECT_TRUE(tabs[0]->shownWhileOn[0]->IsActive());
    tabs[1]->Select();
    Press("Return");
    // The first Return switches the tab on; the second must not switch it off again, or no page
    // would be left.
    Press("Return");
    EXPECT_TRUE(tabs[1]->IsOn());
    EXPECT_FALSE(tabs[0]->IsOn());
    EXPECT_FALSE(tabs[0]->shownWhileOn[0]->IsActive());
    EXPECT_TRUE(tabs[1]->shownWhileOn[0]->IsActive());

    int notices = 0;
    for (const auto& tab : tabs) tab->onValueChanged.Add(tab.Get(), [&](bool) { ++notices; });
    tabs[0]->SetOnWithoutNotice(true);
    EXPECT_FALSE(tabs[1]->IsOn());
    EXPECT_EQ(notices, 0);
    // Two toggles change, one going on and the other off, and each gives its own notice.
    tabs[1]->SetOn(true);
    EXPECT_EQ(notices, 2);
}

TEST_F(Controls, DropdownsShowAnOptionOfTheirNewList) {
    auto dropdown = canvas.Add("dropdown")->object->Add<Dropdown>();
    dropdown->caption = canvas.Add("caption")->object->Add<engine::Text>();
    // The value is chosen before there are options and must survive until a list with an index 2
    // arrives.
    dropdown->SetValueWithoutNotice(2);
    dropdown->SetOptions({"cod", "eel", "squid"});
    EXPECT_EQ(dropdown->caption->GetText(), "squid");
    // A list of two has no index 2, so the choice falls back to the first option, not the nearest
    // one.
    dropdown->SetOptions({"lamp", "torch"});
    EXPECT_EQ(dropdown->caption->GetText(), "lamp");
}

TEST_F(Controls, PlayersWriteWhereTheCaretStands) {
    auto input = canvas.Add("input")->object->Add<TextInput>();
    input->mostCharacters = 6;
    std::string submitted;
    input->onSubmit.Add(input.Get(), [&](const std::string& value) { submitted = value; });
    const auto write = [&](const char* words) {
        Devices::TypeText(words);
        canvas.RunFrames(1);
        return input->Value();
    };
    EXPECT_EQ(write("nobody listens"), "");
    input->Select();
    EXPECT_EQ(write("möwe"), "möwe");
    // Three steps back from the end of "möwe" put the caret behind "m". Backspace takes the "m"
    // and Delete the whole "ö", which leaves "we".
    for (int step = 0; step < 3; ++step) Press("LeftArrow");
    Press("Backspace");
    Press("Delete");
    EXPECT_EQ(write(" ä"), " äwe");
    Press("End");
    // " äwe" uses 4 of 6 characters, so "n!" fits and "ö?" is dropped. Characters are counted and
    // not bytes: the result has 7 bytes in UTF-8.
    EXPECT_EQ(write("n!ö?"), " äwen!") << "as much as fits";
    Press("Space");
    EXPECT_EQ(submitted, "");
    Press("Return");
    EXPECT_EQ(submitted, " äwen!");
}

TEST_F(Controls, PlayersMarkCopyAndWriteLines) {
    auto input = canvas.Add("input", {}, {0, 0, 200, 100})->object->Add<TextInput>();
    input->hasLines = true;
    input->text = canvas.Add("text", input->object->Get<RectTransform>(), {0, 0, 200, 100})->object->Add<Text>();
    input->OnCreated();
    input->Select();
    const auto write = [&](const char* words) {
        Devices::TypeText(words);
        canvas.RunFrames(1);
    };
    // The held key is set without a frame of its own, so it arrives together with the pressed key,
    // and it is let go only after that key is up.
    const auto pressWith = [&](const char* held, const char* key) {
        Devices::SetValue(Devices::FindControl(held), 1);
        Press(key);
        Devices::SetValue(Devices::FindControl(held), 0);
        canvas.RunFrames(1);
    };
    write("calm sea");
    Press("Return");
    write("big fish");
    EXPECT_EQ(input->Value(), "calm sea\nbig fish");

    pressWith("LeftShift", "Home");
    EXPECT_EQ(input->Marked(), "big fish");
    // Cutting leaves the caret on an empty second line; Up and Home take it to the very front,
    // where the cut words are pasted.
    pressWith("LeftControl", "X");
    Press("UpArrow");
    Press("Home");
    pressWith("LeftControl", "V");
    write(", ");
    EXPECT_EQ(input->Value(), "big fish, calm sea\n");

    pressWith("LeftShift", "RightArrow");
    EXPECT_EQ(input->Marked(), "c");
    write("C");
    // "C" has replaced the marked "c", and the caret stands right behind it, so deleting back to
    // the start of the word removes just that letter.
    pressWith("LeftControl", "Backspace");
    EXPECT_EQ(input->Value(), "big fish, alm sea\n");
    pressWith("LeftControl", "A");
    Press("Delete");
    EXPECT_EQ(input->Value(), "");
}

class Scrolling : public Controls {
protected:
    // With anchor and pivot both at the upper left, y is 0 when the tops meet and grows as the
    // content moves up.
    Scrolling() {
        view->object->Add<Image>();
        view->object->Add<Mask>();
        scroll = view->object->Add<ScrollView>();
        content->SetAnchors({0, 1}, {0, 1});
        content->SetPivot({0, 1});
        content->SetSizeDelta({200, 500});
        content->SetAnchoredPosition({0, 0});
        scroll->content = content;
        canvas.RunFrames(1);
    }
    float Scrolled() const { return content->AnchoredPosition().y; }

    Ref<RectTransform> view = canvas.Add("view", {}, {100, 100, 200, 200});
    Ref<RectTransform> content = canvas.Add("content", view);
    Ref<ScrollView> scroll;
};

TEST_F(Scrolling, ContentMovesWithinItsEnds) {
    PointAt({150, 150});
    Hold("Mouse.WheelDown", 1);
    EXPECT_EQ(Scrolled(), scroll->wheelStep);
    // The furthest y is 500 - 200 = 300. The sideways place of 30 is left alone.
    content->SetAnchoredPosition({30, 1000});
    canvas.RunFrames(1);
    EXPECT_EQ(content->AnchoredPosition(), Vector2(30, 300));
    content->SetSizeDelta({200, 150});
    canvas.RunFrames(1);
    EXPECT_EQ(Scrolled(), 0);
}

TEST_F(Scrolling, AFlickGlidesOnAndComesToRest) {
    Devices::SetTouch(1, {150, 150}, true);
    canvas.RunFrames(1);
    for (int step = 1; step <= 5; ++step) {
        // Five steps of 12 move the finger, and with it the content, by 60.
        Devices::SetTouch(1, {150, 150 + 12 * step}, true);
        canvas.RunFrames(1);
    }
    EXPECT_FLOAT_EQ(Scrolled(), 60);
    Devices::SetTouch(1, {150, 210}, false);
    canvas.RunFrames(5);
    EXPECT_GT(Scrolled(), 70);
    canvas.RunSeconds(3);
    const float rest = Scrolled();
    canvas.RunFrames(5);
    EXPECT_EQ(Scrolled(), rest);
}

TEST_F(Scrolling, TheBarShowsAndMovesTheVisiblePart) {
    auto track = canvas.Add("track", {}, {300, 100, 10, 200});
    track->object->Add<Image>();
    scroll->SetEnabled(false);
    scroll->verticalBar = track->object->Add<ScrollBar>();
    scroll->verticalBar->SetDirection(SlideDirection::DOWN);
    scroll->verticalBar->handle = canvas.Add("handle", track, {0, 0, 10, 0});
    scroll->SetEnabled(true);
    canvas.RunFrames(1);
    // 200 of 500 are visible, so the handle is 80 high and starts at the top of the track, at 100
    // + 200 = 300.
    EXPECT_FLOAT_EQ(scroll->verticalBar->Size(), 0.4f);
    EXPECT_FLOAT_EQ(scroll->verticalBar->handle->Corners()[1].y, 300);

    PointAt({305, 290});
    Hold("Mouse.Left", 1);
    // The handle has 200 - 80 = 120 to travel. Moving it by 60 is half of that, and so half of the
    // 300 that can be scrolled.
    PointAt({305, 230});
    EXPECT_FLOAT_EQ(Scrolled(), 150);
    content->SetSizeDelta({200, 100});
    canvas.RunFrames(1);
    EXPECT_FALSE(track->object->IsActive());
}

TEST_F(Scrolling, WhatIsSelectedComesIntoView) {
    scroll->followsSelection = true;
    auto low = canvas.Add("low", content, {0, 100, 200, 40})->object->Add<Selectable>();
    low->Select();
    canvas.RunFrames(1);
    EXPECT_EQ(low->Rectangle().Corners()[0].y, 100);
    canvas.RunFrames(1);
    // The selection is followed when it changes and not in every frame; otherwise players could
    // not scroll away from it.
    content->SetAnchoredPosition({0, 0});
    canvas.RunFrames(1);
    EXPECT_EQ(Scrolled(), 0);
}
