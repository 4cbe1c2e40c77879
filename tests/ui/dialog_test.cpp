/*
 * Asks questions through a DialogManager and checks how they are answered and what they block
 * meanwhile. Ask shows a dialog, collects the ids of the chosen buttons in answers and returns the
 * dialog, whose reference turns empty once it has gone. The tests then press buttons, the
 * background or the back control and compare both. While a dialog is open, pausing and the game's
 * canvas are shut off and the input is on the system layer.
 */
#include "engine/canvas/button.h"
#include "engine/canvas/event_system.h"
#include "support/deck.h"
#include "ui/dialog_manager.h"
#include "ui/popup_dialog.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

class Dialogs : public testing::Test {
protected:
    Dialogs() {
        manager->popupDialogContainer = deck.screen;
        manager->popupDialogTemplate = Assets::Get<ObjectTemplate>("ui/dialog");
        deck.engine.RunFrames(1);
    }

    Ref<PopupDialog> Ask(std::vector<DialogButtonOptions> buttons) {
        // The answers belong to one question, so those of the one before are dropped.
        answers.clear();
        manager->ShowDialog({.text = "question", .buttonOptions = std::move(buttons), .disableGameCanvas = true},
                            {&deck, [this](const DialogButtonOptions& chosen) { answers.push_back(chosen.id); }});
        deck.engine.RunFrames(2);
        return Scenes::FindFirst<PopupDialog>();
    }

    Deck deck;
    // Made with the deck, which therefore has to be declared first.
    Ref<DialogManager> manager = deck.Make("Dialogs")->Add<DialogManager>();
    std::vector<int> answers;
};

// After the text and the id come two switches. The first says that the dialog goes once the button
// is pressed, which stay doesn't do. The second marks the button that the back control stands for.
const DialogButtonOptions cancel{"cancel", 0, true, true};
const DialogButtonOptions confirm{"confirm", 1, true, false};
const DialogButtonOptions stay{"stay", 2, false, false};

} // namespace

TEST_F(Dialogs, AreAnsweredOnceByButtonBackgroundOrBackControl) {
    enum Way { BUTTON, BACKGROUND, BACK };
    struct Case {
        std::vector<DialogButtonOptions> buttons;
        Way way;
        std::vector<int> expected;
        bool isLeft;
    };
    // The background answers with cancel, or with the button if there is just one; with confirm
    // and stay it is unclear which is meant, so nothing happens. The back control needs a marked
    // button, so confirm alone doesn't answer it.
    const Case cases[] = {{{cancel, confirm}, BUTTON, {0}, true},
                          {{cancel, confirm}, BACKGROUND, {0}, true},
                          {{cancel, confirm}, BACK, {0}, true},
                          {{confirm}, BACKGROUND, {1}, true},
                          {{confirm}, BACK, {}, false},
                          {{confirm, stay}, BACKGROUND, {}, false},
                          {{stay}, BUTTON, {2}, false}};
    for (const auto& [buttons, way, expected, isLeft] : cases) {
        const auto dialog = Ask(buttons);
        const auto& dismisser = *dialog->popupDismisser;
        // Tries the same way twice, as an impatient player would. An answer that came twice would
        // make the list longer than expected.
        for (int round = 0; round < 2 && dialog; ++round) {
            if (way == BUTTON) dialog->buttonContainer->Child(0)->Get<Button>()->onClick.Raise();
            // An event raised by hand would also reach a switched-off background, which no player
            // could click.
            if (way == BACKGROUND && dismisser.object->IsActive()) dismisser.onClick.Raise();
            if (way == BACK) deck.Tap("Escape");
        }
        deck.engine.RunFrames(1);
        // Names the case by its number of buttons and its way: 21 stands for two buttons and the
        // background.
        EXPECT_EQ(answers, expected) << buttons.size() << way;
        EXPECT_EQ(!dialog, isLeft) << buttons.size() << way;
        // A dialog left open could be the one that FindFirst returns for the next case.
        if (dialog) dialog->Hide();
        deck.engine.RunFrames(1);
    }
}

TEST_F(Dialogs, GoWhenTheirAnswerFails) {
    // A known layer to begin with, since the dialog has to give it back even though its answer
    // throws.
    Input().SetActiveActionLayer(ActionLayer::BASE);
    for (const auto& button : {confirm, stay}) {
        manager->ShowDialog({.text = "question", .buttonOptions = {button}},
                            {&deck, [](const DialogButtonOptions&) { throw std::runtime_error("no disk"); }});
        const auto dialog = Scenes::FindFirst<PopupDialog>();
        // The argument is the button's place in the list and not its id, as the ids here are 1 and
        // 2. Even stay, which normally leaves the dialog open, has to close it when the answer
        // fails.
        dialog->OnButtonPressComplete(0);
        deck.engine.RunFrames(1);
        EXPECT_FALSE(dialog);
        EXPECT_EQ(deck.Layer(), ActionLayer::BASE);
        // Taking the errors also empties the list, so the second button is again expected to leave
        // one.
        EXPECT_EQ(deck.engine.TakeErrors().size(), 1u);
    }
}

TEST_F(Dialogs, KeepThePlayerFromPausing) {
    auto& game = Game();
    // Without this the check below would hold even if the dialog changed nothing.
    ASSERT_TRUE(game.CanPause);
    const auto dialog = Ask({cancel, confirm});
    EXPECT_FALSE(game.CanPause || game.CanUnpause);
    EXPECT_FALSE(deck.Screens().gameCanvasGroup->IsInteractable());
    EXPECT_EQ(deck.Layer(), ActionLayer::SYSTEM);
    // Answers with cancel, which closes the dialog and gives back both permissions.
    deck.Tap("Escape");
    EXPECT_TRUE(game.CanPause && game.CanUnpause);
}

TEST_F(Dialogs, LetAControllerWalkAlongTheButtons) {
    // Takes up the controller before the dialog opens, so that its first button is selected for
    // it.
    deck.Tap("Pad.North");
    const auto buttons = Ask({cancel, confirm, stay})->buttonContainer;
    EXPECT_EQ(EventSystem::Selected(), buttons->Child(0));
    const auto middle = buttons->Child(1)->Get<Selectable>();
    EXPECT_EQ(middle->FindSelectable(MoveDirection::LEFT), buttons->Child(0)->Get<Selectable>());
    EXPECT_EQ(middle->FindSelectable(MoveDirection::RIGHT), buttons->Child(2)->Get<Selectable>());
}
