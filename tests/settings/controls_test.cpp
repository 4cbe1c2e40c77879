/*
 * Puts single rows of the settings into a Saloon and checks what passes between a control, its
 * stored field and the application's events. A case submits a control or gives it a value, then
 * compares Settings(), the look of the row and the news that Row has gathered. Since the news
 * keeps its order, it also shows which event came first. The title row at the end is put up whole,
 * and the theme that is shown is read besides the stored one.
 */
#include "settings/dropdown_setting_input.h"
#include "settings/settings_toggle.h"
#include "settings/title_theme_selector_dropdown.h"
#include "support/saloon.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

// A row of the settings for one setting of a new game.
template <class Control>
class Row : public Saloon {
public:
    Ref<Control> control;
    std::vector<std::string> news;

    // ForceRefresh must follow settingType, because the control is already put up before it knows
    // its setting. The listener is added last, so news tells only of changes after the setup.
    Row(const char* address, SettingType setting) : control(Put(address)->Get<Control>()) {
        control->settingType = setting;
        control->ForceRefresh();
        ApplicationEvents::Instance->OnSettingChanged.Add(
            this, [this](SettingType changed) { news.push_back(NameOf(changed)); });
    }
};

} // namespace

TEST(SettingControls, SwitchSettings) {
    // The last two numbers are what the field holds while the switch shows on and off. Tutorials
    // store 1 for on; the other two store 0 for on, so their switches show the reverse of the
    // number.
    const std::tuple<SettingType, int SettingsSaveData::*, int, int> cases[] = {
        {SettingType::TUTORIALS, &SettingsSaveData::tutorials, 1, 0},
        {SettingType::HASTE_VFX, &SettingsSaveData::hasteVFX, 0, 1},
        {SettingType::HEARTBEAT_SFX, &SettingsSaveData::heartbeatSFX, 0, 1}};
    for (const auto& [setting, field, on, off] : cases) {
        Row<SettingsToggle> row("ui/settings/toggle_row", setting);
        EXPECT_TRUE(row.control->IsEnabled) << NameOf(setting);
        EXPECT_EQ(Settings().*field, on);
        row.control->OnSubmit({});
        EXPECT_FALSE(row.control->IsEnabled);
        EXPECT_EQ(Settings().*field, off);
        EXPECT_THAT(row.news, ElementsAre(NameOf(setting)));
    }
}

TEST(SettingControls, StayOnWhileTheGameDecides) {
    Row<SettingsToggle> row("ui/settings/toggle_row", SettingType::REFLECTIONS);
    EXPECT_FALSE(row.control->IsEnabled);
    // Locking twice has to count as locking once, since a single SetReadonly(false) must free the
    // toggle again. Two locks and a submit together may cause one change at most.
    for (int time = 0; time < 2; ++time) row.control->SetReadonly(true);
    row.control->OnSubmit({});
    EXPECT_EQ(Settings().reflections, 1);
    EXPECT_EQ(row.news.size(), 1u);
    row.control->SetReadonly(false);
    row.control->OnSubmit({});
    EXPECT_EQ(Settings().reflections, 0);
}

TEST(SettingControls, StayGreyWhileTheyAreLocked) {
    Row<DropdownSettingInput> row("ui/settings/dropdown_row", SettingType::ANTI_ALIASING);
    const auto label = row.control->object->GetInChildren<Text>();
    const auto bright = label->GetColour();
    row.control->SetReadonly(true);
    const auto grey = label->GetColour();
    EXPECT_FALSE(grey == bright);
    // The new colour arrives while the row is locked. Grey has to win until the row is freed, and
    // only then does the label take the changed neutral colour.
    Settings().colorNeutral = 3;
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::COLOR_NEUTRAL);
    EXPECT_TRUE(label->GetColour() == grey);
    row.control->SetReadonly(false);
    EXPECT_TRUE(label->GetColour() == Game().LanguageManager->GetColor(MurkwellColorTypeEnum::NEUTRAL));
}

TEST(SettingControls, TellOfTheGameModeBeforeTheSetting) {
    Row<DropdownSettingInput> row("ui/settings/dropdown_row", SettingType::GAME_MODE);
    auto& events = *ApplicationEvents::Instance;
    // These listeners write into the same list as the one in Row, so the expectation below checks
    // the order across three different events: the mode, the setting, then the dropdown with its
    // value.
    events.OnGameModeChanged.Add(&row, [&](int mode) { row.news.push_back("mode " + std::to_string(mode)); });
    events.OnDropdownSettingChanged.Add(&row, [&](const std::string& setting, int value) {
        row.news.push_back(setting + " " + std::to_string(value));
    });
    row.control->object->Get<Dropdown>()->SetValue(2);
    EXPECT_EQ(Settings().gameMode, 2);
    EXPECT_THAT(row.news, ElementsAre("mode 2", "GAME_MODE", "GAME_MODE 2"));
}

TEST(SettingControls, ShowEverythingOnTheTitleUntilSomebodyChooses) {
    Saloon saloon;
    const auto row = saloon.Put("ui/settings/title_row");
    saloon.engine.RunFrames(2);
    EXPECT_EQ(row->Get<Dropdown>()->Value(), 3);
    EXPECT_EQ(ShownTitleTheme(), 3);
    row->Get<Dropdown>()->SetValue(1);
    EXPECT_EQ(Settings().titleTheme, 1);
    EXPECT_EQ(ShownTitleTheme(), 1);
}
