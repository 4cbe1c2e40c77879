/*
 * Drives the list of save slots on the title screen the way a player would and checks what each
 * slot shows, deletes and loads. The fixture brings a game to the title. Tests prepare saves
 * through the save manager, open the window, then click objects by their scene path and read
 * labels back. Saves have to be in place before the window opens, because opening first reads all
 * of them into memory. Later tests make the disk fail, involve a signed-in player, damage a file
 * and watch the sign shown while saving.
 */
#include "core/game_manager.h"
#include "engine/canvas/canvas_group.h"
#include "engine/objects/scene.h"
#include "engine/services/application.h"
#include "engine/text/text.h"
#include "platform/sign_in_manager.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "support/drive.h"
#include "ui/popup_window.h"

using namespace murkwell;
using testing::HasSubstr;

namespace {

// The title with the list of slots.
class SaveSlots : public testing::Test {
protected:
    SaveSlots() { game.ReachTitle(); }

    SaveManager& Saves() { return *Game().SaveManager; }
    // Works on the manager's active save, so the returned reference is to the slot made last.
    // Tests that need changed values in the file call SaveGameFile before they make the next slot.
    SaveData& Make(int slot) {
        Saves().CreateSaveData(slot);
        return *Saves().activeSaveData;
    }
    std::string File(int slot) {
        return Application::DataFolder() + "/saves/murkwell-save" + std::to_string(slot) + ".bin";
    }
    // Loading comes first, so that the window has the files' present contents to show. The 30
    // frames give it time to open before anything is clicked.
    void Open() {
        Saves().LoadAllIntoMemory();
        Scenes::FindFirst<PopupWindow>()->Show();
        game("frames 30");
    }

    // Slots count from 0 in code and files but from 1 in the scene: slot 2 is the object "Slot 3"
    // and the file murkwell-save2.bin.
    static std::string PathTo(int slot, const std::string& part) {
        return "/Menu/Save Slots/Window/Box/Slot " + std::to_string(slot + 1) + "/" + part;
    }
    static Ref<SceneObject> Part(int slot, const std::string& part) {
        return Scenes::FindObject(PathTo(slot, part), true);
    }
    // An inactive object gives "hidden", so a test can tell a label that is switched off from one
    // with an empty text.
    static std::string TextOf(int slot, const std::string& part) {
        const auto object = Part(slot, part);
        return object->IsActive() ? object->Get<Text>()->GetText() : "hidden";
    }
    void Press(int slot, const std::string& button = "Select") { game.Click(PathTo(slot, button)); }
    std::string RefusalOf(int slot) { return game.Refusal("click " + PathTo(slot, "Select")); }
    bool IsAsking() { return bool(Scenes::FindObject("/Dialogs/Dialog")); }
    // Expects the dialog to be gone after the click. A button that leads on to a second dialog
    // therefore has to be clicked directly, as the test with the refusing disk does.
    void Answer(const std::string& words) {
        game.Click(words);
        EXPECT_FALSE(IsAsking());
    }

    // Googletest builds a new fixture for each test, so each one gets its own game, brought to the
    // title by the constructor.
    Drive game;
};

} // namespace

TEST_F(SaveSlots, TellWhatTheyHold) {
    // Days are shown from 1, so 2.3 reads as day 3. The old variable counts only while the clock
    // is 0: 9 is ignored beside 2.3, but 5.5 beside 0 gives day 6. The space after "1 glass "
    // keeps "glasses" from matching.
    struct {
        const char* time; // the clock, and what it was in old saves
        float oldTime;
        int relics;
        const char* told;
    } const cases[] = {
        {"0", 0, 0, "Day 1 · 0 glasses"}, {"2.3", 9, 1, "Day 3 · 1 glass "}, {"0", 5.5, 2, "Day 6 · 2 glasses"}};
    for (int slot = 0; slot < 3; ++slot) {
        SaveData& save = Make(slot);
        save.SetTime(*Decimal::Parse(cases[slot].time));
        save.SetFloatVariable("time", cases[slot].oldTime);
        save.SetIntVariable("relics-handed-in", cases[slot].relics);
        Saves().SaveGameFile(false);
    }
    Open();
    for (int slot = 0; slot < 3; ++slot) {
        EXPECT_THAT(TextOf(slot, "Info"), HasSubstr("Lantern Harbour"));
        EXPECT_THAT(TextOf(slot, "Info"), HasSubstr(cases[slot].told));
        EXPECT_EQ(TextOf(slot, "Select/Label"), "Continue");
        EXPECT_TRUE(Part(slot, "Delete")->IsActive() && Part(slot, "First Expansion")->IsActive());
    }
    // Slot 3 was never made. It stays in the list as an offer to start a new game, without the
    // buttons that need a save.
    EXPECT_EQ(TextOf(3, "Info"), "An empty berth");
    EXPECT_EQ(TextOf(3, "Select/Label"), "New game");
    EXPECT_FALSE(Part(3, "Delete")->IsActive() || Part(3, "First Expansion")->IsActive());
}

TEST_F(SaveSlots, AreEmptiedOnceThePlayerAgrees) {
    Make(1);
    Open();
    Press(1, "Delete");
    // While the question is open, the slots behind it can't be clicked.
    EXPECT_THAT(RefusalOf(1), HasSubstr("behind /Dialogs/Dialog"));
    Answer("'Cancel'");
    EXPECT_TRUE(Saves().HasSaveFile(1));
    Press(1, "Delete");
    Answer("'Confirm'");
    EXPECT_FALSE(Saves().HasSaveFile(1));
    EXPECT_EQ(TextOf(1, "Info"), "An empty berth");
    // Closing the window with the back button shows that the dialog has given the controls back.
    game("press X 0.1");
    game("frames 2");
    EXPECT_EQ(game("get SaveSlotWindow.isShowing"), "false") << "Back works again";
}

TEST_F(SaveSlots, StayFullWhenTheDiskRefuses) {
    Make(1);
    Open();
    // The second round shows that a failed deletion leaves the slot and its dialogs fit for
    // another try.
    for (int attempt = 0; attempt < 2; ++attempt) {
        Press(1, "Delete");
        // The trouble lasts for the one click that deletes. A dialog is still open after it, now
        // with the bad news, and the next 'Confirm' only dismisses that.
        fileTroubles = {{"murkwell-save1.bin", FileTrouble::DENIED}};
        game.Click("'Confirm'");
        fileTroubles.clear();
        ASSERT_TRUE(IsAsking());
        Answer("'Confirm'"); // has been told
        EXPECT_EQ(TextOf(1, "Select/Label"), "Continue");
    }
    // One error for each of the two attempts.
    EXPECT_EQ(game.TakeErrors().size(), 2u);
}

TEST_F(SaveSlots, GiveTheCloudAMomentToForgetAGame) {
    // Being signed in is what makes this deletion take a while. In the tests without it, the slot
    // is empty as soon as the question is answered.
    Game().SignInManager->SignInAsync();
    game("frames 10");
    ASSERT_TRUE(SignInManager::IsSignedIn());
    Make(1);
    Open();
    Press(1, "Delete");
    Answer("'Confirm'");
    // Slot 0 is tried while the deletion is still going on. Slot 1 keeps its old label until slot
    // 0 can be clicked again.
    RefusalOf(0);
    EXPECT_EQ(TextOf(1, "Select/Label"), "Continue");
    game("until 2 " + PathTo(0, "Select") + ".canBeClicked");
    EXPECT_EQ(TextOf(1, "Select/Label"), "New game");
}

TEST_F(SaveSlots, StayUsableWhenOneIsDamaged) {
    Make(0);
    // The file exists but holds no readable save. The slot hides its info yet still says
    // "Continue", so it isn't offered as an empty one.
    ReplaceFile(File(2), "no save");
    Open();
    EXPECT_EQ(TextOf(2, "Info"), "hidden");
    EXPECT_EQ(TextOf(2, "Select/Label"), "Continue");
    // Each try ends in a message and not in a game, and the second shows that the first has
    // blocked nothing.
    for (int attempt = 0; attempt < 2; ++attempt) {
        Press(2);
        ASSERT_TRUE(IsAsking());
        EXPECT_FALSE(Game().IsPlaying);
        Answer("'Confirm'");
    }
    EXPECT_FALSE(game.TakeErrors().empty());
    // Failed loading must leave the damaged file as it was, and the sound save in slot 0 must
    // still start.
    EXPECT_EQ(ReadFile(File(2)), "no save");
    Press(0);
    game("until 20 GameManager.IsPlaying");
}

TEST_F(SaveSlots, ShowASignWhileTheGameIsSaved) {
    const auto sign = Scenes::FindObject("/Saving Icon")->Get<CanvasGroup>();
    // Lets any sign left from starting up fade, so that what shows later comes from this save.
    game("frames 120");
    EXPECT_EQ(sign->Alpha(), 0);
    Make(0);
    Saves().Save();
    // The counts add up: the sign is fully visible 30 and 55 frames after saving and gone after
    // 95.
    for (const auto& [frames, alpha] : {std::pair{30, 1}, {25, 1}, {40, 0}}) {
        game("frames " + std::to_string(frames));
        EXPECT_EQ(sign->Alpha(), alpha) << frames;
    }
}
