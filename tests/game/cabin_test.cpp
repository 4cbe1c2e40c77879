/*
 * Gives the player two books, lets him choose one in the cabin, and checks that it is read while
 * he sails and stands first in the list when the cabin is opened again.
 */
#include "engine/text/text.h"
#include "game/captain.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::StartsWith;

TEST(Cabin, HasTheBooksFromWhichThePlayerChoosesOneToRead) {
    Captain captain;
    captain.BeginOrGoOn();
    for (const char* book : {"book-fishing-1", "book-speed-1"}) captain("console item.add " + std::string(book));
    captain.CastOff();
    const auto open = [&] {
        captain.Press("Tab");
        captain("frames 40");
        captain.Press("Q");
    };
    const std::string list = "/Screen/Cargo Panel/Tabs/Panels/Cabin/Content/List/View/Entries";
    const auto read = [&](const std::string& name) {
        std::vector<std::string> texts;
        for (const auto& book : Scenes::FindObject(list)->Children())
            texts.push_back(book->FindChild(name)->Get<Text>()->GetText());
        return texts;
    };
    open();
    captain.Use("'Wind and Other Opinions'");
    // The chosen book is the second one for now. The list is not sorted while it is open, only the
    // check at the end finds it in front.
    EXPECT_THAT(read("Status"), ElementsAre("Read so far: 0 %", "Reading: 0 %"));
    captain.Press("Tab");
    // Sailing makes time pass, and reading goes on with it.
    captain("press W 8");
    captain("frames 500");
    EXPECT_GT(Record().GetActiveResearchItem()->progress, 0);
    open();
    EXPECT_THAT(read("Label"), ElementsAre("Wind and Other Opinions", "The Patient Angler"));
}
