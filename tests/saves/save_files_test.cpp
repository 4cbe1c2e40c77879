/*
 * Checks what saving leaves on disk when writes fail, data is bad or numbers are absurd. Each test
 * builds a Wharf, saves through its SaveManager or directly through a WindowsSaveStrategy, and
 * then looks at the files themselves. The slot file must keep its last good content until a new
 * one can fully take its place, with ".bak" beside it as the copy.
 */
#include "saves/save_files.h"
#include "support/wharf.h"

using namespace murkwell;
using testing::ElementsAre;

TEST(SaveFiles, StayWholeWhateverFails) {
    // The suffix picks the file that fails during a save: the copy, the new content or, with an
    // empty suffix, the slot file itself.
    const std::pair<const char*, FileTrouble> cases[] = {
        {".bak", FileTrouble::DENIED},   {".bak", FileTrouble::DISK_FULL},   {".bak", FileTrouble::SHORT_WRITE},
        {".fresh", FileTrouble::DENIED}, {".fresh", FileTrouble::DISK_FULL}, {".fresh", FileTrouble::SHORT_WRITE},
        {"", FileTrouble::DENIED}};
    for (const auto& [file, trouble] : cases) {
        Wharf wharf;
        // Leaves a good file with funds of 100, so that a failed save of 7 can be told from one
        // that got through.
        wharf.Saves().Save();
        // A save stamps its own time on the record. Finding 5 again afterwards shows that the
        // failed one took its stamp back.
        Record().lastSavedTime = 5;
        Record().SetFunds(7);
        fileTroubles = {{"murkwell-save0.bin" + std::string(file), trouble}};
        wharf.Saves().Save();
        fileTroubles.clear();

        SCOPED_TRACE(std::string(file) + " " + std::to_string(static_cast<int>(trouble)));
        EXPECT_EQ(wharf.FundsInFile(wharf.SlotFile()), 100);
        EXPECT_EQ(Record().lastSavedTime, 5) << "the game doesn't look saved";
        EXPECT_THAT(wharf.TakeNotifications(), ElementsAre("notification.save.failed"));
        EXPECT_FALSE(wharf.engine.TakeErrors().empty());

        // What a failure leaves behind, in memory or on disk, must not stand in the way of the
        // next save.
        wharf.Saves().Save();
        EXPECT_EQ(wharf.FundsInFile(wharf.SlotFile()), 7) << "the next one succeeds";
    }
}

TEST(SaveFiles, CanBeMadeToFail) {
    struct Case {
        bool SaveManager::*failure;
        int copyHolds;
    };
    // The copy tells how far the save got. Bad data is noticed before the copy is touched, which
    // leaves 100 there. In the other two cases the copy already has the new 7, while the slot file
    // still has 100.
    const Case cases[] = {{&SaveManager::forceSaveBadData, 100},
                          {&SaveManager::forceCrashDuringSave, 7},
                          {&SaveManager::forceLoadBadData, 7}};
    for (const auto& [failure, copyHolds] : cases) {
        Wharf wharf;
        wharf.Saves().Save();
        wharf.Saves().isLoadingForReal = true;
        wharf.Saves().*failure = true;
        Record().SetFunds(7);
        wharf.Saves().SaveGameFile(false);
        EXPECT_EQ(wharf.FundsInFile(wharf.SlotFile()), 100);
        EXPECT_EQ(wharf.FundsInFile(wharf.SlotFile() + ".bak"), copyHolds);
        EXPECT_FALSE(wharf.engine.TakeErrors().empty());
    }
}

TEST(SaveFiles, HoldOnlyRecordsOfTheirType) {
    Wharf wharf;
    const auto before = wharf.Files();
    WindowsSaveStrategy files;
    files.Init();
    const SettingsSaveData settings;
    // The bytes are a well-formed stream, but of settings. The strategy has to compare their type
    // with the requested one and refuse before it writes, so the set of files stays as it was.
    EXPECT_FALSE(files
                     .SaveData(TypeInfoOf<SaveData>(), WriteStream(TypeInfoOf<SettingsSaveData>(), &settings),
                               files.GetFilePath(1), false)
                     .Result());
    EXPECT_EQ(wharf.Files(), before);
    files.GetData(TypeInfoOf<SaveData>(), files.GetMetaFilePath(), [](const auto& record) { EXPECT_FALSE(record); });
    // One error for the refused write and one for the read with the wrong type.
    EXPECT_EQ(wharf.engine.TakeErrors().size(), 2u);
    files.GetData(TypeInfoOf<SaveData>(), files.GetFilePath(1), [](const auto& record) { EXPECT_FALSE(record); });
}

TEST(SaveFiles, KeepAHistoryOnRequest) {
    Wharf wharf;
    const auto backup = [&](int age) {
        return (wharf.engine.dataFolder / "backup-saves/murkwell-save0.bin.bak_").string() + std::to_string(age);
    };
    // Each file holds its own age as text, which shows where it has moved to: "0" ends up under 1
    // and "49" under 50, while the former 50 is dropped.
    for (int age = 0; age <= 50; ++age) ReplaceFile(backup(age), std::to_string(age));
    wharf.Saves().SaveGameFile(true);
    EXPECT_EQ(wharf.FundsInFile(backup(0)), 100);
    EXPECT_EQ(ReadFile(backup(1)), "0");
    EXPECT_EQ(ReadFile(backup(50)), "49");
    EXPECT_FALSE(FileExists(backup(51)));
}

TEST(SaveFiles, BringAbsurdNumbersBackIntoRange) {
    Wharf wharf;
    const auto cod = wharf.Put("cod", 0, 0);
    cod->x = cod->y = std::numeric_limits<int>::max();
    SaveData& save = Record();
    save.harvestSpotStocks["reef"] = std::numeric_limits<float>::infinity();
    save.SetSanity(std::numeric_limits<float>::quiet_NaN());
    save.SetHullTier(std::numeric_limits<int>::min());
    // Too large for the range of the clock, which ends at 1'000'000'000 and so is wider than that
    // of ordinary numbers, which ends at a million either way.
    save.SetTime(*Decimal::Parse("10000000000000000000000000"));
    save.SetFunds(1'234'567);
    wharf.Saves().Save();
    wharf.Saves().LoadLast(false);

    const SaveData& loaded = Record();
    EXPECT_EQ(loaded.Inventory().spatialItems.back()->x, 1'000'000);
    EXPECT_EQ(loaded.harvestSpotStocks.GetOr("reef", 0), 1'000'000);
    EXPECT_EQ(loaded.Sanity(), 0);
    EXPECT_EQ(loaded.HullTier(), -1'000'000);
    EXPECT_EQ(loaded.Time(), 1'000'000'000);
    // Funds above a million are within reach of a player, so the limit for ordinary numbers must
    // not cut them.
    EXPECT_EQ(loaded.Funds(), 1'234'567) << "a rich captain";
}
