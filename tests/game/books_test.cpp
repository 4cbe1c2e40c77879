/*
 * Opens the encyclopaedia, the journal and the messages as a player does and compares the texts on
 * their pages with what the record knows. Reader adds to Captain the paths of the three windows
 * and ways to open them, choose in them and read the texts below an object. A test first puts
 * catches, quests or messages into the record, mostly without playing for them, and then opens a
 * window. After a change the window is closed and opened again before it is read, because it is on
 * opening that the lists are put in order and the marks of what is new are dealt with.
 */
#include <glm/geometric.hpp>

#include "core/game_config_data.h"
#include "engine/text/text.h"
#include "game/captain.h"
#include "items/item_instance.h"
#include "items/item_manager.h"
#include "points/item_poi.h"
#include "story/quest_manager.h"
#include "windows/encyclopedia.h"
#include "windows/encyclopedia_window.h"
#include "windows/journal_window.h"
#include "windows/message_detail_window.h"
#include "windows/messages_window.h"
#include "windows/quest_detail_window.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Reads whatever lies in the cabin.
class Reader : public Captain {
public:
    // The layout with two pages side by side. After a touch the same window shows Page Layout
    // instead, with one fish to a page, so tests with a finger build their own path.
    const std::string book = "/Encyclopedia/Window/Book Layout/";
    const std::string tasks = "/Journal/Details/Window/Box/List/View/Entries/Tasks";
    const std::string letters = "/Messages/Window/List/View/Entries";

    // The choice of device has to be made before BeginOrGoOn, which hands it on to the game as it
    // begins.
    explicit Reader(bool byTouch = false) {
        usesTouch = byTouch;
        BeginOrGoOn();
    }

    Encyclopedia& Book() { return *Scenes::FindAll<Encyclopedia>(true).front(); }
    Asset<FishItemData> Fish(const std::string& id) { return Assets::Get<FishItemData>("items/" + id); }
    // Sets the count and does not add to it. It goes straight into the record, so no fish lands in
    // the hold and no species is marked as unseen.
    void Catch(const std::string& id, int count = 1) { Record().caughtFishCounts[id] = count; }

    // All texts that can be read below an object, in their order.
    std::vector<std::string> Read(const std::string& path) {
        std::vector<std::string> texts;
        for (const auto& text : Scenes::FindObject(path, true)->GetAllInChildren<Text>())
            texts.push_back(text->GetText());
        return texts;
    }
    std::string ReadOnPage(const std::string& name, const std::string& page = "Left") {
        // An object without a text gives an empty list, and at(0) then throws, which fails the
        // test instead of reading past the end.
        return Read(book + "Book/" + page + "/Body/" + name).at(0);
    }
    // Compares the driver's answer with one word, so whatever is not exactly "true" counts as not
    // there.
    bool IsThere(const std::string& path) { return game("get " + path + ".active") == "true"; }
    // The keys of the windows are switches: the same key opens a window and, pressed again, closes
    // it. Tests also use this for keys that turn a page or change a tab, as both need the 40
    // frames to settle.
    void Open(const std::string& key) {
        Press(key);
        game("frames 40");
    }
    std::string Pages() {
        return Read(book + "Page Count").at(0) + ", " + ReadOnPage("Name") + ", " +
               (IsThere(book + "Book/Right/Body") ? ReadOnPage("Name", "Right") : "nothing");
    }
    void Choose(const std::string& button) {
        Use(book + button);
        game("frames 40");
    }
};

} // namespace

TEST(Encyclopaedia, HasEverySpeciesAndAPlaceForAllThatIsKnownOfIt) {
    Reader reader;
    // A copy, and the measure for the whole test. Exactly one hit for a species means that it is
    // neither missing from the book nor in it twice.
    const auto listed = reader.Book().allFish;
    for (const auto& fish : Items().GetAllItemsOfType<FishItemData>()) {
        EXPECT_EQ(std::ranges::count(listed, fish), 1) << fish->id;
        reader.Catch(fish->id);
    }
    reader.Open("L");
    // It starts on page 1, so one press less than there are pages leads to the last one: 19
    // presses for 20.
    for (int page = 1; page < reader.Book().totalPageCount; ++page) reader.Open("E");   // errors fail the test
    // The index is that of the fish on the left, hence an even number. With 39 species it is 38 /
    // 2 * 2 = 38, and no fish is left for the right page; with 40 it would be 39 / 2 * 2 = 38 too,
    // and both pages would be filled.
    EXPECT_EQ(reader.Book().currentIndex, static_cast<int>(listed.size() - 1) / 2 * 2); // two on a page
    EXPECT_EQ(reader.IsThere(reader.book + "Book/Right/Body"), listed.size() % 2 == 0);
    EXPECT_FALSE(reader.IsThere(reader.book + "Ahead"));
}

TEST(Encyclopaedia, LeadsToRegionsAndListsWhatThePlayerChooses) {
    Reader reader;
    for (const char* id : {"cod", "icefish", "shore-crab", "moon-opah"}) reader.Catch(id);
    reader.Open("L");
    EXPECT_EQ(reader.Pages(), "Page 1 of 20, #1 ???, #2 Cod");
    EXPECT_EQ(reader.Read(reader.book + "Found Count"), std::vector<std::string>{"4 of 39 species caught"});
    // A region's tab turns to the spread on which its first fish stands. Number 17 has index 16,
    // and with two to a spread that is the ninth.
    reader.Choose("Tabs/Whitehollow");
    EXPECT_EQ(reader.Pages(), "Page 9 of 20, #17 ???, #18 Icefish");
    reader.Choose("Tabs/Hidden");
    EXPECT_EQ(reader.ReadOnPage("Name"), "#27 Moon Opah");

    // A filter shortens the list, but the fish keep the numbers they have in the whole book: #11
    // and #24 now share a spread.
    reader.Choose("Filters/Crab");
    EXPECT_EQ(reader.Pages(), "Page 1 of 1, #11 ???, #24 Shore Crab");
    // This comes on top of the crabs and widens the list, for #11 is still in it.
    reader.Choose("Filters/Ice");
    EXPECT_EQ(reader.Pages(), "Page 1 of 3, #11 ???, #18 Icefish");
    reader.Open("E");
    EXPECT_EQ(reader.Pages(), "Page 2 of 3, #19 ???, #20 ???");
    // A touch anywhere switches to the single pages. The second spread begins with the third fish
    // of the list, so it becomes page 3, and three spreads become six pages.
    reader("touch 1 1200 700 down");
    reader("frames 3");
    reader("touch 1 1200 700 up");
    reader("frames 40");
    EXPECT_EQ(reader.Read("/Encyclopedia/Window/Page Layout/Page Count").at(0), "Page 3 of 6") << "fingers go on there";
    // The first press closes the book and the second opens it. Coming from a key, they also bring
    // the two pages back.
    reader.Open("L");
    reader.Open("L");
    EXPECT_EQ(reader.Pages(), "Page 2 of 3, #19 ???, #20 ???") << "it opens where it was closed";
    // Choosing a filter a second time takes it off. With both gone the list must be the whole one
    // again, in the same order.
    reader.Choose("Filters/Ice");
    reader.Choose("Filters/Crab");
    EXPECT_EQ(reader.Book().currentFishList, reader.Book().allFish);

    // The crabs are chosen once more so that the icefish is not in the list. The book has to drop
    // the filter to show it, which "of 20" proves, and opening it uses up the mark.
    reader.Choose("Filters/Crab");
    reader.Open("L");
    Record().SetLastUnseenCaughtSpecies("icefish");
    reader.Open("L");
    EXPECT_EQ(reader.Pages(), "Page 9 of 20, #17 ???, #18 Icefish") << "what is new comes first";
    EXPECT_EQ(Record().LastUnseenCaughtSpecies(), "");
}

TEST(Encyclopaedia, HasNothingToShowOfAnEmptyList) {
    Reader reader;
    // Emptied before the book is opened, so that opening and filtering both have to cope with no
    // fish and no current page.
    reader.Book().allFish.clear();
    reader.Open("L");
    reader.Choose("Filters/Ice");
    EXPECT_FALSE(reader.IsThere(reader.book + "Book/Left/Body"));
    EXPECT_FALSE(reader.IsThere(reader.book + "Ahead"));
}

TEST(Encyclopaedia, TellsOnlyWhatThePlayerHasFoundOut) {
    Reader reader;
    const auto page = [&] {
        std::vector<std::string> texts;
        for (const char* name : {"Name", "Zone", "Caught", "Largest", "Value", "Description"}) {
            texts.push_back(reader.ReadOnPage(name));
        }
        return texts;
    };
    // Opens the book anew for each look, so that what was recorded in between is on the page, and
    // closes it for the next one. The Moon Opah is #27, an odd number, and so stands on the left,
    // where page() reads.
    const auto look = [&] {
        reader.Open("L");
        reader.Choose("Tabs/Hidden");
        const auto texts = page();
        reader.Open("L");
        return texts;
    };
    EXPECT_THAT(look(), ElementsAre("#27 ???", "Nobody knows", "Never caught", "-", "???", "???"));
    reader.Catch("moon-opah", 3);
    // Recorded as 0.5 and shown as 1.35 m: the record does not keep a length in metres, the page
    // works it out for the species.
    Record().RecordFishSize(*reader.Fish("moon-opah"), 0.5f);
    const char* words = "Warm, like a coin from somebody's pocket.";
    EXPECT_THAT(look(), ElementsAre("#27 Moon Opah", "Glass Sound", "Caught: 3", "1.35 m", "???", words));
    Record().RecordItemTransaction("moon-opah", true);
    // Index 4 is the value in the order of page(). Catching the fish did not reveal it, a recorded
    // transaction does.
    EXPECT_EQ(look().at(4), "150.00");
}

TEST(Encyclopaedia, MarksTrophiesAndLeadsFromStrangeFishToTheirKind) {
    Reader reader;
    reader.Catch("cod");
    const auto trophy = [&](float size) {
        Record().RecordFishSize(*reader.Fish("cod"), size);
        reader.Open("L");
        // Cod is #2 and therefore on the right page of the first spread, where the book opens.
        const auto icon = Scenes::FindObject(reader.book + "Book/Right/Body/Largest/Trophy")->Get<Image>();
        const bool isGolden = icon->GetColour().r > 0;
        reader.Open("L");
        return isGolden;
    };
    const float most = Config().trophyMaxSize;
    // The limit itself does not make a trophy, the size has to be above it.
    EXPECT_FALSE(trophy(most));
    EXPECT_TRUE(trophy(most + 0.01f));

    reader.Open("L");
    // Both numbers are even, so the relative appears on the right page as well, and from there the
    // first relative leads back to the cod.
    reader.Choose("Book/Right/Body/Relatives/Row/Relative 2");
    EXPECT_EQ(reader.ReadOnPage("Name", "Right"), "#30 ???");
    reader.Choose("Book/Right/Body/Relatives/Row/Relative 1");
    EXPECT_EQ(reader.ReadOnPage("Name", "Right"), "#2 Cod");
}

TEST(Journal, TellsWhatWasDoneAndWhatIsToBeDone) {
    Reader reader;
    const std::string entry = "/Journal/Window/Tabs/Panels/Harbour/List/View/Entries/Smokehouse Supper/Entry";
    const std::string news = "/Journal/Window/Tabs/Top Bar/Tabs/Harbour/News";
    auto& quests = *Game().QuestManager;
    quests.OfferQuest("smokehouse_supper");
    reader.Open("J");
    EXPECT_FALSE(reader.IsThere(entry)) << "it was only offered";
    reader.Open("J");

    quests.StartQuest("smokehouse_supper", false);
    reader.Open("J");
    // An entry has two texts, the title and below it what is to be done next. The check at the end
    // of this test reads the second one with at(1).
    EXPECT_THAT(reader.Read(entry), ElementsAre("Supper for the smokehouse", "Speak to Marta, the fishmonger"));
    EXPECT_TRUE(reader.IsThere(news));
    reader.Use(entry);
    reader("frames 30");
    EXPECT_FALSE(reader.IsThere(news));
    reader.Press("Escape");
    EXPECT_TRUE(Scenes::FindFirst<JournalWindow>()->isShowing) << "only the details are put away";
    reader.Press("Escape");
    EXPECT_FALSE(Scenes::FindFirst<JournalWindow>()->isShowing);

    // It ends in another way, and has a subquest that says in the end what a step of it said before.
    const auto quest = quests.GetQuestDataById("smokehouse_supper");
    const auto caught = quests.GetQuestStepDataByStepId("catch_mackerel");
    const LocalisedString badEnd{"Quests", "hear-marta-out.short", {}};
    // Changes the quest's data itself: the first ending stays at index 0, and index 1 gets a line
    // that the journal has already shown as a step.
    quest->resolutionKeys = {quest->resolutionKeys.at(0), badEnd};
    const auto details = [&](int resolution) {
        quests.GetQuestEntryById("smokehouse_supper")->resolutionIndex = resolution;
        reader.Open("J");
        reader.Use(entry);
        reader("frames 30");
        const auto texts = reader.Read(reader.tasks);
        // One J puts away the details and the journal together, where Escape takes two presses.
        // The next round therefore starts with both closed.
        reader.Open("J");
        return texts;
    };
    quests.CompleteQuestStep("catch_mackerel", true, true);
    EXPECT_THAT(details(0),
                ElementsAre("The mackerel are biting.",
                            "Marta wants all three, and she will pay for them. There are more south-east of the "
                            "jetty, to the right of the lighthouse."));
    quests.CompleteQuestStep("bring_mackerel", true, true);
    EXPECT_THAT(details(0), ElementsAre("The mackerel are biting.", "Marta got her three mackerel."));
    // From now on the finished catch is hidden, because the step it is tied to is complete. What
    // remains is that step's line and, for resolution 1, the second ending, even though the same
    // words stood there earlier.
    caught->hideIfThisStepIsComplete = quests.GetQuestStepDataByStepId("bring_mackerel");
    EXPECT_THAT(details(1), ElementsAre("Marta got her three mackerel.", "Speak to Marta, the fishmonger"));
    reader.Open("J");
    EXPECT_EQ(reader.Read(entry).at(1), "Speak to Marta, the fishmonger");
}

TEST(Messages, ComeInTheOrderInWhichTheyWereWrittenAndUnreadOnesFirst) {
    Reader reader;
    for (const char* id : {"message-5", "message-2", "message-8", "message-lorn-4"}) {
        reader("console item.add " + std::string(id));
    }
    const auto titles = [&] {
        std::vector<std::string> names;
        const auto texts = reader.Read(reader.letters);
        // Two texts belong to a letter and the title is the first, so the titles are at 0, 2, 4
        // and so on.
        for (std::size_t at = 0; at < texts.size(); at += 2) names.push_back(texts[at]);
        return names;
    };
    reader.Open("I");
    EXPECT_THAT(titles(), ElementsAre("Notice of the council", "From the second boat", "To my sister"));
    // Three of the four messages are on this tab, the fourth is the ship's log on the next one,
    // and the last tab has none of its two.
    EXPECT_THAT(reader.Read("/Messages/Window/Count"), ElementsAre("3 / 10"));
    reader.Use("'Notice of the council'");
    reader("frames 30");
    reader.Press("Escape");
    EXPECT_EQ(titles().front(), "Notice of the council") << "nothing moves under the player's hands";
    // Closed and opened again: only now does the letter that was read move behind the unread ones.
    reader.Open("I");
    reader.Open("I");
    EXPECT_THAT(titles(), ElementsAre("From the second boat", "To my sister", "Notice of the council"));
    reader.Open("E");
    EXPECT_THAT(titles(), ElementsAre("Ship's log, day 12"));
    reader.Open("E");
    EXPECT_THAT(titles(), IsEmpty());
    EXPECT_THAT(reader.Read("/Messages/Window/Count"), ElementsAre("0 / 2"));
}

TEST(Messages, DriftWhereTheBoatCanReachThem) {
    Reader reader;
    reader.CastOff();
    std::vector<Ref<ItemPOI>> bottles = Scenes::FindAll<ItemPOI>(true);
    // Keeps the finds whose first item is a message. The parameter's type is open in this lambda,
    // so the compiler needs the word template before As<...>.
    std::erase_if(bottles,
                  [](const auto& find) { return !find->Harvestable()->GetFirstItem().template As<MessageItemData>(); });
    EXPECT_EQ(bottles.size(), 19u);
    for (const auto& bottle : bottles) {
        // Kept before F is pressed, because afterwards the find may no longer hold the item.
        const std::string id = bottle->Harvestable()->GetFirstItem()->id;
        // Two units off in x and z is about 2.8 away. If land pushes the boat aside during the 40
        // frames, the distance grows, and the limit of 6 below notices it.
        Game().Player->transform->SetPosition(bottle->Position() + Vector3(2, 0, 2));
        reader("frames 40");
        reader.Press("F");
        EXPECT_TRUE(Record().GetHasUnseenMessages(-1)) << id;
        // The newest item is at the back, and its id tells this bottle from those picked up before
        // it.
        EXPECT_EQ(Record().ownedNonSpatialItems.back()->id, id);
        EXPECT_LT(glm::distance(Game().Player->Position(), bottle->Position()), 6) << "land is in the way";
    }
}

TEST(Cabin, IsReadWithAController) {
    Reader reader;
    Game().QuestManager->StartQuest("smokehouse_supper", false);
    reader("console item.add message-1");
    reader.CastOff();
    // The button that opens a list, the list's window and the window of a single entry. Both lists
    // need an entry, which is why a quest was started and a message added above.
    const std::tuple<const char*, Ref<PopupWindow>, Ref<PopupWindow>> lists[] = {
        {"Pad.Left", Scenes::FindFirst<JournalWindow>(), Scenes::FindFirst<QuestDetailWindow>()},
        {"Pad.Right", Scenes::FindFirst<MessagesWindow>(), Scenes::FindFirst<MessageDetailWindow>()}};
    for (const auto& [button, window, details] : lists) {
        SCOPED_TRACE(button);
        reader.Open(button);
        reader.Press("Pad.South");
        EXPECT_TRUE(details->isShowing);
        reader.Press("Pad.East");
        EXPECT_FALSE(details->isShowing);
        reader.Press("Pad.South");
        EXPECT_TRUE(details->isShowing) << "the focus is back at the entry";
        reader.Press("Pad.East");
        EXPECT_TRUE(window->isShowing);
        reader.Press("Pad.East");
        EXPECT_FALSE(window->isShowing);
    }
    reader.Open("Pad.Down");
    // Spreads begin with #1, #3 and #5, so two turns lead to #5.
    for (int page = 0; page < 2; ++page) reader.Open("Pad.RightBumper");
    EXPECT_EQ(reader.ReadOnPage("Name"), "#5 ???");
    reader.Press("Pad.Down");
    reader.Open("Pad.South");
    EXPECT_EQ(reader.ReadOnPage("Name"), "#3 ???") << "of Kettle Cliffs";
    reader.Press("Pad.East");
    EXPECT_FALSE(Scenes::FindFirst<EncyclopediaWindow>()->isShowing);
}

TEST(Cabin, KeepsWhatAJourneyByFingersBrought) {
    Reader reader(true);
    reader.AskForWork();
    reader.Use("'Marta, fishmonger'");
    reader.Listen();
    reader.Use("'You'll have your three mackerel.'");
    reader.Listen();
    reader.WaitForHarbour();
    reader.CastOff();
    reader.SailToFish();
    reader.CatchFish();
    reader.Use("/Front/Tooltip/Box/Buttons/Do");
    // The fish has to be out of his hand before he goes on, or there would be no catch in the hold
    // to speak of.
    reader("until 2 GridManager.currentlyHeldObject = null");
    reader.Use(reader.WayBack());
    reader("frames 90");
    reader.SailTo(70, -120, 5);
    reader.Use(reader.TouchControl("Sailing/Interact Look"));
    reader("frames 20");

    const std::string cabin = "/Screen/Cargo Panel/Tabs/Panels/Cabin/Content/";
    const std::string page = "/Encyclopedia/Window/Page Layout/Book/Left/Body/";
    // Reads the three books from the cabin and returns the count of the catch and the first task.
    // Opening them takes away their marks of news, so the first call expects the marks and a call
    // after it does not.
    const auto read = [&](bool isNew) {
        reader.Use("/Screen/Cargo Panel/Cargo Tab/Tab");
        reader.Use("/Screen/Cargo Panel/Tabs/Top Bar/Tabs/Cabin");
        for (const char* button : {"Encyclopedia", "Journal", "Messages"}) {
            EXPECT_EQ(reader.IsThere(cabin + button + "/News"), isNew) << button;
        }
        std::vector<std::string> found;
        reader.Use(cabin + "Encyclopedia");
        reader("frames 40");
        found.push_back(reader.Read(page + "Caught").at(0));
        reader.Use(reader.TouchControl("Popup/Back"));
        reader.Use(cabin + "Journal");
        reader.Use("'Supper for the smokehouse'");
        reader("frames 30");
        found.push_back(reader.Read(reader.tasks).at(0));
        // Once for the details and once for the list. The encyclopaedia above has no details and
        // needs a single step back.
        for (int way = 0; way < 2; ++way) reader.Use(reader.TouchControl("Popup/Back"));
        reader.Use(cabin + "Messages");
        reader.Use("'To the next keeper'");
        for (int way = 0; way < 2; ++way) reader.Use(reader.TouchControl("Popup/Back"));
        return found;
    };
    const auto found = read(true);
    EXPECT_EQ(found.at(0), "Caught: 1");
    reader.SaveAndRestart();
    // A game goes on in the harbour, wherever it was saved, and the cabin is read at sea here as
    // before.
    reader.CastOff();
    EXPECT_EQ(read(false), found);
}

TEST(Cabin, SaysWhatWillStandInEmptyBooks) {
    Reader reader(true);
    reader.CastOff();
    reader.Use("/Screen/Cargo Panel/Cargo Tab/Tab");
    reader.Use("/Screen/Cargo Panel/Tabs/Top Bar/Tabs/Cabin");
    const auto open = [&](const std::string& book) {
        reader.Use("/Screen/Cargo Panel/Tabs/Panels/Cabin/Content/" + book);
        reader("frames 40");
    };
    const std::string hint = "/Journal/Window/Tabs/Panels/Harbour/List/Nothing";
    open("Journal");
    EXPECT_TRUE(reader.IsThere(hint));
    reader.Use(reader.TouchControl("Popup/Back"));
    open("Messages");
    EXPECT_TRUE(reader.IsThere("/Messages/Window/List/Nothing"));
    reader.Use(reader.TouchControl("Popup/Back"));
    // The hint must give way as soon as there is a quest, even one that came without a talk.
    reader("console quest.start sunken_glass");
    open("Journal");
    EXPECT_FALSE(reader.IsThere(hint));
}
