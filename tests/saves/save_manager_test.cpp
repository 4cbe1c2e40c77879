/*
 * Follows SaveManager through whole sessions: creating, saving, loading, deleting, and recovering
 * damaged files. A Wharf supplies the game and its files, and calling its Start() again begins a
 * new session on the same files, which is when damaged files are replaced by their copies. Writes
 * may run in the background, so some tests wait for them by loading or through
 * Background::Finish(). Expected failures also report errors, which the tests collect with
 * TakeErrors().
 */
#include "boat/player.h"
#include "engine/async/background.h"
#include "engine/services/application.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "saves/save_disabler.h"
#include "story/murkwell_dialogue_runner.h"
#include "support/wharf.h"

using namespace murkwell;
using testing::ElementsAre;
using enum SaveManager::LOAD_STATUS;

namespace {

SaveManager::LOAD_STATUS Load(Wharf& wharf, int slot) { return wharf.Saves().Load(slot).Result(); }

// An exception from the load reaches the caller through here, as the tests that expect
// std::out_of_range need.
void LoadLast(Wharf& wharf, bool canCreateNew) { wharf.Saves().LoadLast(canCreateNew).Result(); }

} // namespace

TEST(Saving, BringsTheGameBack) {
    Wharf wharf;
    std::vector<int> created;
    ApplicationEvents::Instance->OnSaveFileCreated.Add(&wharf, [&](int slot) { created.push_back(slot); });
    // Names a slot that has no file yet. Without leave to create one, LoadLast throws and writes
    // nothing; with it, the new game goes into this very slot 2.
    Settings().lastSaveSlot = 2;
    EXPECT_FALSE(wharf.Saves().HasAnySaveFiles());
    EXPECT_THROW(LoadLast(wharf, false), std::out_of_range);
    EXPECT_FALSE(wharf.Saves().HasAnySaveFiles());
    LoadLast(wharf, true);
    EXPECT_THAT(created, ElementsAre(2));
    EXPECT_EQ(wharf.engine.TakeErrors().size(), 1u) << "there was no save";

    Record().SetFunds(7);
    wharf.Saves().Save();
    wharf.Start();
    // Drops the record in memory, so the funds of 7 below can come only from the file.
    wharf.Saves().activeSaveData = nullptr;
    EXPECT_TRUE(wharf.Saves().CanLoadLast());
    LoadLast(wharf, true);
    EXPECT_EQ(Record().Funds(), 7);
    EXPECT_TRUE(Record().UsesFirstExpansion() && Record().UsesSecondExpansion());
    EXPECT_GT(Record().lastSavedTime, 0);
    // Still the one creation from before: loading an existing save must not announce a new file.
    EXPECT_EQ(created.size(), 1u);
}

TEST(Saving, KeepsTheGameAsItWasWhileItIsWritten) {
    Wharf wharf;
    // Lets the write go on after Save() returns, so the game can change in the meantime.
    Background::isInPlace = false;
    bool isComplete = false;
    wharf.Saves().OnSaveComplete.Add(&wharf, [&] { isComplete = true; });
    Record().SetFunds(7);
    wharf.Saves().Save();
    EXPECT_FALSE(isComplete);
    // Save() has to take its picture of the record before it returns. This 8 comes too late for
    // it, and the load finds 7.
    Record().SetFunds(8);
    // Load must wait for the pending write, or it could see an old file or none. That wait also
    // gets the completion announced.
    EXPECT_EQ(Load(wharf, 0), SUCCESS) << "who asks for the file gets it whole";
    EXPECT_TRUE(isComplete);
    EXPECT_EQ(Record().Funds(), 7);
}

TEST(Saving, TellsOfTheLastSaveWhenTwoOverlap) {
    Wharf wharf;
    Background::isInPlace = false;
    const auto save = [&](bool mustFail) {
        wharf.Saves().forceCrashDuringSave = mustFail;
        wharf.Saves().Save();
    };
    // The later save decides: after a failure and a success, nothing counts as failed and the
    // record keeps a save time.
    save(true);
    save(false);
    Background::Finish();
    EXPECT_FALSE(wharf.Saves().hasSaveFailed);
    EXPECT_GT(Record().lastSavedTime, 0);

    Record().lastSavedTime = 5;
    save(true);
    // When both fail, the time has to go back to the 5 from before the first. The second must not
    // bring back the stamp that the first one had just set.
    save(true);
    Background::Finish();
    EXPECT_TRUE(wharf.Saves().hasSaveFailed);
    EXPECT_EQ(Record().lastSavedTime, 5);
    wharf.engine.TakeErrors();
}

TEST(Saving, NeverPutsANewGameInPlaceOfADamagedOne) {
    for (const bool isDenied : {false, true}) {
        Wharf wharf;
        wharf.Saves().Save();
        // Cuts the file to its first 500 bytes, so it begins well but lacks its end. The save has
        // to be longer than that for the cut to do damage.
        if (!isDenied) ReplaceFile(wharf.SlotFile(), ReadFile(wharf.SlotFile())->substr(0, 500));
        const auto before = wharf.Files();
        if (isDenied) fileTroubles = {{"murkwell-save0.bin", FileTrouble::DENIED}};
        const auto active = wharf.Saves().activeSaveData;
        // A file that can't be read counts as damaged, not as missing. Otherwise LoadLast, which
        // may create a game here, would write a new one over a save that is perhaps only locked
        // for the moment.
        EXPECT_EQ(Load(wharf, 0), CORRUPT_DATA);
        EXPECT_THROW(LoadLast(wharf, true), std::out_of_range);
        EXPECT_THROW(wharf.Saves().CreateSaveData(0), std::logic_error);
        EXPECT_EQ(wharf.Saves().activeSaveData, active);
        // The trouble has to end before the files are compared, or it would get in the way of the
        // comparison too.
        fileTroubles.clear();
        EXPECT_EQ(wharf.Files(), before);
        wharf.engine.TakeErrors();
    }
}

TEST(Saving, SetsDamagedSavesAside) {
    Wharf wharf;
    wharf.Saves().Save();
    wharf.Saves().CreateSaveData(1);
    ReplaceFile(wharf.SlotFile(1), "no save");
    // Loading into memory passes over the damaged slot and still loads the others. Setting files
    // aside is left to CheckForCorruptData().
    wharf.Saves().LoadAllIntoMemory();
    EXPECT_TRUE(wharf.Saves().GetInMemorySaveDataForSlot(0));
    EXPECT_FALSE(wharf.Saves().GetInMemorySaveDataForSlot(1));

    wharf.Saves().CheckForCorruptData();
    EXPECT_TRUE(wharf.Saves().DidDeleteCorruptData);
    EXPECT_TRUE(wharf.Saves().HasSaveFile(0));
    EXPECT_FALSE(wharf.Saves().HasSaveFile(1));
    EXPECT_EQ(ReadFile(wharf.SlotFile(1) + ".corrupt"), "no save");
    // The copy of a damaged slot is set aside with it, so nothing of slot 1 remains under its
    // usual names.
    EXPECT_EQ(wharf.FundsInFile(wharf.SlotFile(1) + ".bak.corrupt"), 100);
    wharf.engine.TakeErrors();
}

TEST(Saving, PutsTheCopyOfItsLastWriteInPlaceOfADamagedSave) {
    struct {
        const char* name;
        // No value leaves the file as it was saved, while an empty string makes it an empty file,
        // which counts as damaged.
        std::optional<std::string> save, copy; // damaged so
        bool isRestored;
    } const cases[] = {{"whole", {}, {}, false},
                       {"damaged", "no save", {}, true},
                       {"empty", "", {}, true},
                       {"both are damaged", "no save", "no copy", false}};
    for (const auto& [name, save, copy, isRestored] : cases) {
        Wharf wharf;
        wharf.Saves().Save();
        if (save) ReplaceFile(wharf.SlotFile(), *save);
        if (copy) ReplaceFile(wharf.SlotFile() + ".bak", *copy);
        wharf.Start();
        EXPECT_EQ(wharf.Saves().didRestoreSave, isRestored) << name;
        // A restored save leaves its damaged text under ".corrupt". Without a usable copy nothing
        // is moved at the start, so that file doesn't exist and ReadFile gives nullopt, as it does
        // for the whole save.
        EXPECT_EQ(ReadFile(wharf.SlotFile() + ".corrupt"), isRestored ? save : std::nullopt) << name;
        if (isRestored) {
            EXPECT_EQ(wharf.FundsInFile(wharf.SlotFile()), 100) << name;
        }
        wharf.engine.TakeErrors();
    }
}

TEST(Saving, PutsTheCopyOfItsLastWriteInPlaceOfDamagedSettings) {
    Wharf wharf;
    Settings().lastSaveSlot = 2;
    wharf.Saves().SaveSettings();
    ReplaceFile(wharf.SettingsFile(), "no settings");
    wharf.Start();
    EXPECT_EQ(Settings().lastSaveSlot, 2);
    // Settings come back from their copy in the same way, but didRestoreSave speaks of games only
    // and stays false.
    EXPECT_FALSE(wharf.Saves().didRestoreSave);
    EXPECT_EQ(ReadFile(wharf.SettingsFile() + ".corrupt"), "no settings");
    wharf.engine.TakeErrors();
}

TEST(Saving, DeletesASlotButNotTheCopyOfItsLastWrite) {
    Wharf wharf;
    wharf.Saves().Save();
    wharf.Saves().LoadAllIntoMemory();
    int deleted = 0;
    wharf.Saves().OnSaveDelete.Add(&wharf, [&] { ++deleted; });
    wharf.Saves().DeleteSaveFile(0);
    EXPECT_EQ(deleted, 1);
    EXPECT_FALSE(wharf.Saves().HasSaveFile(0) || wharf.Saves().GetInMemorySaveDataForSlot(0));
    EXPECT_TRUE(FileExists(wharf.SlotFile() + ".bak"));
    EXPECT_TRUE(wharf.Saves().activeSaveData);
    // The copy outlives the deletion, yet a start may use it only in place of a damaged file. If a
    // missing file were enough, deleted games would return.
    wharf.Start();
    EXPECT_FALSE(wharf.Saves().HasSaveFile(0)) << "nor does it come back";
}

TEST(Saving, LoadsOtherVersionsAsTheyAre) {
    Wharf wharf;
    // One below the template's 7. A mismatch is a status and not a refusal: the record becomes
    // active and keeps its 6.
    Record().version = 6;
    wharf.Saves().Save();
    EXPECT_EQ(Load(wharf, 0), VERSION_MISMATCH);
    EXPECT_EQ(Record().version, 6);
    LoadLast(wharf, false);
    EXPECT_EQ(wharf.engine.TakeErrors().size(), 4u);
}

TEST(Saving, UsesAFreeSlotInPlaceOfAnUnknownOne) {
    for (const int unknown : {-1, 4}) {
        Wharf wharf;
        wharf.Saves().Save();
        Settings().lastSaveSlot = unknown;
        EXPECT_FALSE(wharf.Saves().CanLoadLast());
        LoadLast(wharf, true);
        // Slot 0 is taken by the save above, so 1 is the first free one. The settings have to
        // follow, or the next start would ask for the unknown slot again.
        EXPECT_EQ(wharf.Saves().activeSaveSlot, 1);
        EXPECT_EQ(Settings().lastSaveSlot, 1);
        wharf.engine.TakeErrors();
    }
}

TEST(Saving, TellsWhenItStartsAndEnds) {
    Wharf wharf;
    std::string told;
    wharf.Saves().OnSaveStart.Add(&wharf, [&] { told += "start "; });
    wharf.Saves().OnSaveComplete.Add(&wharf, [&] { told += "end "; });
    const auto tellsOf = [&] {
        wharf.Saves().Save();
        // Hands over what was told and empties it, so each call reports on its own save alone.
        return std::exchange(told, "");
    };
    EXPECT_EQ(tellsOf(), "start end start end ") << "for the game and for the settings";

    const auto before = wharf.Files();
    const auto disabler = SceneObject::Make("disabler")->Add<SaveDisabler>();
    disabler->DisableSaving();
    // A blocked save still tells of its end, so those who wait for it can go on, but it never
    // starts and leaves the files alone.
    EXPECT_EQ(tellsOf(), "end ");
    // Lifts the first block, so that ForbidSave is tested by itself.
    disabler->EnableSaving();
    Record().ForbidSave = true;
    EXPECT_EQ(tellsOf(), "end ");
    EXPECT_EQ(wharf.Files(), before);
}

TEST(Saving, HappensOnAPauseWhenNothingIsUnderWay) {
    Wharf wharf;
    const auto savesOnPause = [&] {
        Application::SetPaused(true);
        // The manager gets a frame to notice the pause. The file is deleted afterwards, so each
        // call starts without one and its result speaks for that pause alone.
        wharf.engine.RunFrames(1);
        const bool isSaved = wharf.Saves().HasSaveFile(0);
        wharf.Saves().DeleteSaveFile(0);
        Application::SetPaused(false);
        wharf.engine.RunFrames(1);
        EXPECT_FALSE(wharf.Saves().HasSaveFile(0)) << "going on saves nothing";
        return isSaved;
    };
    auto& game = Game();
    EXPECT_FALSE(savesOnPause()) << "at sea";
    game.Player->IsDocked = true;
    EXPECT_TRUE(savesOnPause());
    game.GridManager->currentlyHeldObject = SceneObject::Make("cod")->Add<GridObject>();
    EXPECT_FALSE(savesOnPause());
    // Puts the held object away first, so that only the conversation can keep the next pause from
    // saving.
    game.GridManager->currentlyHeldObject = nullptr;
    game.DialogueRunner->StartNode("Keeper");
    EXPECT_FALSE(savesOnPause());
    wharf.engine.TakeErrors(); // nothing shows the talk
}
