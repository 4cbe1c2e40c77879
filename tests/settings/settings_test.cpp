/*
 * Checks the life of the settings file in a Wharf: how it begins from a template, is saved, and is
 * read again. Wharf::Start stands for the next run, so what Settings() holds after it has come
 * through the file. Files of an early build and damaged ones are written by hand before such a
 * start. The last case checks the events that a choice of game mode raises.
 */
#include "settings/settings_save_data_template.h"
#include "support/wharf.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

// The settings of an early build.
struct EarlySettings {
    int lastSaveSlot = 3;
    float masterVolume = 0.5f;
    int forgottenSetting = 1;

    static void Describe(TypeBuilder<EarlySettings>& type) {
        // The early type takes the name of the present one, so its bytes are read as
        // SettingsSaveData although only three fields are in them.
        type.Name("SettingsSaveData");
        type.Saveable();
        type.Fields<&EarlySettings::lastSaveSlot, &EarlySettings::masterVolume, &EarlySettings::forgottenSetting>();
    }
};

} // namespace

TEST(Settings, BeginAsTheirTemplateSays) {
    Wharf wharf;
    // Reads the file and not Settings(), so this also proves that the first start has written one.
    const auto settings = wharf.InFile<SettingsSaveData>(wharf.SettingsFile());
    EXPECT_EQ(settings->textSpeed, 2);
    EXPECT_EQ(settings->radialTriggerMode, 1);
    EXPECT_EQ(settings->voiceVolume, 0.75f);
    EXPECT_EQ(settings->controlBindings, std::nullopt);
    // Whoever adds or removes a field has to change this number.
    EXPECT_EQ(TypeInfoOf<SettingsSaveData>().fields.size(), 53u);

    Settings().lastSaveSlot = 2;
    Settings().textSpeed = 0;
    Settings().hasteVFX = 1;
    // Making new metadata resets the settings to the template, all but the last slot, which must
    // stay at 2.
    wharf.Saves().CreateMetaData();
    EXPECT_EQ(Settings().lastSaveSlot, 2) << "stays when all is reset";
    EXPECT_EQ(Settings().textSpeed, 2);
    EXPECT_EQ(Settings().hasteVFX, 0);
}

TEST(Settings, ComeBackInTheNextRun) {
    Wharf wharf;
    // Compared exactly after the restart, so even so small a volume may not be rounded.
    Settings().voiceVolume = 0.001f;
    Settings().controlBindings = "";
    Settings().localeId = "nb";
    wharf.Saves().SaveSettings();
    int started = 0;
    // The wharf has already started once, so only the start below is counted.
    ApplicationEvents::Instance->OnSaveManagerInitialized.Add(&wharf, [&] { ++started; });
    wharf.Start();
    EXPECT_EQ(started, 1);
    EXPECT_EQ(Settings().voiceVolume, 0.001f);
    EXPECT_EQ(Settings().controlBindings, "");
    EXPECT_EQ(Settings().localeId, "nb");
}

TEST(Settings, OfEarlierBuildsGetWhatTheyLack) {
    Wharf wharf;
    const EarlySettings early;
    const auto bytes = WriteStream(TypeInfoOf<EarlySettings>(), &early);
    ReplaceFile(wharf.SettingsFile(), {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    wharf.Start();
    EXPECT_EQ(Settings().lastSaveSlot, 3);
    EXPECT_EQ(Settings().masterVolume, 0.5f);
    // Not every missing field gets the template's value: textSpeed becomes 0 here, not 2. The
    // volume, the sensitivities, the frame rate and the resolution do get values of their own.
    EXPECT_EQ(Settings().textSpeed, 0);
    EXPECT_EQ(Settings().voiceVolume, 0.75f);
    EXPECT_EQ(Settings().spyglassCameraSensitivityX, 0.5f);
    EXPECT_EQ(Settings().spyglassCameraSensitivityY, 0.25f);
    EXPECT_EQ(Settings().frameRate, 99);
    EXPECT_EQ(Settings().renderResolution, 2);

    // Zero is a real choice here. Once it is in the file, it must not be mistaken for a missing
    // field and filled with 99 or 2 again.
    Settings().frameRate = Settings().renderResolution = 0;
    wharf.Saves().SaveSettings();
    wharf.Start();
    EXPECT_EQ(Settings().frameRate, 0) << "now the player has chosen it";
    EXPECT_EQ(Settings().renderResolution, 0);
}

TEST(Settings, DamagedOnesAreKeptAside) {
    Wharf wharf;
    // Two rounds are needed to show that the second damaged file gets a name of its own and
    // doesn't replace the first. After each the game goes on with fresh settings.
    for (const char* damaged : {"first", "second"}) {
        ReplaceFile(wharf.SettingsFile(), damaged);
        wharf.Start();
        EXPECT_EQ(wharf.InFile<SettingsSaveData>(wharf.SettingsFile())->textSpeed, 2);
        wharf.engine.TakeErrors();
    }
    EXPECT_EQ(ReadFile(wharf.SettingsFile() + ".corrupt"), "first");
    EXPECT_EQ(ReadFile(wharf.SettingsFile() + ".corrupt2"), "second");
}

TEST(Settings, TellOfEveryChoiceOfAGameMode) {
    Wharf wharf;
    std::vector<int> told;
    ApplicationEvents::Instance->OnGameModeChanged.Add(&wharf, [&](int mode) { told.push_back(mode); });
    // The repeated 2 must be told again. 5 belongs to no mode and counts as NORMAL, yet listeners
    // are given the 5 itself.
    const std::pair<int, GameMode> cases[] = {
        {2, GameMode::NIGHTMARE}, {2, GameMode::NIGHTMARE}, {1, GameMode::PASSIVE}, {5, GameMode::NORMAL}};
    for (const auto& [value, mode] : cases) {
        Settings().SetGameMode(value);
        EXPECT_EQ(Settings().CurrentGameMode(), mode);
    }
    EXPECT_THAT(told, ElementsAre(2, 2, 1, 5));
}
