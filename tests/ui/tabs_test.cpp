/*
 * Drives a tabbed window of four tabs through opening, key steps, focus changes and clicks, and
 * checks which tab is current and which panels are on. The fixture builds the window under an
 * object that is off, adds the tabs, and only then switches it on. Show makes the calls of an
 * opening in their order and then empties the list of changes, so a test that reads the list sees
 * only what its own input caused. Tabs are named by their place in the window's list, from 0 to 3.
 */
#include "engine/canvas/button.h"
#include "engine/reflection/type_builder.h"
#include "support/saloon.h"
#include "ui/tab_show_query.h"
#include "ui/tabbed_panel.h"
#include "ui/tabbed_panel_container.h"

using namespace murkwell;

namespace {

// Some tabs are locked.
class Lock final : public TabShowQuery {
public:
    bool isLocked = false;
    // Asks the field at each call, so a test can lock a tab while the window is already open.
    bool GetCanNavigate() override { return !isLocked; }
    static void Describe(TypeBuilder<Lock>& type) { type.Base<TabShowQuery>(); }
};

class Tabs : public testing::Test {
protected:
    Tabs() {
        Types::Add<Lock>();
        const auto drawer = SceneObject::Make("Drawer", saloon.canvas);
        drawer->SetActive(false); // the window comes to life with all its tabs
        window = Instantiate<TabbedPanelContainer>(Assets::Get<ObjectTemplate>("ui/kit/tabbed_window"), drawer);
        for (int tab = 0; tab < 4; ++tab) AddTab();
        window->OnTabChanged.Add(&saloon, [this](int tab) { changes.push_back(tab); });
        drawer->SetActive(true);
    }

    void AddTab() {
        const auto panel = SceneObject::Make("Panel", window->object)->Add<TabbedPanel>();
        panel->container = SceneObject::Make("Content", panel->object);
        // Off from the start, so that it agrees with a panel that has not been shown; ShownPanels
        // compares the two.
        panel->container->SetActive(false);
        const auto tab = Instantiate<TabUI>(Assets::Get<ObjectTemplate>("ui/kit/tab"), window->object);
        // The lock sits on the tab's own object, and SetLocked gets it back through this query.
        tab->tabShowQuery = tab->object->Add<Lock>();
        window->tabbedPanels.push_back({panel, tab});
    }

    void Show(std::vector<int> showable) {
        window->RequestShowablePanels(std::move(showable));
        window->ShowStart();
        window->ShowFinish();
        saloon.engine.RunFrames(2);
        // Opening may itself change the tab; such changes are dropped here.
        changes.clear();
    }
    void Hide() {
        window->HideStart();
        window->HideFinish();
    }
    void SetLocked(int tab, bool isLocked) {
        window->tabbedPanels[tab].tab->tabShowQuery.As<Lock>()->isLocked = isLocked;
    }
    // Numbers come in rising order, so a comparison with a list of one tab also proves that no
    // other panel shows. Each call checks as well that every panel and its container agree.
    std::vector<int> ShownPanels() const {
        std::vector<int> shown;
        for (int tab = 0; tab < 4; ++tab) {
            const auto& panel = window->tabbedPanels[tab].panel;
            EXPECT_EQ(panel->IsShowing(), panel->container->IsActive());
            if (panel->IsShowing()) shown.push_back(tab);
        }
        return shown;
    }

    Saloon saloon;
    Ref<TabbedPanelContainer> window;
    std::vector<int> changes;
};

} // namespace

TEST_F(Tabs, KeysStepToTheNextTabThatCanBeEntered) {
    struct Case {
        std::vector<int> showable;
        std::vector<int> locked;
        int from;
        const char* key;
        int to;
    };
    // With 0 and 2 showable, E from 0 passes over 1 and reaches 2, and E from 2 goes round to 0.
    // With 1 to 3 locked, E from 0 finds nothing else and stays. No tab has the number 7, so E
    // from 1 goes round to 0.
    const Case cases[] = {
        {{0, 1, 2, 3}, {}, 0, "E", 1}, {{0, 1, 2, 3}, {}, 3, "E", 0},
        {{0, 1, 2, 3}, {}, 0, "Q", 3}, {{0, 2}, {}, 0, "E", 2},
        {{0, 2}, {}, 2, "E", 0},       {{1, 3}, {}, 1, "Q", 3},
        {{0, 1, 2}, {1}, 0, "E", 2},   {{0, 1, 2, 3}, {1, 2, 3}, 0, "E", 0},
        {{2}, {}, 2, "Q", 2},          {{0, 1, 7}, {}, 1, "E", 0},
    };
    saloon.Tap("Tab"); // the player uses keys
    for (const auto& [showable, locked, from, key, to] : cases) {
        SCOPED_TRACE(testing::PrintToString(showable) + " from " + std::to_string(from) + " with " + key);
        // All cases share one window, so the locks are set before it opens and taken off again at
        // the end of the case.
        for (const int tab : locked) SetLocked(tab, true);
        Show(showable);
        window->ShowNewPanel(from, true);
        saloon.Tap(key);
        EXPECT_EQ(window->currentIndex, to);
        EXPECT_EQ(ShownPanels(), std::vector{to});
        Hide();
        EXPECT_EQ(ShownPanels(), std::vector<int>());
        for (const int tab : locked) SetLocked(tab, false);
    }
}

TEST_F(Tabs, HearThePlayerOnlyWhileTheyShowAndHaveTheFocus) {
    saloon.Tap("Tab");
    const auto& events = Events();
    events.OnDetailPopupShowChange.Raise(false); // the popup of another window closes
    Show({0, 1, 2, 3});
    Hide();
    // Neither before the first opening nor after a closing may this event make the window listen;
    // the E that follows must leave it at tab 0.
    events.OnDetailPopupShowChange.Raise(false);
    saloon.Tap("E");
    EXPECT_EQ(window->currentIndex, 0);
    Show({0, 1, 2, 3});
    window->SetHasFocus(false);
    saloon.Tap("E");
    EXPECT_EQ(window->currentIndex, 0);
    window->SetHasFocus(true);
    saloon.engine.RunFrames(1);
    saloon.Tap("E");
    // The same key did nothing twice before. That it works now shows that the window was deaf
    // because it was hidden or without focus, not because of the key.
    EXPECT_EQ(window->currentIndex, 1);
}

TEST_F(Tabs, ClicksLeadOnlyWhereThePlayerMayGo) {
    Show({0, 1, 2});
    // Locked after the opening, so the window has to ask again when the click comes.
    SetLocked(1, true);
    const auto click = [&](int tab) { window->tabbedPanels[tab].tab->button->onClick.Raise(); };
    click(1);
    // Raising the event reaches the tab's listeners directly, even though the object of tab 3 is
    // off.
    click(3);
    EXPECT_EQ(changes, std::vector<int>());
    click(2);
    EXPECT_EQ(changes, std::vector{2});
    EXPECT_EQ(ShownPanels(), std::vector{2});
    EXPECT_FALSE(window->tabbedPanels[3].tab->object->IsActive());
}
